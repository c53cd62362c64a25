import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Walkthrough } from '../../../club/help/walkthrough.ts';
import { NO_ANSWER } from '../../../services/cloud/present-records.ts';
import { entryFault, SignIn, type SignInOutcome } from '../../../club/member/sign-in.ts';
import { ParentClubInfo } from '../../../club/parent-club/parent-club-info.ts';
import { Platform } from '../../../club/platform/platform-record.ts';
import { keepLast } from '../../../services/cloud/keep-last.ts';
import { CommonService, ToastMessageType } from '../../../services/common-service.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { Field } from '../../../widgets/field/field.ts';

@Component({
  selector: 'club-login',
  imports: [Field],
  templateUrl: './login.html',
  styleUrl: './login.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class login {
  private readonly navigation = inject(Navigation);
  private readonly common = inject(CommonService);
  private readonly signIn = inject(SignIn);
  private readonly walkthrough = inject(Walkthrough);
  private readonly parentClubKey = inject(SharedServices).getParentclubKey();

  private readonly parentClub = toSignal(
    inject(ParentClubInfo).keepStored(this.parentClubKey).pipe(keepLast()),
  );
  private readonly slides = toSignal(this.walkthrough.slides(this.parentClubKey).pipe(keepLast()), {
    initialValue: [],
  });
  private readonly company = toSignal(inject(Platform).company().pipe(keepLast()));

  protected readonly email = signal('');
  protected readonly password = signal('');
  protected readonly companyName = computed(() => this.company()?.CompanyName);

  protected readonly doLogin = oneAtATime(async () => {
    this.email.update((text) => text.trim());
    const entered = { email: this.email(), password: this.password() };
    const fault = entryFault(entered);
    if (fault) return this.showError(fault);

    try {
      await this.follow(await this.signIn.signIn(entered));
    } catch (failure) {
      console.error('The sign-in failed', failure);
      this.showError(NO_ANSWER);
    }
  });

  /** The parent club chooses how newcomers sign up. */
  protected doClick(): void {
    const isOnePage = Number(this.parentClub()?.SignupFlow) === 2;
    void this.navigation.push(isOnePage ? 'Signupflow2Page' : 'Registration');
  }

  protected forgotPassword(): void {
    void this.navigation.push('ForgotPassword');
  }

  private async follow(outcome: SignInOutcome): Promise<void> {
    if (outcome.kind === 'refused') {
      if (outcome.message) this.showError(outcome.message);
      return;
    }
    const isWalkthroughOpen = await this.walkthrough.showOnce(this.navigation, this.slides());
    if (!isWalkthroughOpen) await this.navigation.setRoot('TabsPage');
  }

  private showError(text: string): void {
    this.common.toastMessage(text, 2500, ToastMessageType.Error);
  }
}
