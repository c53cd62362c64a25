/*
 * Signs a member in and chooses the page that follows. The club's record, the walkthrough slides
 * and the company are read live from the moment the page opens, and the form works before they
 * arrive. After a successful sign-in, doLogin tries the walkthrough, then the tabs, and resets the
 * navigation if neither could be shown. New members go to the sign-up page that the club's record
 * selects.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Walkthrough } from '../../../club/help/walkthrough.ts';
import { type Credentials, SignIn, signInChecks } from '../../../club/member/account/sign-in.ts';
import { ParentClubInfo } from '../../../club/parent-club/parent-club-info.ts';
import { Platform } from '../../../club/platform/platform-record.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { injectForm, type SubmitResult } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { Field } from '../../../widgets/field/field.ts';
import { ClubForm } from '../../../widgets/form/club-form.ts';

@Component({
  selector: 'club-login',
  imports: [ClubForm, Field],
  templateUrl: './login.html',
  styleUrl: './login.css',
})
export class login {
  private readonly navigation = inject(Navigation);
  private readonly signIn = inject(SignIn);
  private readonly walkthrough = inject(Walkthrough);
  private readonly parentClubKey = inject(SharedServices).getParentclubKey();

  private readonly parentClub = toSignal(
    inject(ParentClubInfo).liveAndStored(this.parentClubKey).pipe(retryOnRevisit()),
  );
  /**
   * Starts empty, so a sign-in that finishes before the slides have loaded passes an empty list to
   * showOnce.
   */
  private readonly slides = toSignal(
    this.walkthrough.slides(this.parentClubKey).pipe(retryOnRevisit()),
    {
      initialValue: [],
    },
  );
  private readonly company = toSignal(inject(Platform).company().pipe(retryOnRevisit()));

  protected readonly companyName = computed(() => this.company()?.CompanyName);

  protected readonly form = injectForm({
    initialValues: () => ({ email: '', password: '' }),
    // The password is left as typed, because spaces may be part of it.
    tidy: ({ email, password }) => ({ email: email.trim(), password }),
    checks: signInChecks,
    send: (entered) => this.doLogin(entered),
  });

  /** The parent club chooses which sign-up page new members see. */
  protected doClick(): void {
    // The setting may be the number 2 or the text "2". While the record is loading,
    // Number(undefined) is NaN, so the tap opens "Registration".
    const isOnePage = Number(this.parentClub()?.SignupFlow) === 2;
    void this.navigation.push(isOnePage ? 'Signupflow2Page' : 'Registration');
  }

  protected forgotPassword(): void {
    void this.navigation.push('ForgotPassword');
  }

  private async doLogin(entered: Credentials): Promise<SubmitResult<keyof Credentials>> {
    const result = await this.signIn.signIn(entered);
    // Refusals and errors go back to the form, which shows them and keeps what was typed. No
    // navigation happens.
    if (result.kind !== 'sent') return result;
    const isWalkthroughOpen = await this.walkthrough.showOnce(this.navigation, this.slides());
    // The tabs are opened only if the walkthrough wasn't, since || skips the second call.
    // Otherwise the tabs would replace the slides at once.
    const isShown = isWalkthroughOpen || (await this.navigation.setRoot('TabsPage'));
    // The member has opened another page, such as "Forgot Password?", before the club responded.
    if (!isShown) await this.navigation.reset({ evenIfLeft: true });
    return result;
  }
}
