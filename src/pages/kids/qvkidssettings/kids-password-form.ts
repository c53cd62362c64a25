/*
 * Asks for a new password twice, checks both entries on the phone and then has the account service
 * set the password for `userId`. A failed check goes back to the form as an error on one field, so
 * the parent can correct it. Once a request has been made, the outcome is shown as a toast and
 * `closed` tells the parent component to remove the form.
 */
import { Component, inject, input, output } from '@angular/core';
import { KidsAccounts } from '../../../club/kids-app/kids-accounts.ts';
import type { FormError } from '../../../services/forms/checks.ts';
import { injectForm, sent, stopped, type SubmitResult } from '../../../services/forms/form.ts';
import type { NoFieldsLeft } from '../../../services/forms/no-fields-left.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Field } from '../../../widgets/field/field.ts';
import { ClubForm } from '../../../widgets/form/club-form.ts';
import { Icon } from '../../../widgets/icon/icon.ts';

interface NewPassword {
  readonly newpassword: string;
  readonly confirmpassword: string;
}

/** Resets the password of a child's login. While open, it replaces the page's other content. */
@Component({
  selector: 'club-kids-password-form',
  imports: [ClubForm, Field, Icon],
  template: `
    <form [clubForm]="form">
      <main>
        <div class="heading">
          <h2>Reset Password</h2>
          <button type="button" class="icon-button" aria-label="Close" (click)="closed.emit()">
            <club-icon name="close" />
          </button>
        </div>
        <club-field
          label="New Password"
          kind="password"
          autocomplete="new-password"
          [field]="form.fields.newpassword"
        />
        <club-field
          label="Confirm Password"
          kind="password"
          autocomplete="new-password"
          [field]="form.fields.confirmpassword"
        />
      </main>
      <div class="footer"><button class="button">Reset</button></div>
    </form>
  `,
  styles: ':host { display: contents; }',
})
export class KidsPasswordForm {
  readonly userId = input.required<string>();
  /**
   * Emitted by the close button, and also after a reset, whether or not it worked.
   */
  readonly closed = output();

  private readonly accounts = inject(KidsAccounts);
  private readonly overlays = inject(Overlays);

  protected readonly form = injectForm<NewPassword>({
    initialValues: () => ({ newpassword: '', confirmpassword: '' }),
    // `validatePasswords` returns undefined if both entries are fine, and only then does `??` go
    // on to `reset`. Otherwise its error becomes the result and no request is made.
    send: async (entered) => validatePasswords(entered) ?? this.reset(entered),
  });

  private async reset(entered: NewPassword): Promise<SubmitResult> {
    // `confirmpassword` is taken out just to leave `rest` empty. The type check below makes a
    // field added to `NewPassword` fail to compile until it is handled here.
    const { newpassword, confirmpassword, ...rest } = entered;
    rest satisfies NoFieldsLeft;
    const isReset = await this.overlays.withLoader('Updating ...', () =>
      this.accounts.resetPassword(this.userId(), newpassword),
    );
    if (isReset) this.overlays.toast('Reset Password Successful', { duration: 3000 });
    else this.overlays.toast('Reset Password Failed', { kind: 'error', duration: 5000 });
    // Closes after a failure too, so the parent has to open the form again for another try.
    this.closed.emit();
    return isReset ? sent : stopped;
  }
}

/**
 * Checks the length first, so two short entries that also differ get the message about length.
 * Seven characters are refused and eight are accepted.
 */
function validatePasswords({
  newpassword,
  confirmpassword,
}: NewPassword): FormError<keyof NewPassword> | undefined {
  const toast = { kind: 'error', duration: 5000, closeButton: true } as const;
  if (newpassword.length < 8) {
    return {
      ...toast,
      field: 'newpassword',
      message: 'Passwords must have at least 8 characters.',
    };
  }
  return newpassword === confirmpassword
    ? undefined
    : { ...toast, field: 'confirmpassword', message: 'Passwords do not match.' };
}
