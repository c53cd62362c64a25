import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { switchMap } from 'rxjs';
import { FamilyEnrollees } from '../../../club/enrolment/joining/family-enrollees.ts';
import { forPerson, nothingSelected } from '../../../club/enrolment/joining/monthly-selection.ts';
import { missingChoice, NOBODY_CHOSEN } from '../../../club/enrolment/joining/new-place.ts';
import { payNowRows } from '../../../club/enrolment/joining/pay-now.ts';
import {
  CANNOT_ENROL,
  SessionEnrolment,
} from '../../../club/enrolment/joining/session-enrolment.ts';
import { ClubContacts, noContacts } from '../../../club/mail/club-contacts.ts';
import { questionToCoach } from '../../../club/mail/question-to-coach.ts';
import { fullName } from '../../../club/member/full-name.ts';
import type { ActivityCoach } from '../../../club/venue/activity-record.ts';
import { isFull, isHeld } from '../../../club/session/capacity.ts';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import { sessionFee } from '../../../club/session/session-fee.ts';
import { paymentKind } from '../../../club/session/session-record.ts';
import type { Venue } from '../../../club/venue/venue.ts';
import { keepLast } from '../../../services/cloud/keep-last.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { FamilyPicker } from '../../../widgets/family-picker/family-picker.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { MonthAndDays } from './month-and-days.ts';
import { SessionCard } from '../../../widgets/session-card/session-card.ts';

/** For whom, from when and on which days; then the place is taken, or its payment begins. */
@Component({
  selector: 'club-enrolment-form',
  imports: [Amount, FamilyPicker, Icon, MonthAndDays, SessionCard],
  providers: [SessionEnrolment],
  templateUrl: './enrolment-form.html',
  styleUrl: './enrolment-form.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EnrolmentForm {
  readonly session = input.required<ListedSession>();
  readonly coach = input<ActivityCoach>();
  readonly venue = input<Venue>();

  private readonly clubContacts = inject(ClubContacts);
  private readonly enrolment = inject(SessionEnrolment);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  private readonly contacts = toSignal(
    toObservable(this.session).pipe(switchMap((session) => this.clubContacts.of(session))),
    { initialValue: noContacts },
  );
  private readonly family = toSignal(inject(FamilyEnrollees).live().pipe(keepLast()));

  protected readonly people = computed(() =>
    this.family()?.map((person) => ({
      key: person.Key,
      name: fullName(person),
      hindrance: isHeld(this.session().Member?.[person.Key]) ? 'Already enrolled' : undefined,
    })),
  );
  protected readonly memberKey = signal('');
  protected readonly person = computed(() =>
    this.family()?.find(({ Key }) => Key === this.memberKey()),
  );
  protected readonly monthly = linkedSignal(() => nothingSelected(this.session()));

  protected readonly isMonthly = computed(() => paymentKind(this.session()) === 'monthly');
  protected readonly canPayLater = computed(
    () => this.isMonthly() || (this.session().IsAllowPayLater ?? true),
  );
  protected readonly isFull = computed(() => isFull(this.session()));
  protected readonly fee = computed(() => {
    const person = this.person();
    if (this.isMonthly()) return this.monthly().fee;
    return person && sessionFee(this.session(), person);
  });

  /** Known once the member's record has arrived; not every coach has an address. */
  protected readonly canAsk = computed(() => !!this.family()?.length && !!this.coach()?.EmailID);

  protected memberChanged(key: string): void {
    this.memberKey.set(key);
    const person = this.person();
    if (!person || !this.isMonthly()) return;
    this.monthly.update((earlier) => forPerson(this.session(), person, earlier, today()));
  }

  protected readonly enrol = oneAtATime(async () => {
    const [session, person, monthly] = [this.session(), this.person(), this.monthly()];
    const missing = missingChoice(session, person, monthly);
    if (!person || missing) return this.showError(missing ?? NOBODY_CHOSEN);

    const isSure = await this.overlays.confirm('Enrol Member', 'Are you sure you want to enrol?');
    if (!isSure) return;
    const news = { ...this.contacts(), coach: this.coach(), venue: this.venue() };
    await this.enrolment.enrol({ session, person, monthly }, news);
  });

  protected payNow(): void {
    const person = this.person();
    if (!person) return this.showError(NOBODY_CHOSEN);
    const rows = payNowRows(this.session(), person);
    if (!rows) return this.showError(CANNOT_ENROL);
    void this.navigation.push('payment', {
      SelectedSession: { ...this.session() },
      sessionDetails: [rows.payment],
      SessionDetailsForMailPurpose: [rows.mail],
      IsPayNow: true,
    });
  }

  protected askCoach(): void {
    const [member, coach, venue] = [this.family()?.[0], this.coach(), this.venue()];
    if (!member || !coach) return;
    const session = {
      ...this.session(),
      SessionFee: this.isMonthly() ? this.fee() : this.session().SessionFee,
    };
    void this.navigation.push('SessionQuery', {
      SessionDetailsObj: questionToCoach(session, { ...this.contacts(), member, coach, venue }),
    });
  }

  private showError(text: string): void {
    this.overlays.toast(text, { kind: 'error', duration: 2500 });
  }
}
