import type { Check } from '../../../services/forms/checks.ts';

/** What a member types to change the password. */
export interface PasswordForm {
  readonly OldPassword: string;
  readonly Newpassword: string;
  readonly ConfirmPassword: string;
}

export function passwordChecks(
  { OldPassword, Newpassword, ConfirmPassword }: PasswordForm,
  present: string,
): Check<keyof PasswordForm>[] {
  return [
    ['OldPassword', 'Please enter your current password', () => OldPassword === present],
    ['Newpassword', 'Please enter your newpassword password', () => Newpassword],
    ['ConfirmPassword', 'Please enter your confirm password', () => ConfirmPassword],
    [
      'ConfirmPassword',
      'New password and confirm password is not matching',
      () => Newpassword === ConfirmPassword,
    ],
  ];
}
