import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import { sent, stopped, type SubmitResult } from '../../services/forms/form.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { Walkthrough } from '../help/walkthrough.ts';
import { DeviceTokens } from '../member/device-tokens.ts';
import { isMemberType } from '../member/member-types.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { NotificationSetups } from '../notification/notification-setup.ts';
import { type ParentClub, parentClubPath } from '../parent-club/parent-club.ts';
import { Venues } from '../venue/venue.ts';
import { Accounts } from './accounts.ts';
import type { NewAccount } from './new-account.ts';
import { signUpChecks, type SignUpForm } from './sign-up-checks.ts';
import { Welcome } from './welcome.ts';

/**
 * Signs up a new member. Each page that offers this provides its own instance, so that the live
 * reads end with the page.
 */
@Injectable()
export class SignUp {
  private readonly accounts = inject(Accounts);
  private readonly deviceTokens = inject(DeviceTokens);
  private readonly member = inject(SignedInMember);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly walkthrough = inject(Walkthrough);
  private readonly welcome = inject(Welcome);

  readonly parentClubKey = inject(SharedServices).getParentclubKey();
  readonly parentClub = toSignal(
    inject(FirebaseService)
      .live<ParentClub>(parentClubPath(this.parentClubKey))
      .pipe(retryOnRevisit()),
    { initialValue: null },
  );
  readonly venues = toSignal(
    inject(Venues)
      .live(this.parentClubKey)
      .pipe(
        filter((venues) => venues.length > 0),
        retryOnRevisit(),
      ),
    { initialValue: [] },
  );
  private readonly notices = toSignal(
    inject(NotificationSetups).live(this.parentClubKey).pipe(retryOnRevisit()),
    { initialValue: [] },
  );
  private readonly slides = toSignal(
    this.walkthrough.slides(this.parentClubKey).pipe(retryOnRevisit()),
    {
      initialValue: [],
    },
  );

  readonly checks = (entered: SignUpForm) =>
    signUpChecks(entered, (address) => this.accounts.isTaken(address, this.parentClubKey));

  /**
   * Opens the account, signs the member in on this phone and shows their first page. `successTime`
   * is how long the success message shows, in milliseconds.
   */
  async register({ type, place, ...form }: SignUpForm, successTime: number): Promise<SubmitResult> {
    if (!isMemberType(type)) return stopped;
    const account = await this.accounts.open({ type, place, form }, this.parentClubKey);
    if (!account) return stopped;
    await this.signIn(account, successTime);
    return sent;
  }

  private async signIn(account: NewAccount, successTime: number): Promise<void> {
    const club = {
      record: this.parentClub() ?? {},
      venues: this.venues(),
      notices: this.notices(),
    };
    await this.member.remember(account.storedUser);
    if (account.person.kind === 'member') {
      await this.deviceTokens.addThisPhone(account.person);
      this.welcome.notify(account, club);
    }
    this.welcome.mail(account, club);
    this.overlays.toast('Member Registered Successfully.', { duration: successTime });
    const isShown = await this.walkthrough.showOnce(this.navigation, this.slides());
    // The phone is signed in now, also if the member has gone back to the sign-in page.
    if (!isShown) await this.navigation.reset({ evenIfLeft: true });
  }
}
