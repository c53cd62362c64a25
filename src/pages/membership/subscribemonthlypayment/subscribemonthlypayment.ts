/*
 * Shows the costs of a membership beside a card form and starts the subscription when the form is
 * sent. The holder input drives three live reads: the club, the costs and the payment gateways.
 * Sending the form combines the holder, the sharing members and the displayed costs into an order,
 * finds a gateway, and hands both to MembershipSubscriptions with the card. The template follows
 * the same state: a form once there are costs, a list status for a holder without them, and a
 * plain notice without a holder.
 */
import { Component, inject, input } from '@angular/core';
import { firstValueFrom, type Observable } from 'rxjs';
import type {
  MembershipHolder,
  SelectedMember,
} from '../../../club/membership/member-with-membership.ts';
import { venueOf } from '../../../club/membership/membership-record.ts';
import type { MembershipSetupEntry } from '../../../club/membership/membership-setup.ts';
import { Memberships } from '../../../club/membership/memberships.ts';
import type { MembershipGateway } from '../../../club/membership/payment/membership-gateway.ts';
import { MembershipSubscriptions } from '../../../club/membership/payment/membership-subscriptions.ts';
import { type ParentClub, parentClubPath } from '../../../club/parent-club/parent-club.ts';
import { CardSubscription } from '../../../club/payment/card-subscription.ts';
import { cardChecks, emptyCard } from '../../../club/payment/card/card-details.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { injectForm, stopped } from '../../../services/forms/form.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { CardScreen } from '../../../widgets/card-form/card-screen.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { PaymentSuccess } from '../../../widgets/payment/payment-success.ts';

/** Asks for the card that will pay for a monthly membership. */
@Component({
  selector: 'club-subscribemonthlypayment',
  imports: [Amount, CardScreen, ListStatus, NothingToPay, PageHeader, PaymentSuccess],
  providers: [CardSubscription, MembershipSubscriptions],
  template: `
    <club-page-header heading="Subscription" [menu]="false" />
    @if (costs(); as costs) {
      <club-card-screen
        [form]="form"
        button="Continue"
        [clubIcon]="parentClub()?.ParentClubAppIconURL"
      >
        <p>
          Now <b><club-amount [of]="costs.amountToBePaidDirectly" /></b>
          @if (costs.futureMOnth?.[0]; as month) {
            then <club-amount [of]="month.Amount" /> a month
          }
        </p>
      </club-card-screen>
      @if (isPaid()) {
        <club-payment-success />
      }
    } @else if (memberWithMembership()) {
      <main>
        <club-list-status [of]="costs" heading="Nothing to pay" icon="card">
          This membership is no longer active. Your family's memberships are on the Family page.
        </club-list-status>
      </main>
    } @else {
      <club-nothing-to-pay>Your family's memberships are on the Family page.</club-nothing-to-pay>
    }
  `,
})
export class SubscribemonthlypaymentPage {
  /** The membership's type. The page reads it from the member's `Setup` instead. */
  readonly memberDetails = input<MembershipSetupEntry>();
  /**
   * Undefined if the page was opened from a menu. The reads then have nothing to ask for.
   */
  readonly memberWithMembership = input<MembershipHolder>();
  /** Everyone who shares the membership. */
  readonly selectedMembers = input<readonly SelectedMember[]>([]);

  private readonly firebase = inject(FirebaseService);
  private readonly memberships = inject(Memberships);
  private readonly subscriptions = inject(MembershipSubscriptions);
  /**
   * CardSubscription is provided by this component, so each opened page has its own instance and
   * its own paid state.
   */
  protected readonly isPaid = inject(CardSubscription).isPaid;

  protected readonly parentClub = liveRead(() => {
    const { ParentClubKey } = this.memberWithMembership() ?? {};
    return ParentClubKey && this.firebase.live<ParentClub>(parentClubPath(ParentClubKey));
  });
  /** What the card pays now and every month. */
  protected readonly costs = liveRead(() => {
    // These amounts are both displayed and put into the order, so the order carries the price the
    // member saw.
    const holder = this.memberWithMembership();
    return holder && this.memberships.monthlyAmounts(holder);
  });
  /**
   * Read when the page opens, so the gateway is usually at hand before the card has been filled
   * in.
   */
  private readonly gateways = liveRead(() => {
    const holder = this.memberWithMembership();
    return holder && this.gatewaysFor(holder);
  });

  protected readonly form = injectForm({
    initialValues: () => emptyCard,
    checks: cardChecks,
    errorDuration: 2000,
    send: async (card) => {
      // Read before the gateway is awaited. If the live costs change during that wait, the order
      // keeps the amounts from the moment of sending.
      const [holder, costs] = [this.memberWithMembership(), this.costs()];
      // Without a holder or costs there is no order to build, so the form ends here and the card
      // goes nowhere.
      if (!holder || !costs) return stopped;
      const order = { holder, members: this.selectedMembers(), costs };
      // The gateway can be undefined here. It is still passed on, and the member then sees that
      // payment is not available.
      return this.subscriptions.withNewCard(order, card, await this.gateway(holder));
    },
  });

  /** Asks again if the first request failed. */
  private async gateway(holder: MembershipHolder): Promise<MembershipGateway | undefined> {
    // The fallback to an empty list covers a read that is still running or has failed. A loaded
    // but empty list leads to a second request as well.
    const [loaded] = this.gateways() ?? [];
    if (loaded) return loaded;
    try {
      // Takes the first answer and unsubscribes. An empty list gives undefined, and a stream that
      // ends without a value rejects and lands in the catch.
      return (await firstValueFrom(this.gatewaysFor(holder)))[0];
    } catch (failure) {
      // The failure is logged and turned into undefined, so a failed request and a venue without
      // gateways end the same way for the caller.
      console.error("Couldn't load the payment methods", failure);
      return undefined;
    }
  }

  /**
   * Shared by the live read and the retry, so both ask for the same activity and venue. The ||
   * also replaces an empty activity code with _blank, which ?? would let through.
   */
  private gatewaysFor(holder: MembershipHolder): Observable<readonly MembershipGateway[]> {
    return this.memberships.gateways(holder.Setup?.ActivityCode || '_blank', venueOf(holder));
  }
}
