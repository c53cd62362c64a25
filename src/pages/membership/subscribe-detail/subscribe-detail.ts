/*
 * Loads what a chosen membership costs and sends the member on to pay, or confirms the membership
 * directly where no card is needed. The holder input drives the page: the amounts, the price and
 * the club details derive from it and stay undefined without it. The amounts shown here also go
 * into the order that confirm sends. For a card payment the three inputs pass unchanged to the
 * next page, but the amounts don't.
 */
import { Component, computed, inject, input } from '@angular/core';
import { tap } from 'rxjs';
import type { PersonKeys } from '../../../club/member/person-record.ts';
import type {
  MembershipHolder,
  SelectedMember,
} from '../../../club/membership/member-with-membership.ts';
import { venueOf } from '../../../club/membership/membership-record.ts';
import type { MembershipSetupEntry } from '../../../club/membership/membership-setup.ts';
import { subscriptionPriceState } from '../../../club/membership/payment/membership-subscription.ts';
import { MembershipSubscriptions } from '../../../club/membership/payment/membership-subscriptions.ts';
import { Memberships } from '../../../club/membership/memberships.ts';
import { type ParentClub, parentClubPath } from '../../../club/parent-club/parent-club.ts';
import { CardSubscription } from '../../../club/payment/card-subscription.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { httpErrorMessage } from '../../../services/web/http-error-message.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { MonthlyCosts } from '../../../widgets/payment/monthly-costs.ts';

/** What a monthly membership costs, now and every month. */
@Component({
  selector: 'club-subscribe-detail',
  imports: [Amount, ListStatus, MonthlyCosts, PageHeader],
  providers: [CardSubscription, MembershipSubscriptions],
  templateUrl: './subscribe-detail.html',
})
export class SubscribeDetailPage {
  /** The membership's type. */
  readonly memberDetails = input<MembershipSetupEntry>();
  /**
   * Optional, so each use below allows for a page that was opened without a holder.
   */
  readonly memberWithMembership = input<MembershipHolder>();
  /** Everyone who shares the membership. */
  readonly selectedMembers = input<readonly SelectedMember[]>([]);

  private readonly firebase = inject(FirebaseService);
  private readonly memberships = inject(Memberships);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly subscriptions = inject(MembershipSubscriptions);

  /**
   * The tap only looks at a failure in passing. The error still travels on to liveRead, so the
   * toast is an extra and doesn't replace its handling. No toast appears if httpErrorMessage
   * returns an empty message.
   */
  protected readonly amounts = liveRead(() => {
    const holder = this.memberWithMembership();
    const error = (failure: unknown) => {
      const message = httpErrorMessage(failure);
      if (message) this.overlays.toast(message, { kind: 'error', duration: 2000 });
    };
    return holder && this.memberships.monthlyAmounts(holder).pipe(tap({ error }));
  });
  /**
   * Undefined until the amounts have arrived, so a price that isn't known yet can be told apart
   * from a price of zero.
   */
  protected readonly price = computed(() => {
    const costs = this.amounts();
    return costs && subscriptionPriceState(costs);
  });
  /**
   * The empty object lets the destructuring work without a holder. The key is then undefined and
   * no club is read.
   */
  protected readonly parentClub = liveRead(() => {
    const { ParentClubKey } = this.memberWithMembership() ?? {};
    return ParentClubKey && this.firebase.live<ParentClub>(parentClubPath(ParentClubKey));
  });
  /**
   * Takes the first entry, and is undefined if the details or their list of years are missing.
   */
  protected readonly year = computed(() => this.memberDetails()?.MembershipYear?.[0]);
  /**
   * The kind and memberKey come after the spread, so they win over fields of the same name from
   * the venue.
   */
  protected readonly holder = computed((): PersonKeys | undefined => {
    const holder = this.memberWithMembership();
    return holder && { ...venueOf(holder), kind: 'member', memberKey: holder.MemberKey };
  });

  /** A membership that costs nothing needs no card. */
  protected readonly confirm = oneAtATime(async () => {
    // Both values are read together before the await, so the order holds the amounts as they were
    // at the tap. A tap before they have loaded does nothing.
    const [holder, costs] = [this.memberWithMembership(), this.amounts()];
    if (!holder || !costs) return;
    await this.subscriptions.withoutCard({ holder, members: this.selectedMembers(), costs });
  });

  protected subscribeMonthly(): void {
    // The costs stay behind on purpose of the push parameters: the card page takes just these
    // three inputs and reads the amounts again from the holder.
    void this.navigation.push('SubscribemonthlypaymentPage', {
      memberDetails: this.memberDetails(),
      memberWithMembership: this.memberWithMembership(),
      selectedMembers: this.selectedMembers(),
    });
  }
}
