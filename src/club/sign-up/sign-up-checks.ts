import type { Check } from '../../services/forms/checks.ts';
import { validateEmail } from '../member/account/email-address.ts';
import { isMemberType, type MemberType } from '../member/member-types.ts';
import type { NewcomerForm } from './new-account.ts';

export interface SignUpForm extends NewcomerForm {
  /** Empty until one is chosen. */
  readonly type: string;
  /** The key of a venue or of a school. */
  readonly place: string;
}

/** The messages that depend on the type. A field without a message is optional. */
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

/** In the order of the form. `isTaken` is only called with a valid address. */
export function signUpChecks(
  form: SignUpForm,
  isTaken: (address: string) => Promise<boolean>,
): Check<keyof SignUpForm>[] {
  const { type, EmailID } = form;
  if (!isMemberType(type)) return [['type', 'Please select a type', () => false]];
  const typeMessages = messages[type];
  return [
    ['place', typeMessages.place, () => form.place],
    ['FirstName', 'Please enter first name', () => form.FirstName],
    ['LastName', 'Please enter last name', () => form.LastName],
    ['EmailID', 'Please enter email id', () => EmailID],
    ['EmailID', 'Enter correct email id', () => validateEmail(EmailID)],
    ['EmailID', 'Email id is already present', async () => !(await isTaken(EmailID))],
    ['Password', typeMessages.password, () => form.Password.trim()],
    ['PhoneNumber', typeMessages.phone, () => form.PhoneNumber],
    [
      'MedicalCondition',
      'Please enter medical condition (if any)',
      () => form.MedicalCondition.trim(),
    ],
    [
      'IsAcceptTermAndCondition',
      'Please accept our terms and conditions',
      () => form.IsAcceptTermAndCondition,
    ],
  ];
}
