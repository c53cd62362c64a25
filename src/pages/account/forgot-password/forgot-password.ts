import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { validateEmail } from '../../../club/member/email-address.ts';
import { NO_ANSWER } from '../../../services/cloud/present-records.ts';
import { PasswordReset } from '../../../club/member/password-reset.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { Field } from '../../../widgets/field/field.ts';

/** A new password for a member who forgot theirs, by mail. */
@Component({
  selector: 'club-forgot-password',
  imports: [Field],
  templateUrl: './forgot-password.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ForgotPassword {
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly passwords = inject(PasswordReset);
  private readonly parentClubKey = inject(SharedServices).getParentclubKey();

  protected readonly email = signal('');

  protected readonly setPassword = oneAtATime(async () => {
    const address = this.email();
    if (!address) return this.showError('Please enter email', 4000);
    if (!validateEmail(address)) return this.showError('Invalid email id', 4000);

    try {
      await this.overlays.during('Please wait', () => this.mailNewPassword(address));
    } catch (failure) {
      console.error('The address could not be looked up', failure);
      this.showError(NO_ANSWER, 5000);
    }
  });

  /** A page that the app was opened for has no sign-in page below it. */
  protected async doSign(): Promise<void> {
    const isBack = await this.navigation.pop();
    if (!isBack) await this.navigation.setRoot('login');
  }

  private async mailNewPassword(address: string): Promise<void> {
    switch (await this.passwords.mailNewPassword(this.parentClubKey, address)) {
      case 'mailed':
        this.email.set('');
        return this.overlays.toast('A mail has been sent to you', { duration: 6000 });
      case 'not registered':
        return this.showError('Email ID is not registered', 5000);
      case 'not mailed':
        return this.showError(
          'The mail may not have been sent. Please look in your mailbox, and try again if it is not there.',
          6000,
        );
      case 'not saved':
        return;
    }
  }

  private showError(text: string, duration: number): void {
    this.overlays.toast(text, { kind: 'error', duration });
  }
}
