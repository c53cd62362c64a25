/*
 * Prices a ticket order and books it once the member has confirmed. The event comes in as an
 * input, and the member's earlier bookings are read only if that event has a coupon. Both feed
 * `price`, an entered coupon is taken off that to give `amount`, and `book` hands the amount, the
 * coupon flag and the comments to `TicketPurchase`. These values are derived from signals, so a
 * new event sets the chain off again, and a changed price drops the entered coupon.
 */
import {
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  type OnInit,
  signal,
} from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { catchError, map, type Observable, of, startWith, switchMap } from 'rxjs';
import {
  bookingPrice,
  couponReduction,
  type EarlierBookings,
  hasCoupon,
  reduced,
  type Reduction,
} from '../../../club/event/booking-price.ts';
import { ClubEvents } from '../../../club/event/club-events.ts';
import type { TicketedEvent } from '../../../club/event/event-tickets.ts';
import { TicketPurchase } from '../../../club/event/ticket-purchase.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { percentage } from '../../../club/money/money.ts';
import { PlatformRecordedPayment } from '../../../club/payment/platform-recorded-payment.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import type { ReadState } from '../../../services/cloud/live-read.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { withDetail } from '../../../services/texts/joined-texts.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Field } from '../../../widgets/field/field.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { LoadedNumber } from '../../../widgets/loaded-number/loaded-number.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { TextArea } from '../../../widgets/text-area/text-area.ts';

interface EarlierBookingsRead {
  /** True once the bookings have loaded, or have failed to load. */
  readonly isDone: boolean;
  /**
   * Left out if there was nothing to read or the read failed, so a read that is done doesn't
   * promise bookings.
   */
  readonly bookings?: EarlierBookings | null;
}

/** Shows the price of the chosen tickets after discount and coupon, and books them. */
@Component({
  selector: 'club-eventpayment',
  imports: [Amount, Field, ListStatus, LoadedNumber, PageHeader, TextArea],
  providers: [PlatformRecordedPayment, TicketPurchase],
  templateUrl: './eventpayment.html',
  styleUrl: './eventpayment.css',
})
export class EventpaymentPage implements OnInit {
  readonly eventinfo = input<TicketedEvent>();
  /** The page doesn't need it, because `Tot_Tickets` of the event is the same number. */
  readonly TicketsCount = input<number>();

  private readonly events = inject(ClubEvents);
  private readonly member = inject(SignedInMember).person();
  private readonly overlays = inject(Overlays);
  private readonly purchase = inject(TicketPurchase);
  private readonly today = injectToday();

  /**
   * `toObservable` emits from an effect, after the page has been created, so the signal needs a
   * value of its own until then. `switchMap` drops the read for the previous event when another
   * one comes in.
   */
  private readonly earlier = toSignal(
    toObservable(this.eventinfo).pipe(switchMap((event) => this.earlierBookings(event))),
    { initialValue: { isDone: false } as EarlierBookingsRead },
  );
  /**
   * Undefined until the earlier bookings have loaded. They decide whether a coupon applies, so a
   * tap before that could overcharge.
   */
  protected readonly price = computed(() => {
    const [event, { isDone, bookings }] = [this.eventinfo(), this.earlier()];
    return event && isDone
      ? bookingPrice(event.TotTicketCost, event, bookings, this.today())
      : undefined;
  });
  /**
   * There is no failed state, because a failed read of the earlier bookings still ends in a price.
   */
  protected readonly priceRead = {
    state: computed((): ReadState => (this.price() ? 'loaded' : 'loading')),
  };
  /**
   * What the entered coupon takes off, or null if that's nothing. Undefined until one is entered.
   */
  protected readonly coupon = linkedSignal<unknown, Reduction | null | undefined>({
    source: this.price,
    // Runs again when `price` changes, so a reduction worked out for one price isn't carried over
    // to another.
    computation: () => undefined,
  });
  /**
   * Undefined as long as the price is, which is what stops `book` from booking too early.
   */
  protected readonly amount = computed(() => {
    const price = this.price();
    return price ? reduced(price.amount, this.coupon() ?? undefined) : undefined;
  });
  /**
   * Templates can't reach imported functions, so the class holds them.
   */
  protected readonly percentage = percentage;
  protected readonly withDetail = withDetail;
  protected readonly couponCode = signal('');
  protected readonly comments = signal('');

  ngOnInit(): void {
    // Inputs aren't set yet while the constructor runs, so the purchase gets its event here.
    this.purchase.setEvent(this.eventinfo());
  }

  protected applyCoupon(event: TicketedEvent): void {
    const code = this.couponCode();
    if (!code) return this.showCouponError('Please enter the coupon code');
    // Compared as text, so a code stored as the number 1234 matches a typed "1234". Capitals and
    // spaces count.
    if (code !== String(event.CouponCode)) {
      return this.showCouponError('You might have entered the wrong coupon code');
    }
    // Null, unlike undefined, records that a coupon was entered even though it takes nothing off,
    // so `book` still reports one as applied.
    this.coupon.set(couponReduction(this.amount(), event) ?? null);
    this.overlays.toast('Coupon applied successfully', { duration: 3000 });
  }

  protected readonly book = oneAtATime(async () => {
    // Read before the question is asked, so the booking uses the event and amount as they stood at
    // the tap.
    const [event, amount] = [this.eventinfo(), this.amount()];
    if (!event || amount === undefined) return;
    // If a coupon brings the amount of a paid event down to 0, the member gets the general
    // question, because there is nothing to pay.
    const isSure =
      event.Paid && amount.gt(0)
        ? this.overlays.confirm('Payment', 'Are you sure you want to pay?')
        : this.overlays.confirm('', 'Are you sure you want to continue?');
    if (!(await isSure)) return;
    const isCouponApplied = this.coupon() !== undefined;
    await this.purchase.book({ event, amount, isCouponApplied, comments: this.comments() });
  });

  private earlierBookings(event: TicketedEvent | undefined): Observable<EarlierBookingsRead> {
    // These cases count as done at once. Otherwise the price would wait for a read that never
    // starts.
    if (!event || !this.member || !hasCoupon(event)) return of({ isDone: true });
    // Starts with a value that isn't done, so the result for a previous event stops counting while
    // this one loads.
    return this.events.earlierBookings(event, this.member.memberKey).pipe(
      map((bookings): EarlierBookingsRead => ({ isDone: true, bookings })),
      catchError((error: unknown) => {
        // Caught inside the inner stream, so the outer one lives on and a later event is still
        // looked up. If the error reached `toSignal`, reading `earlier` would throw.
        console.error("The earlier bookings weren't loaded", error);
        return of({ isDone: true });
      }),
      startWith({ isDone: false }),
    );
  }

  private showCouponError(error: string): void {
    this.overlays.toast(error, { kind: 'error', duration: 3000 });
  }
}
