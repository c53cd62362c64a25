/*
 * Shows what a monthly subscription costs and passes it on to the page that takes the payment. The
 * inputs come from the page before and go on untouched, while the club's record is read
 * separately, through the signed-in member.
 */
import { Component, inject, input } from '@angular/core';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ParentClubInfo } from '../../../club/parent-club/parent-club-info.ts';
import type {
  MonthlyPaymentSummary,
  SubscribedMonth,
  SubscribedSession,
} from '../../../club/subscription/session-subscription.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { MonthlyCosts } from '../../../widgets/payment/monthly-costs.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';

/** The costs of a subscription to a monthly session: now, and every month. */
@Component({
  selector: 'club-monthly-subscribe-details',
  imports: [Amount, MonthlyCosts, NothingToPay, PageHeader],
  templateUrl: './monthly-subscribe-details.html',
})
export class MonthlySubscribeDetails {
  /**
   * Undefined if a menu opened the page, which then says that there is nothing to pay.
   */
  readonly PaymentObj = input<MonthlyPaymentSummary>();
  readonly Session = input<SubscribedSession>();
  /** The chosen months. The first one has the key of the person who takes part. */
  readonly Sessions = input<readonly SubscribedMonth[]>([]);
  readonly Description = input('');

  private readonly clubs = inject(ParentClubInfo);
  private readonly member = inject(SignedInMember).person;
  private readonly navigation = inject(Navigation);

  /**
   * Runs again when the member changes. Without a signed-in member it returns a falsy value, and
   * no club is looked up.
   */
  protected readonly parentClub = liveRead(() => {
    const member = this.member();
    return member && this.clubs.liveAndStored(member.parentClubKey);
  });

  protected subscribeMonthly(): void {
    // These names are the inputs of Monthlypay, so a renamed input has to change in both places.
    void this.navigation.pushOverTabs('Monthlypay', {
      PaymentObj: this.PaymentObj(),
      Session: this.Session(),
      Sessions: this.Sessions(),
      Description: this.Description(),
    });
  }
}
