/*
 * Follows a choice of person and dates up to a booking, a payment or a request for a place. The
 * signals build on each other: the person decides the offered dates and the payer, the ticked keys
 * become priced dates, and those give the total. Both ways of booking first go through
 * checkedChoice, which reads the session again and compares the total with the one the member saw.
 * Setting the fresh session updates all the signals that depend on it.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { CANNOT_ENROL } from '../../../club/enrolment/joining/session-enrolment.ts';
import {
  type DateChoice,
  missingChoice,
  noLongerBookableReason,
  totalOf,
  unpaidDates,
} from '../../../club/enrolment/weekly/date-choice.ts';
import { datesToPay } from '../../../club/enrolment/weekly/dates-to-pay.ts';
import { WeeklyEnrolment } from '../../../club/enrolment/weekly/weekly-enrolment.ts';
import { participants, payerOf } from '../../../club/enrolment/weekly/weekly-participant.ts';
import { WeeklyPayment } from '../../../club/enrolment/weekly/weekly-payment.ts';
import { injectClubContacts } from '../../../club/mail/club-contacts.ts';
import { Family } from '../../../club/member/family.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { PlatformRecordedPayment } from '../../../club/payment/platform-recorded-payment.ts';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import { isBookingOpen } from '../../../club/session/weekly/booking-window.ts';
import { isFreeSession, pricedDates } from '../../../club/session/weekly/date-prices.ts';
import { needsApproval, offeredDates } from '../../../club/session/weekly/session-dates.ts';
import type { ActivityCoach } from '../../../club/venue/activity-record.ts';
import type { Venue } from '../../../club/venue/venue.ts';
import { injectNow, injectToday } from '../../../services/calendar/current-time.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ClippedText } from '../../../widgets/clipped-text/clipped-text.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { Select } from '../../../widgets/select/select.ts';
import { SessionCard } from '../../../widgets/session-card/session-card.ts';
import { DateList } from './date-list.ts';

/**
 * Shown if the session read just before booking leads to another total than the one on the page.
 */
const NEW_PRICE = 'The price has changed. Please check the new total.';

/**
 * Lets the member choose a person and dates. Then it books the dates, starts the payment, or asks
 * the club for a place.
 */
@Component({
  selector: 'club-date-booking',
  imports: [Amount, ClippedText, DateList, ListStatus, Select, SessionCard],
  providers: [PaymentParties, PlatformRecordedPayment, WeeklyEnrolment, WeeklyPayment],
  templateUrl: './date-booking.html',
  styleUrl: './date-booking.css',
})
export class DateBooking {
  /** The session as it was in the list. */
  readonly initialSession = input.required<ListedSession>();
  readonly coach = input<ActivityCoach>();
  readonly venue = input<Venue>();

  private readonly enrolment = inject(WeeklyEnrolment);
  private readonly members = inject(Family);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly member = inject(SignedInMember).person();
  private readonly now = injectNow();
  private readonly today = injectToday();

  /**
   * Takes the input itself, not its value, because a required input can't be read yet while the
   * fields are being set up.
   */
  private readonly contacts = injectClubContacts(this.initialSession);

  /** Replaced by the current record before anything is booked. */
  protected readonly session = linkedSignal(() => this.initialSession());
  protected readonly family = liveRead(() => this.member && this.members.members(this.member));
  /**
   * The call inside goes to the imported function, not to this signal of the same name. Until the
   * family has been read, it works with an empty list.
   */
  private readonly participants = computed(() =>
    this.member ? participants(this.family() ?? [], this.member) : [],
  );
  protected readonly people = computed(() =>
    this.participants().map((person) => ({ value: person.Key, label: fullName(person) })),
  );
  /**
   * Empty until a person is chosen. No person is found then, and the dates are worked out without
   * one.
   */
  protected readonly memberKey = signal('');
  protected readonly person = computed(() =>
    this.participants().find(({ Key }) => Key === this.memberKey()),
  );
  /** Until a person is chosen, the signed-in member's prices show. */
  protected readonly payer = computed(() => {
    const person = this.person() ?? this.participants()[0];
    // Without any participants, only the kind of the signed-in member decides which prices apply.
    return person ? payerOf(person) : { IsEnable: this.member?.kind === 'member' };
  });

  /**
   * Depends on the current time as well as the person, so the offer can change while the page is
   * open.
   */
  protected readonly dates = computed(() =>
    offeredDates(this.session(), this.memberKey(), this.now()),
  );
  /** In the order of the taps. Cleared when another person is chosen. */
  protected readonly ticked = linkedSignal({
    source: this.memberKey,
    // The key isn't used. Its change alone starts the list afresh, so one person's dates are never
    // booked for another.
    computation: (): readonly string[] => [],
  });
  private readonly chosen = computed(() => {
    // A ticked key can lose its date when the session or time changes. Of the ticks a, b and c, if
    // b has become unavailable and c is no longer offered, only a is priced. The order of the taps
    // is kept.
    const dates = this.ticked().map((key) => this.dates().find(({ Key }) => Key === key));
    const bookable = dates.flatMap((date) => (date && !date.unavailableReason ? date : []));
    return pricedDates(this.session(), bookable, this.payer());
  });
  protected readonly total = computed(() => {
    const [session, person, dates] = [this.session(), this.person(), this.chosen()];
    // Before a person is chosen, every chosen date counts. After that, only the dates that are
    // still unpaid for this person do.
    return totalOf(person ? unpaidDates({ session, person, dates }) : dates);
  });

  protected readonly isOpen = computed(() => isBookingOpen(this.session(), this.today()));
  protected readonly isApproved = computed(
    () => !this.person() || !needsApproval(this.session(), this.memberKey()),
  );
  /**
   * A free session has nothing to pay later, even if its record allows it.
   */
  protected readonly canPayLater = computed(
    () => this.session().IsAllowPaylater === true && !isFreeSession(this.session()),
  );
  /** Why the member has to ask the club for a place. Empty if they don't. */
  protected readonly reasonsToAsk = computed(() => {
    const { Member, approvetext } = this.session();
    // A person without a record in the session counts as new, and so does one who is no longer
    // active.
    const isNew = Member?.[this.memberKey()]?.IsActive !== true;
    // A missing approval text still adds an empty entry, so the list isn't empty and the member is
    // known to need a place. If the booking isn't open either, there are two entries.
    return [
      ...(!this.isApproved() && isNew ? [approvetext ?? ''] : []),
      ...(this.isOpen() ? [] : ['Bookings are not open yet']),
    ];
  });

  /**
   * Running one at a time keeps a second tap from booking the same dates again. The choice is
   * booked as it is, without a payment.
   */
  protected readonly payLater = oneAtATime(async () => {
    const choice = await this.checkedChoice();
    if (choice) await this.enrolment.book(choice, this.enrolmentContacts());
  });

  protected readonly payNow = oneAtATime(async () => {
    const checked = await this.checkedChoice();
    // If all the chosen dates are already paid, there is nothing to charge, so they are booked
    // directly.
    if (checked && !unpaidDates(checked).length)
      return this.enrolment.book(checked, this.enrolmentContacts());
    // From here on, the choice returned by bookPaid is used instead of the checked one. If there
    // is none, the payment doesn't start.
    const choice = checked && (await this.enrolment.bookPaid(checked));
    if (!choice || !this.member) return;
    // A total of nothing skips the payment page. The total is a decimal object, so it's compared
    // with eq and not with ===.
    if (totalOf(choice.dates).eq(0)) return this.enrolment.bookFree(choice, this.member);
    await this.navigation.push('payment', {
      ...datesToPay(choice, this.member, Date.now()),
      AllSession: [],
      chooseSession: choice.session,
      sessionType: 'weekly',
    });
  });

  /**
   * Needs only a person. Dates aren't checked, because the request is for a place in the session.
   */
  protected readonly askForPlace = oneAtATime(async () => {
    const person = this.person();
    if (!person) return this.showError('Select member for session');
    await this.enrolment.askForPlace(this.session(), person, this.enrolmentContacts());
  });

  /** Undefined if the choice can't be booked. In that case, the member has seen why. */
  private async checkedChoice(): Promise<DateChoice | undefined> {
    // Both are taken before the session is read again. These dates hold the prices the member saw,
    // which the last step needs for its comparison.
    const [person, dates] = [this.person(), this.chosen()];
    const missing = missingChoice(this.session(), person, dates);
    if (!person || missing) return this.showError(missing ?? CANNOT_ENROL);
    // A date without an amount must not reach the booking, where it couldn't be charged correctly.
    if (dates.some(({ AmountDue }) => AmountDue === undefined)) return this.showError(CANNOT_ENROL);

    const session = await this.enrolment.refresh(this.session());
    if (!session) return undefined;
    // From here, chosen is worked out with the new record, and the comparison below relies on
    // that. If two dates at 10 now cost 12 each, 24 is compared with 20 and the booking stops. The
    // next tap compares 24 with 24 and goes on, unless the price changes again.
    this.session.set(session);
    const choice = { session, person, dates };
    // Checked before the total, so a date that can't be booked any more gives its own reason and
    // not the message about the price.
    const reason = noLongerBookableReason(choice, this.now());
    if (reason) return this.showError(reason);
    // The page shows the new total.
    return totalOf(this.chosen()).eq(totalOf(dates)) ? choice : this.showError(NEW_PRICE);
  }

  /**
   * Read at the moment of booking, so the contacts, coach and venue are the latest ones.
   */
  private enrolmentContacts() {
    return { ...this.contacts(), coach: this.coach(), venue: this.venue() };
  }

  /**
   * Returns undefined so that a caller can show the error and leave in one statement.
   */
  private showError(text: string): undefined {
    this.overlays.toast(text, { kind: 'error' });
  }
}
