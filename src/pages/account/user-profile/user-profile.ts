/*
 * Lets a member edit contact details and change the password, in two forms on two tabs. The
 * profile form is filled from a live record and follows it field by field until the member edits a
 * field. Both forms hand their input to `OwnAccount`, and its answer decides what happens next:
 * after a success the page shows a toast and resets the navigation, otherwise it stays open.
 */
import { Component, inject, signal } from '@angular/core';
import type { PasswordForm } from '../../../club/member/account/new-password.ts';
import { OwnAccount } from '../../../club/member/account/own-account.ts';
import { parseNumberInput, type ProfileForm } from '../../../club/member/account/profile.ts';
import { Family } from '../../../club/member/family.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { asText } from '../../../services/cloud/parse-record.ts';
import { injectForm, sent, stopped, type SubmitResult } from '../../../services/forms/form.ts';
import { untilEdited } from '../../../services/forms/until-edited.ts';
import { injectGoBack, Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Field } from '../../../widgets/field/field.ts';
import { ClubForm } from '../../../widgets/form/club-form.ts';
import { FormFooter } from '../../../widgets/form/form-footer.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { MonthField } from '../../../widgets/month-field/month-field.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Segments } from '../../../widgets/segments/segments.ts';

/** The member's contact details and password. */
@Component({
  selector: 'club-user-profile',
  imports: [ClubForm, Field, FormFooter, Icon, ListStatus, MonthField, PageHeader, Segments],
  templateUrl: './user-profile.html',
})
export class user_profile {
  private readonly account = inject(OwnAccount);
  private readonly family = inject(Family);
  private readonly member = inject(SignedInMember);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  protected readonly cancel = injectGoBack();

  protected readonly parts = [
    { name: 'general', label: 'PROFILE' },
    { name: 'account', label: 'PASSWORD' },
  ] as const;
  protected readonly part = signal<'general' | 'account'>('general');
  /**
   * Gives no record until there is a person, and none unless the user's type is 2. `Number`
   * accepts the type as a text too, and turns a missing one into `NaN`, which isn't 2. The read
   * depends on signals, so it starts again when the user changes.
   */
  protected readonly record = liveRead(() => {
    const person = this.member.person();
    const isMember = Number(this.member.user()?.UserType) === 2;
    return person && isMember ? this.family.person(person) : undefined;
  });

  protected readonly profile = injectForm<ProfileForm>({
    initialValues: () => ({
      FirstName: this.fromRecord('FirstName'),
      LastName: this.fromRecord('LastName'),
      DOB: this.fromRecord('DOB'),
      EmailID: this.fromRecord('EmailID'),
      PhoneNumber: this.fromRecord('PhoneNumber'),
      VehicleRegNo1: this.fromRecord('VehicleRegNo1'),
      VehicleRegNo2: this.fromRecord('VehicleRegNo2'),
      MembershipID: this.fromRecord('MembershipID'),
    }),
    tidy: (entered) => ({ ...entered, EmailID: entered.EmailID.trim() }),
    checks: this.account.profileChecks,
    send: (entered) => this.updateProfile(entered),
    loader: 'Please wait',
    errorDuration: 3000,
  });

  /**
   * This form has no checks of its own. A wrong or missing password is reported through the result
   * of `resetPassword`.
   */
  protected readonly password = injectForm<PasswordForm>({
    initialValues: () => ({ OldPassword: '', Newpassword: '', ConfirmPassword: '' }),
    send: (entered) => this.resetPassword(entered),
    loader: 'Please wait',
    errorDuration: 3000,
  });

  /**
   * An arrow function, so `this` still works when the function is passed on as a value. It returns
   * the text to keep, and the toast tells the member why the typed text wasn't accepted.
   */
  protected readonly telephoneEdit = (typed: string): string => {
    const { kept, isNumber } = parseNumberInput(typed);
    if (!isNumber) {
      this.overlays.toast('You can only enter numeric values', { kind: 'error', duration: 3000 });
    }
    return kept;
  };

  /**
   * The record is read inside the callback, so a field starts as an empty text and fills in when
   * the record arrives. After an edit, later changes to the record no longer replace that field.
   */
  private fromRecord(field: keyof ProfileForm) {
    return untilEdited(() => asText(this.record()?.[field]));
  }

  private async updateProfile(entered: ProfileForm): Promise<SubmitResult> {
    // `stopped` ends the attempt without the success toast, and the page stays open with the
    // input.
    if (!(await this.account.saveProfile(entered))) return stopped;
    this.overlays.toast('Profile information updated successfully', { duration: 3000 });
    await this.navigation.reset();
    return sent;
  }

  private async resetPassword(entered: PasswordForm): Promise<SubmitResult<keyof PasswordForm>> {
    const result = await this.account.changePassword(entered);
    // Other results go back to the form unchanged, so that it can show their message. They may
    // refer to a field of this form.
    if (result.kind !== 'sent') return result;
    this.overlays.toast('Password changed successfully', { duration: 3000 });
    // Empties the passwords before leaving, so they don't stay in the form.
    this.password.clear();
    await this.navigation.reset();
    return sent;
  }
}
