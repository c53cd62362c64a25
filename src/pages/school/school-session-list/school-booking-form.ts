/*
 * Lets a signed-in member book a place in one offered school session for someone in the family.
 * Live reads supply the family, the venue and the club's contacts, and computed signals turn these
 * and the session into the picker's entries and the texts. Booking runs from the chosen key
 * through a check, a question and a second check to the booking service, and the same contacts
 * serve the question to the coach. The session itself is an input and isn't read again here.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { of } from 'rxjs';
import { injectClubContacts } from '../../../club/mail/club-contacts.ts';
import { Family, type FamilyMember } from '../../../club/member/family.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { commentsText } from '../../../club/place/booked-place.ts';
import { ALREADY_ENROLLED } from '../../../club/place/place-check.ts';
import { bookingRefusedReason } from '../../../club/school/booking-refused-reason.ts';
import { placesText, SCHOOL_SESSION_FULL } from '../../../club/school/offered-sessions.ts';
import { SchoolBooking, type SchoolBookingContacts } from '../../../club/school/school-booking.ts';
import { schoolQuestion } from '../../../club/school/school-question.ts';
import type { OfferedSchoolSession } from '../../../club/school/school-session-record.ts';
import { type Venue, venuesPath } from '../../../club/venue/venue.ts';
import { dateRangeText } from '../../../services/calendar/date-text.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { asText } from '../../../services/cloud/parse-record.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { AskCoach } from '../../../widgets/ask-coach/ask-coach.ts';
import { FamilyPicker } from '../../../widgets/family-picker/family-picker.ts';

@Component({
  selector: 'club-school-booking-form',
  imports: [Amount, AskCoach, FamilyPicker],
  providers: [SchoolBooking],
  templateUrl: './school-booking-form.html',
  styleUrl: './school-booking-form.css',
})
export class SchoolBookingForm {
  /** The session as it was when the member opened the school. */
  readonly session = input.required<OfferedSchoolSession>();

  private readonly booking = inject(SchoolBooking);
  private readonly familyRecords = inject(Family);
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  private readonly contacts = injectClubContacts(this.session);
  /**
   * The path depends on the session, so it is worked out inside the function, once the required
   * input can be read.
   */
  private readonly venue = liveRead(() => {
    const { ParentClubKey, ClubKey } = this.session();
    return this.firebase.live<Venue>(`${venuesPath(ParentClubKey)}/${ClubKey}`);
  });
  /** Empty for holiday-camp members, because they have no record that can contain the place. */
  private readonly family = liveRead(() =>
    this.member?.kind === 'holiday-camp member'
      ? of([])
      : this.member && this.familyRecords.members(this.member),
  );

  /**
   * Undefined while the family is loading, which differs from an empty list. People who already
   * have an active place stay listed, with the reason why they can't be chosen.
   */
  protected readonly people = computed(() =>
    this.family()?.map((person) => ({
      key: person.key,
      name: fullName(person.record),
      unavailableReason: this.hasPlace(person.key) ? ALREADY_ENROLLED : undefined,
    })),
  );
  /**
   * Undefined while loading, and false when the family is empty or everyone in it already has a
   * place.
   */
  protected readonly canChoose = computed(() =>
    this.people()?.some(({ unavailableReason }) => !unavailableReason),
  );
  /**
   * Holds the key of the chosen person. It starts empty, before anyone is chosen.
   */
  protected readonly memberKey = signal('');
  protected readonly placesLeft = computed(() => placesText(this.session()));
  protected readonly full = SCHOOL_SESSION_FULL;
  /**
   * Also true for a negative count, so an overbooked session counts as full.
   */
  protected readonly isFull = computed(() => this.session().placesForBooking <= 0);
  /**
   * Turns 'Mon,Wed' into "Mon Wed". Missing days give an empty text.
   */
  protected readonly days = computed(() => asText(this.session().Days).replaceAll(',', ' '));
  protected readonly dates = computed(() =>
    dateRangeText(this.session().StartDate, this.session().EndDate, ' to '),
  );
  protected readonly comments = computed(() => commentsText(this.session().Comments));
  /**
   * Takes the first entry of the family list as the member who asks. While the list is loading or
   * empty, the question has no member record.
   */
  protected readonly question = computed(() =>
    schoolQuestion(this.session(), {
      ...this.bookingContacts(),
      member: this.family()?.[0]?.record,
    }),
  );

  protected readonly bookAPlace = oneAtATime(async () => {
    // Checked before the question, so that nobody is asked to confirm a booking that would be
    // refused. The member has already been told the reason by then.
    if (!this.candidate()) return;
    const isSure = await this.overlays.confirm(
      'Book A Place',
      'Are you sure you want to book a place for the session?',
    );
    // The family's records may have changed while the question was open.
    const person = isSure ? this.candidate() : undefined;
    // Books with the person found by the second check, not the first, so a record that changed in
    // the meantime is used in its newer form. Declining the question leaves nobody to book, and no
    // second check or message follows.
    if (person) await this.booking.book(this.session(), person, this.bookingContacts());
  });

  protected askCoach(): void {
    // The question is built from signals, so it carries the contacts known at the moment of the
    // tap.
    void this.navigation.push('SessionQuery', { SessionDetailsObj: this.question() });
  }

  /**
   * Returns the chosen person. If they can't get a place, it tells the member why and returns
   * undefined.
   */
  private candidate(): FamilyMember | undefined {
    // While the family is still loading, the check runs against an empty list.
    const family = this.family() ?? [];
    const reason = bookingRefusedReason(this.session(), family, this.memberKey());
    // The key is looked up in the same list that was just checked, so the check and the result
    // can't disagree.
    if (!reason) return family.find(({ key }) => key === this.memberKey());
    this.overlays.toast(reason, { kind: 'info', duration: 2500 });
    return undefined;
  }

  private bookingContacts(): SchoolBookingContacts {
    // Adds the venue to the club's contacts and turns a null venue into undefined, so the field is
    // either a record or absent. As it reads signals, the computed question that calls it updates
    // when the contacts or the venue arrive.
    return { ...this.contacts(), venue: this.venue() ?? undefined };
  }

  /** Places without `IsActive` count as active. */
  private hasPlace(memberKey: string): boolean {
    const places = this.session().Member ?? [];
    // The default applies to undefined alone: a stored false or null makes the place inactive, and
    // that person can be booked again. With several entries for one person, a single active one is
    // enough.
    return places.some(({ Key, IsActive = true }) => Key === memberKey && IsActive === true);
  }
}
