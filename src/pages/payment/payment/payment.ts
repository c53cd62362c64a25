import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
} from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { filter, map, switchMap, take } from 'rxjs';
import type { FamilyPlace } from '../../../club/enrolment/checkout/checkout-discounts.ts';
import type { CheckoutItem } from '../../../club/enrolment/checkout/checkout-items.ts';
import {
  type CheckoutPrices,
  CheckoutPricing,
} from '../../../club/enrolment/checkout/checkout-pricing.ts';
import { initialCheckoutItems } from '../../../club/enrolment/checkout/initial-checkout-items.ts';
import type { MailRow, PaymentRow } from '../../../club/enrolment/checkout/payment-rows.ts';
import type { SelectedPlace } from '../../../club/enrolment/checkout/selected-place.ts';
import { paymentDescription } from '../../../club/enrolment/payment/session-payment-texts.ts';
import { paymentKind } from '../../../club/session/session-record.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import { derivedRead } from '../../../services/cloud/live-read.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { PaymentSummary } from '../../../widgets/payment/payment-summary.ts';
import { DueCard } from './due-card.ts';

/** What the family has to pay for an activity, to choose from and with its discounts. */
@Component({
  selector: 'club-payment',
  imports: [Amount, DueCard, ListStatus, NothingToPay, PageHeader, PaymentSummary],
  templateUrl: './payment.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class payment {
  /** What the member was looking at: a place or, while enrolling, the session. */
  readonly SelectedSession = input<SelectedPlace>({});
  readonly sessionDetails = input<readonly PaymentRow[]>([]);
  /** The family's places, for the question whether siblings take part. */
  readonly AllSession = input<readonly FamilyPlace[]>([]);
  readonly SessionDetailsForMailPurpose = input<readonly MailRow[]>([]);
  /** What was tapped. All that is due is offered, whatever that was. */
  readonly chooseSession = input<unknown>();
  /** "monthly" pays months in their order. */
  readonly sessionType = input<string>();
  /** The place is given together with the payment. */
  readonly IsPayNow = input(false);

  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly pricing = inject(CheckoutPricing);
  private readonly today = injectToday();

  private readonly opened = computed(() =>
    initialCheckoutItems(this.sessionDetails(), {
      PaymentOption: this.SelectedSession().PaymentOption,
      paysMonths: this.sessionType() === 'monthly',
      today: this.today(),
    }),
  );
  /** Read once, since a choice would be lost with new ones. Without prices: the read was refused. */
  private readonly priced = toSignal(
    toObservable(this.opened).pipe(
      filter((items) => items.length > 0),
      take(1),
      switchMap((items) => {
        const prices = this.pricing.of(this.SelectedSession(), items, this.AllSession());
        return this.overlays.withLoaderWhileReading('Please wait', prices);
      }),
      map((prices) => ({ prices })),
      retryOnRevisit<{ readonly prices?: CheckoutPrices }>({}),
    ),
  );
  protected readonly prices = derivedRead(
    () => this.priced()?.prices,
    () => {
      const priced = this.priced();
      if (!priced) return 'waiting';
      return priced.prices ? 'answered' : 'refused';
    },
  );

  protected readonly dues = linkedSignal(
    () => this.prices()?.priced(this.opened()) ?? this.opened(),
  );
  /** Months to come don't show: they can't be paid yet. */
  protected readonly shownDues = computed(() =>
    this.dues().filter(({ PaymentOption, IsSelected }) => PaymentOption !== 101 || IsSelected),
  );
  protected readonly isWeekly = computed(() => paymentKind(this.SelectedSession()) === 'weekly');
  protected readonly totals = computed(() => this.prices()?.totals(this.dues()));
  protected readonly lines = computed(() => [
    { name: 'Total', amount: this.totals()?.full },
    { name: 'Discount', amount: this.totals()?.discount, isDiscount: true },
  ]);

  protected change(changed: CheckoutItem, to: CheckoutItem): void {
    this.dues.update((items) => items.map((item) => (item === changed ? to : item)));
  }

  protected continue(): void {
    const [items, totals, place] = [this.dues(), this.totals(), this.SelectedSession()];
    if (!items.some(({ IsSelected }) => IsSelected)) {
      return this.showError('Please select sessions to continue');
    }
    if (!totals) return this.showError("The price hasn't loaded yet. Please try again.");
    const paid = {
      DiscountAmount: totals.discount,
      SubTotalAmountBeforeDiscount: totals.full,
      TotalAmountToPay: totals.payable,
      sessionDetails: items,
      SessionDetailsForMailPurpose: this.SessionDetailsForMailPurpose(),
      Description: paymentDescription(place, items),
    };
    if (items[0]?.PaymentOption === 102) {
      const Discount = this.prices()?.weeklyDiscounts;
      const SelectedSession = { ...place, Discount };
      void this.navigation.push('WeeklypaymentPage', { ...paid, SelectedSession });
    } else {
      const IsPayNow = this.IsPayNow();
      void this.navigation.push('PaymentDetail', { ...paid, SelectedSession: place, IsPayNow });
    }
  }

  private showError(text: string): void {
    this.overlays.toast(text, { kind: 'error', duration: 2500 });
  }
}
