import { Component, computed, input, output } from '@angular/core';
import type { EnrolmentToPay } from '../../../club/enrolment/checkout/place-to-pay.ts';
import {
  type MonthlySubscription,
  monthPayments,
  subscriptionStatus,
} from '../../../club/enrolment/month-payments.ts';
import type { PaidPart } from '../../../club/enrolment/receipt/paid-part.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { Icon } from '../../../widgets/icon/icon.ts';

/** The months of a monthly place: paid, scheduled, or still to be paid. */
@Component({
  selector: 'club-monthly-card',
  imports: [Icon],
  templateUrl: './monthly-card.html',
  styleUrl: './monthly-card.css',
})
export class MonthlyCard {
  readonly place = input.required<EnrolmentToPay>();
  /** The platform's record. Without one, the status of each month comes from the place itself. */
  readonly subscription = input<MonthlySubscription>();
  readonly pay = output<PaidPart>();
  readonly receipt = output<PaidPart>();

  protected readonly status = computed(() => subscriptionStatus(this.place(), this.subscription()));
  protected readonly expires = computed(() => dateText(this.place().EndDate, 'D-MMM-YYYY'));
  protected readonly memberName = computed(() => fullName(this.place()));
  protected readonly months = computed(() => monthPayments(this.place(), this.subscription()));
}
