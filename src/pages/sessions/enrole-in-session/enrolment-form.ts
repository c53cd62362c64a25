/*
 * Joins the session from the list with its live database record, and derives what the form shows
 * from the two through computed signals. Choosing a person sets the fee and the monthly selection,
 * and enrol, payNow and askCoach read the same signals when they run. Enrolling asks for
 * confirmation and then leaves the booking to SessionEnrolment. Paying first checks the place
 * there and then opens the payment page, or turns into enrolling if the place has been paid for. A
 * person counts as chosen only while they have no place, so a live change can undo the choice.
 */
import { Component, computed, inject, input, linkedSignal, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FamilyParticipants } from '../../../club/enrolment/joining/family-participants.ts';
import {
  atCurrentPrice,
  emptyMonthlySelection,
  selectionForPerson,
} from '../../../club/enrolment/joining/monthly-selection.ts';
import { missingChoice, NOBODY_CHOSEN } from '../../../club/enrolment/joining/new-place.ts';
import { payNowRows } from '../../../club/enrolment/joining/pay-now.ts';
import {
  CANNOT_ENROL,
  SessionEnrolment,
} from '../../../club/enrolment/joining/session-enrolment.ts';
import type { SessionParticipant } from '../../../club/enrolment/joining/session-participant.ts';
import { injectClubContacts } from '../../../club/mail/club-contacts.ts';
import { questionToCoach } from '../../../club/mail/question-to-coach.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { ALREADY_ENROLLED } from '../../../club/place/place-check.ts';
import { hasEarlierPayment, isEnrolled } from '../../../club/place/place-snapshot.ts';
import { closedReason } from '../../../club/session/capacity.ts';
import { parsedSession } from '../../../club/session/catalogue.ts';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import { lowestMonthlyFee, sessionFee } from '../../../club/session/session-fee.ts';
import { paymentKind, type Session, sessionPath } from '../../../club/session/session-record.ts';
import type { ActivityCoach } from '../../../club/venue/activity-record.ts';
import type { Venue } from '../../../club/venue/venue.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { AskCoach } from '../../../widgets/ask-coach/ask-coach.ts';
import { FamilyPicker } from '../../../widgets/family-picker/family-picker.ts';
import { SessionCard } from '../../../widgets/session-card/session-card.ts';
import { MonthAndDaysPicker } from './month-and-days-picker.ts';

/**
 * Lets the member choose a person and, for a monthly session, a month and days. Then it books the
 * place or starts the payment.
 */
@Component({
  selector: 'club-enrolment-form',
  imports: [Amount, AskCoach, FamilyPicker, MonthAndDaysPicker, SessionCard],
  providers: [SessionEnrolment],
  templateUrl: './enrolment-form.html',
  styleUrl: './enrolment-form.css',
})
export class EnrolmentForm {
  /** The session as it was in the list. */
  readonly initialSession = input.required<ListedSession>();
  readonly coach = input<ActivityCoach>();
  readonly venue = input<Venue>();

  /**
   * Provided by this component, so each form has an instance of its own, which ends with the form.
   */
  private readonly enrolment = inject(SessionEnrolment);
  private readonly firebase = inject(FirebaseService);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly today = injectToday();

  private readonly monthAndDays = viewChild(MonthAndDaysPicker);

  /**
   * Takes the input signal itself and not its value, because a required input cannot be read yet
   * while the fields are being set up.
   */
  private readonly contacts = injectClubContacts(this.initialSession);
  /**
   * Undefined until the family has loaded. The signals below pass that on: no people, no chosen
   * person and no question to the coach.
   */
  private readonly family = toSignal(inject(FamilyParticipants).live().pipe(retryOnRevisit()));

  /**
   * The path comes from the input, so another session moves the read to another record. The listed
   * session calls its key Key, while sessionPath takes it as sessionKey.
   */
  private readonly record = liveRead(() => {
    const session = this.initialSession();
    return this.firebase.live<Session>(sessionPath({ ...session, sessionKey: session.Key }));
  });
  /**
   * The current record, because others can take places while the page is open. Null if the session
   * has been deleted.
   */
  private readonly current = computed((): Session | null => {
    // Compares with undefined alone, which means not loaded yet. A fallback with ?? would also
    // replace the null of a deleted session with the old copy from the list.
    const record = this.record();
    return record === undefined ? this.initialSession() : record;
  });
  /** With the current prices and dates. */
  protected readonly session = computed(() =>
    parsedSession({ ...this.initialSession(), ...this.record() }),
  );

  /**
   * People who are enrolled stay in the list with a reason, instead of being left out. The reason
   * follows the live record, so it can appear while the form is open.
   */
  protected readonly people = computed(() =>
    this.family()?.map((person) => ({
      key: person.Key,
      name: fullName(person),
      unavailableReason: this.hasPlace(person) ? ALREADY_ENROLLED : undefined,
    })),
  );
  /** False if everyone is enrolled already, or nobody in the family can enrol. */
  protected readonly canChoose = computed(
    () => this.people()?.some(({ unavailableReason }) => !unavailableReason) === true,
  );
  /**
   * Holds the key and not the person, so that the person is looked up again whenever the family or
   * the places change.
   */
  private readonly memberKey = signal('');
  /** Undefined again if the chosen person gets a place while the page is open. */
  protected readonly person = computed(() =>
    this.family()?.find((person) => person.Key === this.memberKey() && !this.hasPlace(person)),
  );
  /**
   * Can be written, but starts empty again when initialSession changes. It does not depend on the
   * live record, so an update by someone else does not wipe the month and days chosen here.
   */
  protected readonly selection = linkedSignal(() => emptyMonthlySelection(this.initialSession()));
  /**
   * Passes the stored selection through atCurrentPrice with the live session and the person. The
   * selection itself is not written, so the member's choice stays as it is when the record
   * changes.
   */
  protected readonly monthly = computed(() =>
    atCurrentPrice(this.session(), this.person(), this.selection()),
  );

  protected readonly isMonthly = computed(() => paymentKind(this.session()) === 'monthly');
  /**
   * A monthly session can be paid later whatever its record says. For other sessions a missing
   * IsAllowPayLater counts as true, and false takes the option away.
   */
  protected readonly canPayLater = computed(
    () => this.isMonthly() || (this.session().IsAllowPayLater ?? true),
  );
  /**
   * Uses current and not session, because the merged session still has the values from the list
   * after a deletion and could not show that the record has gone.
   */
  protected readonly closedReason = computed(() => closedReason(this.current(), this.today()));
  /**
   * A monthly fee comes with the selection. Any other fee depends on the person, and is undefined
   * until one is chosen.
   */
  protected readonly fee = computed(() => {
    const person = this.person();
    if (this.isMonthly()) return this.monthly().fee;
    return person && sessionFee(this.session(), person);
  });
  /** The lowest monthly fee for the person. It shows until the days have been chosen. */
  protected readonly lowestFee = computed(() => {
    const person = this.person();
    return person && this.isMonthly() ? lowestMonthlyFee(this.session(), person) : undefined;
  });

  /** Needs the member's record, which loads later, and the coach's email address. */
  protected readonly canAsk = computed(() => !!this.family()?.length && !!this.coach()?.EmailID);

  /**
   * The key has to be stored first, because person is computed from it and must already give the
   * new person on the next line. The previous month and days are handed to selectionForPerson as
   * its starting point. Choosing someone who has a place leaves the selection as it was.
   */
  protected memberChanged(key: string): void {
    this.memberKey.set(key);
    const person = this.person();
    if (!person || !this.isMonthly()) return;
    this.selection.update((previous) =>
      selectionForPerson(this.session(), person, previous, today()),
    );
  }

  protected readonly enrol = oneAtATime(async () => {
    // Read once, before the dialog opens, so that a live update while the member decides does not
    // change what is then sent to be booked.
    const [session, person, monthly] = [this.session(), this.person(), this.monthly()];
    const missing = missingChoice(session, person, monthly);
    if (!person || missing) {
      // The picker is undefined while the template does not show it. The message appears either
      // way.
      this.monthAndDays()?.focus();
      return this.showError(missing ?? NOBODY_CHOSEN);
    }

    const isSure = await this.overlays.confirm('Enrol Member', 'Are you sure you want to enrol?');
    if (!isSure) return;
    const contacts = { ...this.contacts(), coach: this.coach(), venue: this.venue() };
    await this.enrolment.enrol({ session, person, monthly }, contacts);
  });

  protected readonly payNow = oneAtATime(async () => {
    const [session, person, monthly] = [this.session(), this.person(), this.monthly()];
    if (!person) return this.showError(NOBODY_CHOSEN);
    // Without rows there is nothing to give to the payment page, so this ends before the place is
    // checked.
    const rows = payNowRows(session, person);
    if (!rows) return this.showError(CANNOT_ENROL);
    // The payment page opens only after a result from this check. Without one the method stops and
    // shows no message of its own.
    const earlierPlace = await this.enrolment.checkAvailable({ session, person, monthly });
    if (!earlierPlace) return;
    // The person has already paid for this place, so they only have to enrol.
    if (hasEarlierPayment(earlierPlace)) return this.enrol();
    await this.navigation.push('payment', {
      SelectedSession: { ...session },
      sessionDetails: [rows.payment],
      SessionDetailsForMailPurpose: [rows.mail],
      IsPayNow: true,
    });
  });

  /**
   * Asks in the name of the first person in the family and not of the one chosen in the form, so a
   * question does not need a choice.
   */
  protected askCoach(): void {
    const [member, coach, venue] = [this.family()?.[0], this.coach(), this.venue()];
    if (!member || !coach) return;
    // For a monthly session the question carries the fee of the current selection, in place of the
    // fee on the record.
    const session = {
      ...this.session(),
      SessionFee: this.isMonthly() ? this.fee() : this.session().SessionFee,
    };
    void this.navigation.push('SessionQuery', {
      SessionDetailsObj: questionToCoach(session, { ...this.contacts(), member, coach, venue }),
    });
  }

  /**
   * After a deletion, or without any places, isEnrolled receives undefined.
   */
  private hasPlace({ Key }: SessionParticipant): boolean {
    return isEnrolled(this.current()?.Member?.[Key]);
  }

  private showError(text: string): void {
    this.overlays.toast(text, { kind: 'error', duration: 2500 });
  }
}
