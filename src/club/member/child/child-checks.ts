import type { Check } from '../../../services/forms/checks.ts';
import type { ChildForm, NewChildForm } from './child-record.ts';
import { validateEmail } from '../account/email-address.ts';

/** What a parent fills in to add a child; the type is empty while none is chosen. */
export interface ChildToAddForm extends NewChildForm {
  readonly type: string;
}

export function childToAddChecks(child: ChildToAddForm): Check<keyof ChildToAddForm>[] {
  return [
    ...whoTheChildIs(child),
    ['type', 'Please select member type', () => child.type],
    medicalCondition(child),
  ];
}

/** `emailBefore` may stay as it is, whatever its form. */
export function childChecks(child: ChildForm, emailBefore: string): Check<keyof ChildForm>[] {
  const { EmailID } = child;
  return [
    ...whoTheChildIs(child),
    medicalCondition(child),
    [
      'EmailID',
      'Enter correct email id',
      () => EmailID === '' || EmailID === emailBefore || validateEmail(EmailID),
    ],
  ];
}

function whoTheChildIs(child: NewChildForm): Check<keyof NewChildForm>[] {
  return [
    ['FirstName', 'Please enter first name', () => child.FirstName],
    ['LastName', 'Please enter last name', () => child.LastName],
    ['DOB', 'Please select dob', () => child.DOB],
    ['Gender', 'Please select gender', () => child.Gender],
  ];
}

function medicalCondition({ MedicalCondition }: NewChildForm): Check<keyof NewChildForm> {
  return ['MedicalCondition', 'Please enter medical condtition', () => MedicalCondition];
}
