/*
 * Builds the checks for a form that adds a child, each pairing a field and its message with a
 * function that is only called later, so building the list tests nothing by itself.
 */
import type { Check } from '../../services/forms/checks.ts';
import type { NewChildForm } from './child-record.ts';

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

function whoTheChildIs(child: NewChildForm): Check<keyof NewChildForm>[] {
  return [
    ['FirstName', 'Please enter first name', () => child.FirstName],
    ['LastName', 'Please enter last name', () => child.LastName],
    ['DOB', 'Please select dob', () => child.DOB],
    ['Gender', 'Please select gender', () => child.Gender],
  ];
}

function medicalCondition({ MedicalCondition }: NewChildForm): Check<keyof NewChildForm> {
  // The value is taken from the form while the list is built, whereas the other checks read theirs
  // when called.
  return ['MedicalCondition', 'Please enter medical condtition', () => MedicalCondition];
}
