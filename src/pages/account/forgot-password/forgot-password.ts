/*
 * Lets a member ask for a new password by email. The form checks the address, then setPassword
 * passes it to PasswordReset and turns each outcome into a result that the form can show. Success
 * clears the form and shows a toast, while the page stays open until the member leaves through
 * doSign.
 */
import { Component, inject } from '@angular/core';
import { validateEmail } from '../../../club/member/account/email-address.ts';
import { PasswordReset } from '../../../club/member/account/password-reset.ts';
import { injectForm, sent, stopped, type SubmitResult } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { Field } from '../../../widgets/field/field.ts';
import { ClubForm } from '../../../widgets/form/club-form.ts';

/** Emails a new password to a member who has forgotten theirs. */
@Component({
  selector: 'club-forgot-password',
  imports: [ClubForm, Field],
  templateUrl: './forgot-password.html',
})
export class ForgotPassword {
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly passwords = inject(PasswordReset);
  private readonly parentClubKey = inject(SharedServices).getParentclubKey();

  protected readonly form = injectForm({
    initialValues: () => ({ email: '' }),
    checks: ({ email }) => [
      ['email', 'Please enter email', () => email],
      ['email', 'Invalid email id', () => validateEmail(email)],
    ],
    send: ({ email }) => this.setPassword(email),
    loader: 'Please wait',
    errorDuration: 4000,
  });

  /** If a link opened this page, there's no sign-in page to go back to. */
  protected async doSign(): Promise<void> {
    // False means that there was no page to return to, so the sign-in page becomes the root
    // instead.
    const isBack = await this.navigation.pop();
    if (!isBack) await this.navigation.setRoot('login');
  }

  /**
   * Has one case for each outcome of mailNewPassword. A new outcome needs its own case, or the
   * form would get no result.
   */
  private async setPassword(address: string): Promise<SubmitResult<'email'>> {
    switch (await this.passwords.mailNewPassword(this.parentClubKey, address)) {
      case 'mailed':
        this.form.clear();
        this.overlays.toast('A mail has been sent to you', { duration: 6000 });
        return sent;
      case 'not registered':
        // Naming the field ties the message to the email input. The "not mailed" result names
        // none, because the address itself isn't at fault.
        return {
          kind: 'error',
          field: 'email',
          message: 'Email ID is not registered',
          duration: 5000,
        };
      case 'not mailed':
        return { kind: 'error', message: NOT_MAILED, duration: 6000 };
      case 'not saved':
        return stopped;
    }
  }
}

/**
 * Can stand below the class because it is read only when a send fails, long after the module has
 * loaded.
 */
const NOT_MAILED =
  "We couldn't send the email, so your old password still works. Please try again.";
