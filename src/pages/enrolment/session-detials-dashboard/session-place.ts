/*
 * Shows one booked session place and offers what its present state allows, such as paying,
 * amending the amount or leaving. The place passed in is a starting value: a live read of the
 * member's own copy refreshes it, and the texts, prices and options are computed from the
 * refreshed place. The path of that read and the contacts follow the tapped place instead, so the
 * read doesn't depend on its own result. Taps hand the refreshed place on to other pages or to the
 * withdrawal.
 */
import { Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { distinctUntilChanged, of, switchMap } from 'rxjs';
import {
  type PlaceToPay,
  withTappedChosen,
} from '../../../club/enrolment/checkout/place-to-pay.ts';
import { CheckoutPricing } from '../../../club/enrolment/checkout/checkout-pricing.ts';
import { refreshedPlace } from '../../../club/enrolment/checkout/refreshed-place.ts';
import { type MemberSession, sessionPlacePaths } from '../../../club/enrolment/enrolment-record.ts';
import { MonthlySubscriptions } from '../../../club/enrolment/monthly-subscriptions.ts';
import { sessionPlaceActions } from '../../../club/enrolment/place-actions.ts';
import { type PaidPart, paymentsOf } from '../../../club/enrolment/receipt/paid-part.ts';
import { SessionWithdrawal } from '../../../club/enrolment/session-withdrawal.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { weeksText } from '../../../club/place/booked-place.ts';
import { injectPlaceContacts } from '../../../club/place/place-contacts.ts';
import { questionAboutPlace } from '../../../club/place/question-about-place.ts';
import { Withdrawal } from '../../../club/place/withdrawal.ts';
import { paymentKind, paymentOptions } from '../../../club/session/session-record.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { PlaceContact } from '../../../widgets/place-summary/place-contact.ts';
import { PlaceSummary } from '../../../widgets/place-summary/place-summary.ts';
import { Installments } from './installments.ts';
import { MonthlyCard } from './monthly-card.ts';

@Component({
  selector: 'club-session-place',
  imports: [Amount, Icon, Installments, MonthlyCard, PlaceContact, PlaceSummary],
  providers: [SessionWithdrawal, Withdrawal],
  templateUrl: './session-place.html',
  styles: `
    :host {
      display: contents;
    }

    .date {
      align-self: center;
      margin: 0;
    }
  `,
})
export class SessionPlace {
  /** The place when the page was opened, and what can be paid together with it. */
  readonly initialPlace = input.required<PlaceToPay>();

  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly pricing = inject(CheckoutPricing);
  private readonly subscriptions = inject(MonthlySubscriptions);
  private readonly withdrawal = inject(SessionWithdrawal);
  /**
   * The component provides Withdrawal itself, so the running state belongs to this one place and
   * isn't shared with another instance of the component.
   */
  protected readonly isLeaving = inject(Withdrawal).withdraw.isRunning;

  /**
   * Has to come from the input and not from the refreshed place: record needs it for its path, and
   * current needs record, so reading place here would make a cycle.
   */
  private readonly tappedPlace = computed(() => this.initialPlace().SelectedSession);
  /**
   * Without a signed-in member there is no path to read, so record stays empty and the page keeps
   * the place it was opened with.
   */
  private readonly record = liveRead(() => {
    const copies = this.member && sessionPlacePaths(this.tappedPlace(), this.member);
    return copies && this.firebase.live<MemberSession>(copies.member);
  });
  /**
   * The initial place remains in use until the record arrives, which lets the page show something
   * at once.
   */
  private readonly current = computed(() => {
    const [initial, record] = [this.initialPlace(), this.record()];
    return record && this.member ? refreshedPlace(initial, record, this.member, today()) : initial;
  });
  protected readonly place = computed(() => this.current().SelectedSession);
  protected readonly kind = computed(() => paymentKind(this.place()));
  private readonly contacts = injectPlaceContacts(this.tappedPlace);
  /**
   * Looks up the subscription again when IsSubScribed changes, but not on other updates of the
   * live place. switchMap drops the earlier lookup at that moment, so a late answer can't replace
   * a newer one. The value is undefined for places that aren't monthly, and also while the first
   * answer is awaited.
   */
  protected readonly subscription = toSignal(
    toObservable(this.place).pipe(
      distinctUntilChanged((before, now) => before.IsSubScribed === now.IsSubScribed),
      switchMap((place) =>
        paymentKind(place) === 'monthly' ? this.subscriptions.of(place) : of(undefined),
      ),
    ),
  );

  /**
   * A weekly place with NoOfSessions 6 gives "6 Sessions", and none if the number is missing or 0.
   * Other kinds have a length in weeks if they were booked for the term.
   */
  protected readonly length = computed(() => {
    const place = this.place();
    if (this.kind() === 'weekly') {
      return place.NoOfSessions ? `${place.NoOfSessions} Sessions` : undefined;
    }
    // Number() lets an option that is stored as text match the numeric constant.
    return Number(place.PaymentOption) === paymentOptions.term ? weeksText(place) : undefined;
  });
  /** The tapped date of a weekly place, which is the only one that "Remove" gives up. */
  protected readonly date = computed(() => {
    const { WeeklySession, WeeklyKey } = this.place();
    const date = WeeklySession?.find(({ Key }) => Key === WeeklyKey);
    // WeeklyKey may be absent from the dates, or the place may have no weekly dates, and then no
    // date is shown.
    if (!date) return undefined;
    const { Day, SessionDate, StartTime } = date;
    // Missing parts are dropped before joining, so a date without StartTime becomes "Friday
    // 5-Mar-2021" with no trailing space.
    return [Day, dateText(SessionDate, 'D-MMM-YYYY'), StartTime].filter(Boolean).join(' ');
  });
  protected readonly price = computed(() => {
    const { SessionFee, AmountPaid } = this.place();
    const hasOnePrice = this.kind() === 'term' || this.kind() === 'weekly';
    // An empty text means that no fee is stored, and the amount paid takes its place. The
    // comparison is strict, so a fee of 0 is kept as a price.
    return hasOnePrice ? (SessionFee === '' ? AmountPaid : SessionFee) : undefined;
  });
  /** After discounts, as on the payment page. Undefined until these have loaded. */
  protected readonly total = liveRead(() =>
    this.options().canPay && this.place().AmountPayStatus === 'Due'
      ? this.pricing.initialTotal(withTappedChosen(this.current()), today())
      : undefined,
  );
  /**
   * Monthly and weekly places are paid in parts, so one date to pay by would mislead. The other
   * kinds have a single date.
   */
  protected readonly payBy = computed(() => {
    const hasOneDate = this.kind() !== 'monthly' && this.kind() !== 'weekly';
    return hasOneDate ? dateText(this.place().PayByDate, 'D-MMM-YYYY') : undefined;
  });

  /**
   * While the subscription is still being looked up, the second argument is false, the same as for
   * a member who has none.
   */
  protected readonly options = computed(() =>
    sessionPlaceActions(this.place(), this.subscription() !== undefined),
  );
  protected readonly payments = computed(() => paymentsOf(this.place()));
  protected readonly question = computed(() => {
    const question = questionAboutPlace(this.place(), this.contacts());
    // MemberKey comes after the spread, so the key of the place wins over a MemberKey in the
    // question.
    return question && { ...question, MemberKey: this.place().key };
  });

  protected attendance(): void {
    void this.navigation.push('Attendance', { Session: this.place() });
  }

  /** Passes on the tapped month, but the payment page offers all months that are due. */
  protected goTopay(month?: PaidPart): void {
    // The spread has to come first, so that chooseSession and sessionType override fields of the
    // same name. A tapped month is sent as "monthly", and the place itself as "normal".
    void this.navigation.push('payment', {
      ...withTappedChosen(this.current()),
      chooseSession: month ?? this.place(),
      sessionType: month ? 'monthly' : 'normal',
    });
  }

  protected readonly showAmend = oneAtATime(async () => {
    const isSure = await this.overlays.confirm(
      'Amend session amount',
      'Are you sure you want to amend the session amount?',
    );
    if (!isSure) return;
    // The place is read after the answer, so a change that arrived while the question was open is
    // passed on too. Awaiting the push keeps the action running until the page has opened.
    await this.navigation.push('AmendSessionAmount', {
      SelectedSession: this.place(),
      MemberDetails: this.contacts().member,
    });
  });

  protected removeSession(): void {
    void this.withdrawal.withdraw(this.place(), this.contacts());
  }

  /**
   * Expects the latest payment first: [March, February, January] shows March as the details, with
   * February and January as earlier payments. A single payment leaves the earlier ones an empty
   * list.
   */
  protected paymentDetails([SessionDetails, ...earlierPayments]: readonly PaidPart[]): void {
    void this.navigation.openModal('PaymentDetailsModal', { SessionDetails, earlierPayments });
  }
}
