import { validateEmail } from '../member/email-address.ts';
import type { MemberType, Newcomer, NewcomerForm } from './new-account.ts';

type SignUpField = keyof NewcomerForm | 'type' | 'place';

/** What keeps somebody from signing up, and the field that it is about, if any. */
export interface SignUpFault {
  readonly field?: SignUpField;
  readonly message: string;
}

/** Messages for the newcomer, by the field that they are about. */
export type SignUpErrors = Partial<Readonly<Record<SignUpField, string>>>;

/** What differs between the types; without a message the field may stay empty. */
const messages: Record<MemberType, { place?: string; password: string; phone?: string }> = {
  Club: { place: 'Please select a venue', password: 'Please Enter password' },
  Nonmember: { place: 'Please select a venue', password: 'Please Enter password' },
  School: {
    place: 'Please select any school',
    password: 'Enter password',
    phone: 'Enter Phone number',
  },
  'Holiday Camp': { password: 'Enter password', phone: 'Enter phone number' },
};

/** The first fault in the order of the form. Whether an address is taken is asked only for a valid one. */
export async function firstFault(
  { type, place, form }: Newcomer,
  isTaken: (address: string) => Promise<boolean>,
): Promise<SignUpFault | undefined> {
  const asked = messages[type];
  const checks: readonly [
    SignUpFault['field'],
    message: string | undefined,
    holds: () => unknown,
  ][] = [
    ['place', asked.place, () => place],
    ['FirstName', 'Please enter first name', () => form.FirstName],
    ['LastName', 'Please enter last name', () => form.LastName],
    ['EmailID', 'Please enter email id', () => form.EmailID],
    ['EmailID', 'Enter correct email id', () => validateEmail(form.EmailID)],
    ['EmailID', 'Email id is already present', async () => !(await isTaken(form.EmailID))],
    ['Password', asked.password, () => form.Password.trim()],
    ['PhoneNumber', asked.phone, () => form.PhoneNumber],
    [
      'MedicalCondition',
      'Please enter medical condition (if any)',
      () => form.MedicalCondition.trim(),
    ],
    [
      'IsAcceptTermAndCondition',
      'Please accept our terms and condition',
      () => form.IsAcceptTermAndCondition,
    ],
  ];
  for (const [field, message, holds] of checks) {
    if (message && !(await holds())) return { field, message };
  }
  return undefined;
}
