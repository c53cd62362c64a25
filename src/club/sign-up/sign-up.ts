import { inject, Injectable, linkedSignal, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { keepLast } from '../../services/cloud/keep-last.ts';
import { oneAtATime } from '../../services/taps/one-at-a-time.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { Walkthrough } from '../help/walkthrough.ts';
import { DeviceTokens } from '../member/device-tokens.ts';
import { NO_ANSWER } from '../../services/cloud/present-records.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { NotificationSetups } from '../notice/notification-setup.ts';
import { parentClubPath, type ParentClub } from '../parent-club/parent-club.ts';
import { Venues } from '../venue/venue.ts';
import { Accounts } from './accounts.ts';
import type { MemberAddresses } from './member-addresses.ts';
import { emptyForm, isMemberType, type NewAccount, type NewcomerForm } from './new-account.ts';
import { firstFault, type SignUpErrors, type SignUpFault } from './sign-up-faults.ts';
import { Welcome } from './welcome.ts';

/** Where somebody signs up; the type is empty while none is chosen. */
export interface ChosenPlace {
  readonly type: string;
  readonly place: string;
}

/** Milliseconds for which the page shows its messages. */
export interface MessageTimes {
  readonly fault: number;
  readonly success: number;
}

/**
 * Signing up, from the club's offer to the first page of the new member. A page that offers it
 * provides its own, so that the live reads end with the page.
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
    inject(FirebaseService).live<ParentClub>(parentClubPath(this.parentClubKey)).pipe(keepLast()),
    { initialValue: null },
  );
  readonly venues = toSignal(
    inject(Venues)
      .live(this.parentClubKey)
      .pipe(
        filter((venues) => venues.length > 0),
        keepLast(),
      ),
    { initialValue: [] },
  );
  private readonly notices = toSignal(
    inject(NotificationSetups).live(this.parentClubKey).pipe(keepLast()),
    { initialValue: [] },
  );
  private readonly slides = toSignal(this.walkthrough.slides(this.parentClubKey).pipe(keepLast()), {
    initialValue: [],
  });

  readonly form = signal(emptyForm);
  /** What is wrong, by field. It goes when the newcomer types on. */
  readonly errors = linkedSignal<NewcomerForm, SignUpErrors>({
    source: this.form,
    computation: () => ({}),
  });

  fill(typed: Partial<NewcomerForm>): void {
    this.form.update((form) => ({ ...form, ...typed }));
  }

  /**
   * Makes the newcomer a member who is signed in on this phone, and opens the member's first page;
   * or tells what is in the way.
   */
  readonly register = oneAtATime(
    async (
      chosen: ChosenPlace,
      times: MessageTimes,
      memberAddresses: Promise<MemberAddresses> = Promise.resolve(new Set()),
    ) => {
      const fault = await this.overlays.during('Please wait', () =>
        this.checkAndOpen({ ...chosen, form: this.form() }, times, memberAddresses),
      );
      if (!fault) return;
      this.overlays.toast(fault.message, { kind: 'error', duration: times.fault });
      if (fault.field) this.errors.set({ [fault.field]: fault.message });
    },
  );

  private async checkAndOpen(
    { type, place, form }: ChosenPlace & { readonly form: NewcomerForm },
    times: MessageTimes,
    memberAddresses: Promise<MemberAddresses>,
  ): Promise<SignUpFault | undefined> {
    if (!isMemberType(type)) return { field: 'type', message: 'Please select a type' };
    const newcomer = { type, place, form };
    const isTaken = (address: string) =>
      this.accounts.isTaken(address, this.parentClubKey, memberAddresses);
    const fault = await firstFault(newcomer, isTaken).catch((failure: unknown) => {
      console.error('The logins could not be asked', failure);
      return { message: NO_ANSWER };
    });
    if (fault) return fault;

    const account = await this.accounts.open(newcomer, this.parentClubKey);
    if (account) await this.begin(account, times);
    return undefined;
  }

  private async begin(account: NewAccount, times: MessageTimes): Promise<void> {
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
    this.overlays.toast('Member Registered Successfully.', { duration: times.success });
    const isShown = await this.walkthrough.showOnce(this.navigation, this.slides());
    if (!isShown) await this.navigation.reset();
  }
}
