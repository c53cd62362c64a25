/*
 * Builds the checks for adding a child and for changing one. Both lists share the personal details
 * and the medical question. Adding also asks for a member type, while changing looks at the email
 * address instead. Building a list tests nothing yet, because each entry ends in a function to be
 * called later.
 */
import type { Check } from '../../../services/forms/checks.ts';
import type { ChildForm, NewChildForm } from './child-record.ts';
import { validateEmail } from '../account/email-address.ts';

/** `type` is empty until the parent chooses one. */
export interface ChildToAddForm extends NewChildForm {
  readonly type: string;
}

export function childToAddChecks(child: ChildToAddForm): Check<keyof ChildToAddForm>[] {
  return [
    ...personalDetailsChecks(child),
    ['type', 'Please select member type', () => child.type],
    medicalConditionCheck(child),
  ];
}

/** An unchanged email address isn't validated, so that an old one doesn't block other changes. */
export function childChecks(child: ChildForm, savedEmail: string): Check<keyof ChildForm>[] {
  // With 'abc' saved, both 'abc' and '' pass without reaching validateEmail; 'abd' does reach it.
  const { EmailID } = child;
  return [
    ...personalDetailsChecks(child),
    medicalConditionCheck(child),
    [
      'EmailID',
      'Enter correct email id',
      () => EmailID === '' || EmailID === savedEmail || validateEmail(EmailID),
    ],
  ];
}

function personalDetailsChecks(child: NewChildForm): Check<keyof NewChildForm>[] {
  return [
    ['FirstName', 'Please enter first name', () => child.FirstName],
    ['LastName', 'Please enter last name', () => child.LastName],
    ['DOB', 'Please select dob', () => child.DOB],
    ['Gender', 'Please select gender', () => child.Gender],
  ];
}

function medicalConditionCheck({ MedicalCondition }: NewChildForm): Check<keyof NewChildForm> {
  return ['MedicalCondition', 'Please enter any medical conditions', () => MedicalCondition];
}
