/*
 * Shows one membership and sends the member to the right page to pay for it. Everything on screen
 * derives from the holder input, so a new holder updates the months, the sharing members and the
 * need to pay together. While payment is due, the membership type is read as well, and a tap on
 * Pay has no effect until that read has delivered. A Monthly membership then goes to the
 * subscription page, and other payment options go to the basket page.
 */
import { Component, computed, inject, input } from '@angular/core';
import { holdersInGroup, isUnpaid } from '../../../club/membership/current-memberships.ts';
import type { MembershipHolder } from '../../../club/membership/member-with-membership.ts';
import {
  familyVenues,
  isPaid,
  paymentOptionText,
} from '../../../club/membership/membership-record.ts';
import { Memberships } from '../../../club/membership/memberships.ts';
import { membershipPurchase } from '../../../club/membership/payment/membership-purchase.ts';
import { subscriptionParameters } from '../../../club/membership/payment/membership-subscription.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';

/** A membership and the members who share it, with a Pay button while it's unpaid. */
@Component({
  selector: 'club-membership-summary',
  imports: [Amount, ListStatus],
  templateUrl: './membership-summary.html',
  styleUrl: './membership-summary.css',
})
export class MembershipSummary {
  readonly holder = input.required<MembershipHolder>();

  private readonly memberships = inject(Memberships);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  protected readonly membership = computed(() => this.holder().membership);
  protected readonly isPaid = isPaid;
  protected readonly paymentOptionText = paymentOptionText;
  protected readonly isToPay = computed(() => isUnpaid(this.holder()));
  protected readonly holders = computed(() => holdersInGroup(this.holder()));
  /**
   * A membership without Subscriptions gives an empty list. Each month keeps its own fields and
   * gains the text of its payment day.
   */
  protected readonly months = computed(() =>
    Object.values(this.membership().Subscriptions?.SubscriptionDetails ?? {}).map((month) => ({
      ...month,
      paidOn: paymentDay(month.TransactionDate),
    })),
  );

  /** Only the payment needs the type, so it isn't loaded for a paid membership. */
  protected readonly type = liveRead(() => {
    const [[venue], { SetupKey = '' }] = [familyVenues(this.holders()), this.membership()];
    // With no venue or nothing to pay there is nothing to read. type() then stays undefined, which
    // makes pay() return at once.
    return venue && this.isToPay()
      ? this.overlays.withLoaderWhileReading(
          'Please wait...',
          this.memberships.typeOf(venue, SetupKey),
        )
      : undefined;
  });

  protected pay(): void {
    const type = this.type();
    if (!type) return;
    // A copy, so that the input stays as it is and a second tap builds the same purchase as the
    // first.
    const holder = { ...this.holder(), Setup: type };
    const together = holdersInGroup(holder);
    if (holder.membership.PaymentOptions === 'Monthly') {
      const parameters = subscriptionParameters(holder, type, together);
      void this.navigation.push('SubscribeDetailPage', parameters);
      return;
    }
    // The first holder stands for the whole purchase. The "!" relies on holdersInGroup returning
    // at least one holder.
    const purchase = membershipPurchase(together[0]!, type, together);
    void this.navigation.push('MembershipPaymentDetailsPage', {
      membershipObj: purchase.activeMembers,
      arr: [purchase],
    });
  }
}

/** "05-Mar-2027". Undefined if nothing has been paid, because the date is then "N/A". */
function paymentDay(date: string | number | undefined): string | undefined {
  // A timestamp can be a number or a text of digits, and both must reach dateText as a number:
  // "1798934400000" becomes 1798934400000. "N/A" and undefined don't match and are passed on as
  // they are.
  const isTimestamp = /^\d+$/.test(`${date}`);
  return dateText(isTimestamp ? Number(date) : date, 'DD-MMM-YYYY');
}
