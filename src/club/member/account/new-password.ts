import type { Check } from '../../../services/forms/checks.ts';

export interface PasswordForm {
  readonly OldPassword: string;
  readonly Newpassword: string;
  readonly ConfirmPassword: string;
}

export function passwordChecks(
  { OldPassword, Newpassword, ConfirmPassword }: PasswordForm,
  currentPassword: string,
): Check<keyof PasswordForm>[] {
  return [
    ['OldPassword', 'Please enter your current password', () => OldPassword === currentPassword],
    ['Newpassword', 'Please enter your new password', () => Newpassword],
    ['ConfirmPassword', 'Please confirm your new password', () => ConfirmPassword],
    ['ConfirmPassword', "The new passwords don't match", () => Newpassword === ConfirmPassword],
  ];
}
