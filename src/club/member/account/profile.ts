import type { Check } from '../../../services/forms/checks.ts';
import type { Person } from '../person-record.ts';
import { validateEmail } from './email-address.ts';

/** The fields of their own record that members can change. */
export type ProfileForm = Readonly<
  Required<
    Pick<
      Person,
      | 'FirstName'
      | 'LastName'
      | 'DOB'
      | 'EmailID'
      | 'PhoneNumber'
      | 'VehicleRegNo1'
      | 'VehicleRegNo2'
      | 'MembershipID'
    >
  >
>;

/** The address that the member signs in with isn't validated. */
export function profileChecks(
  { FirstName, DOB, EmailID, PhoneNumber }: ProfileForm,
  ownAddress: string,
  isFree: (address: string) => Promise<boolean>,
): Check<keyof ProfileForm>[] {
  const isOwn = EmailID.toLowerCase() === ownAddress.toLowerCase();
  return [
    ['FirstName', 'Please enter your first name', () => FirstName],
    ['DOB', 'Please enter your dob', () => DOB],
    ['EmailID', 'Please enter your email', () => EmailID],
    ['PhoneNumber', 'Please enter your contact number', () => PhoneNumber],
    ['EmailID', 'Enter correct email id', () => isOwn || validateEmail(EmailID)],
    ['EmailID', 'Email id is already present', () => isOwn || isFree(EmailID)],
  ];
}

const NUMBER = /^\s*([+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?)?\s*$/i;

/**
 * What a field for a phone number keeps of the typed text. Spaces between digits are removed. If
 * the text isn't a number, only the digits at its start are kept.
 */
export function parseNumberInput(typed: string): {
  readonly kept: string;
  readonly isNumber: boolean;
} {
  const kept = [typed, typed.replace(/\s/g, '')].find((text) => NUMBER.test(text));
  if (kept !== undefined) return { kept, isNumber: true };
  return { kept: /^\s*([+-]?\d+)/.exec(typed)?.[1] ?? '', isNumber: false };
}
