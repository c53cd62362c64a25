/*
 * Joins a camp, a person and ticked session keys into one `choice`, from which both the total and
 * the enrolment follow. Live reads of the camp and the family feed computed signals, so a change
 * in the database reaches the rows and the price without any event handling. The form's own
 * writable state is `memberKey` and `ticked`, and the second starts afresh with each change of the
 * first: the person comes first, then the sessions. `enrol` checks the choice before it hands it
 * to `CampEnrolment`.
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
import { choicePrice, missingChoice } from '../../../club/holiday-camp/booking/camp-choice.ts';
import { CampEnrolment } from '../../../club/holiday-camp/booking/camp-enrolment.ts';
import {
  campParticipants,
  paysAsMember,
} from '../../../club/holiday-camp/booking/camp-participant.ts';
import { FreshCamps } from '../../../club/holiday-camp/booking/fresh-camps.ts';
import {
  campSessions,
  hasNotEnded,
  includesSession,
  placesLeft,
} from '../../../club/holiday-camp/camp-sessions.ts';
import type { ListedCamp } from '../../../club/holiday-camp/listed-camp.ts';
import { Family } from '../../../club/member/family.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { injectNow } from '../../../services/calendar/current-time.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { Select } from '../../../widgets/select/select.ts';
import { CampCard } from './camp-card.ts';
import { CampSessionList } from './camp-session-list.ts';

/** A form to choose a person and sessions. Enrolling puts them in the basket. */
@Component({
  selector: 'club-camp-booking',
  imports: [Amount, CampCard, CampSessionList, ListStatus, Select],
  providers: [CampEnrolment],
  templateUrl: './camp-booking.html',
  styles: ':host { display: contents; }',
})
export class CampBooking implements OnInit {
  /** The camp as the list showed it. */
  readonly initialCamp = input.required<ListedCamp>();
  /**
   * Just passed on to the enrolment; the form shows and prices only the one camp.
   */
  readonly allCamps = input.required<readonly ListedCamp[]>();

  private readonly enrolment = inject(CampEnrolment);
  private readonly overlays = inject(Overlays);
  /**
   * Read once, when the component is created. Without a member there is no family to read and
   * nobody to choose.
   */
  private readonly member = inject(SignedInMember).person();
  private readonly now = injectNow();

  private readonly camps = inject(FreshCamps);
  protected readonly freshCamp = liveRead(() => this.camps.live(this.initialCamp()));
  /**
   * The list's copy stands in while the live read has no value. `sessions` stays empty during
   * loading, so old places and prices can't be booked from that copy.
   */
  protected readonly camp = computed(() => this.freshCamp() ?? this.initialCamp());

  private readonly members = inject(Family);
  protected readonly family = liveRead(() => this.member && this.members.members(this.member));
  private readonly people = computed(() =>
    this.member ? campParticipants(this.family() ?? [], this.member) : [],
  );
  protected readonly options = computed(() =>
    this.people().map((person) => ({ value: person.Key, label: fullName(person) })),
  );
  protected readonly memberKey = signal('');
  protected readonly person = computed(() =>
    this.people().find(({ Key }) => Key === this.memberKey()),
  );
  /** Until someone is chosen, the signed-in member's prices show. */
  protected readonly asMember = computed(() => {
    const person = this.person() ?? this.people()[0];
    // With nobody to choose, the kind of the signed-in member decides. Without such a member the
    // result is false.
    return person ? paysAsMember(person) : this.member?.kind === 'member';
  });
  private readonly bookedPlace = computed(() => this.camp().Member?.[this.memberKey()]);

  /** Empty until the latest prices and places have loaded. */
  protected readonly sessions = computed(() =>
    this.freshCamp.state() === 'loading'
      ? []
      : campSessions(this.camp())
          .filter((session) => hasNotEnded(session, this.now()))
          .map((session) => ({
            ...session,
            isBooked: includesSession(this.bookedPlace(), session.Key),
          })),
  );
  /** Session keys in the order of the taps. Choosing another person clears them. */
  protected readonly ticked = linkedSignal({
    source: this.memberKey,
    // Ignores the key, because its change alone does the reset. Choosing the same person again
    // keeps the ticks.
    computation: (): readonly string[] => [],
  });
  /**
   * The filter runs again whenever the camp or the clock changes, while `ticked` keeps the dropped
   * keys. An undefined `placesLeft` counts as 1, so it doesn't drop a session. With morning and
   * sunset ticked and 0 places left for morning, only sunset remains.
   */
  private readonly choice = computed(() => ({
    camp: this.camp(),
    person: this.person(),
    // A ticked session may have ended or filled up since, or been booked on another phone.
    sessionKeys: this.ticked().filter(
      (key) =>
        this.sessions().some(({ Key, isBooked }) => Key === key && !isBooked) &&
        (placesLeft(this.camp(), key) ?? 1) > 0,
    ),
  }));
  protected readonly total = computed(() => {
    const { person, ...choice } = this.choice();
    return person ? choicePrice({ ...choice, person }) : '0.00';
  });

  /**
   * Required inputs can't be read in the constructor, but they can here. The hint goes by the
   * list's copy and doesn't wait for the live read.
   */
  ngOnInit(): void {
    if (!this.initialCamp().Session) return;
    this.overlays.toast('Select sessions from session block', { duration: 4000 });
  }

  protected readonly enrol = oneAtATime(async () => {
    const { person, ...choice } = this.choice();
    const missing = missingChoice({ ...choice, person }, this.bookedPlace());
    // `missingChoice` has to return a text when there is no person, as the `!` below relies on it.
    // Testing `person` as well narrows its type for the enrolment.
    if (!person || missing) {
      return this.overlays.toast(missing!, { kind: 'error', duration: 2500 });
    }
    await this.enrolment.enrol(
      { ...choice, person },
      { place: this.bookedPlace(), AllCamps: this.allCamps() },
    );
  });
}
