/*
 * Turns a member's choice of session and person into a saved booking. `book` builds the records,
 * `save` checks fresh data before it writes them, and the messages and the payment page follow
 * after a successful save. The order matters: the session that the page passes in may be out of
 * date, so the decision to book rests on what `save` reads from the database.
 */
import { inject, Injectable } from '@angular/core';
import { today } from '../../services/calendar/calendar-day.ts';
import { FreshRecords } from '../../services/cloud/fresh-records.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import type { Contacts } from '../mail/club-contacts.ts';
import { EnrolmentMails } from '../mail/enrolment-mail.ts';
import type { FamilyMember } from '../member/family.ts';
import { fullName } from '../member/full-name.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { MemberNotifier } from '../notification/member-notifier.ts';
import { allowedNotification } from '../notification/notification-setup.ts';
import { isPaidOrPending } from '../payment/amounts/payment-fields.ts';
import { PlaceCheck } from '../place/place-check.ts';
import { mergesForCopies } from '../place/place-copies.ts';
import type { Venue } from '../venue/venue.ts';
import { newPlacePaths, newSchoolPlace, type NewSchoolPlace } from './new-school-place.ts';
import { schoolClosedReason } from './offered-sessions.ts';
import type { OfferedSchoolSession } from './school-session-record.ts';
import { Schools } from './school.ts';

/**
 * Shown if a record is incomplete, if the place is already paid, or if the booking can't be saved.
 */
const CANNOT_BOOK = 'Unable to book a place. Please contact support.';
const shortInfo = { kind: 'info', duration: 2500 } as const;

/** Who is notified of a booking. This is incomplete until everything has loaded. */
export interface SchoolBookingContacts extends Contacts {
  /**
   * Its `Coach` map supplies the coach for the enrolment email. Without the venue, the place is
   * still booked, but that email isn't sent.
   */
  readonly venue?: Venue;
}

/** Books a place in a school session for a family member, then opens the payment page. */
@Injectable()
export class SchoolBooking {
  private readonly mails = inject(EnrolmentMails);
  private readonly member = inject(SignedInMember);
  private readonly navigation = inject(Navigation);
  private readonly memberNotifier = inject(MemberNotifier);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly places = inject(PlaceCheck);
  private readonly records = inject(FreshRecords);
  private readonly schools = inject(Schools);

  /** If this fails, the member sees why, and nothing is saved. */
  async book(
    session: OfferedSchoolSession,
    person: FamilyMember,
    contacts: SchoolBookingContacts,
  ): Promise<void> {
    const bookedBy = this.member.person();
    // `booked` is falsy if nobody is signed in or if no place can be built from the records. Both
    // cases end with the same message, before anything is read or written.
    const booked = bookedBy && newSchoolPlace(session, person, bookedBy, Date.now());
    if (!booked) return this.overlays.toast(CANNOT_BOOK, shortInfo);
    const isBooked = await this.overlays.withLoader('Please wait', () => this.save(booked));
    // `save` returns false for a closed session, a paid place, or a failed read or write. The
    // success message, the notifications and the payment page must not follow then.
    if (!isBooked) return;

    this.overlays.toast('Member Added successfully', { duration: 200 });
    // This isn't awaited, and missing contacts just make it send less. The payment page opens
    // either way, as the place is already saved.
    this.notify(session, booked, contacts);
    // `booked.place` has the person's details and `booked.member` the session's. The latter holds
    // the session's key as `Key`, which `schoolPlaceToPay` accepts in place of `$key`.
    await this.navigation.push('SchoolSessionPaymentDetail', {
      MemberObject: booked.place,
      SchoolSession: booked.member,
    });
  }

  /**
   * Returns true if the place was saved. The checks use records read just before the write, not
   * the session that the page showed.
   */
  private async save(booked: NewSchoolPlace): Promise<boolean> {
    const { place, member } = booked;
    // The same paths serve the read and the write, so the check for a payment looks at the very
    // copies that the merges would change.
    const copies = newPlacePaths(booked);
    // Both reads run at the same time to shorten the wait. The session's path needs its key as
    // `$key`, but the member's copy stores it as `Key`.
    const [records, before] = await Promise.all([
      this.records.read([this.schools.session({ ...member, $key: member.Key })]),
      this.places.read(copies),
    ]);
    if (!records || !before) return false;
    // A session that the club has removed is read as null. It still goes through
    // `schoolClosedReason`, which takes null as well.
    const [session = null] = records;
    const closedReason = schoolClosedReason(session, today());
    if (closedReason) {
      this.overlays.toast(closedReason, shortInfo);
      return false;
    }
    // Another phone may have paid since the page was opened. A new booking would make the place due
    // again.
    const isPaid = [before.session, before.member].some(
      (copy) => copy?.IsActive === true && isPaidOrPending(copy),
    );
    // One active copy that is paid or pending is enough to stop the booking, even if the other is
    // missing. The coach's copy isn't consulted because it stays active after a withdrawal, so it
    // can't tell whether the place is still held.
    if (isPaid) {
      this.overlays.toast(CANNOT_BOOK, shortInfo);
      return false;
    }
    // The session and the coach get the same record with the person's details. The member's own
    // copy describes the session instead.
    const merges = mergesForCopies(copies, { session: place, coach: place, member });
    return this.writer.saveIfOnline(merges, CANNOT_BOOK, shortInfo);
  }

  /**
   * Sends two independent messages: a notification to the signed-in member and the enrolment
   * email. Either can be left out without affecting the other.
   */
  private notify(
    session: OfferedSchoolSession,
    { place }: NewSchoolPlace,
    { notificationSetups, venue, ...contacts }: SchoolBookingContacts,
  ): void {
    const member = this.member.person();
    const allowed = allowedNotification(notificationSetups, 'SchoolSessionEnrollment');
    // The notification goes to whoever is signed in, also when the place is for a child.
    if (member && allowed) {
      this.memberNotifier.notify(member, {
        id: 106,
        purpose: allowed.Type,
        text: allowed.NotificationText,
      });
    }
    const coach = venue?.Coach?.[session.CoachKey];
    // This return skips just the email. It must stay below the notification, which needs neither
    // the venue nor the coach.
    if (!contacts.parentClub || !coach) return;
    this.mails.send(
      {
        ...contacts,
        session: { ...session, Key: session.$key },
        memberName: fullName(place),
        phoneNumber: place.PhoneNumber,
        coach,
        // The email names the school, but the club's log names the venue.
        venue: { ...venue, ClubName: session.SchoolName },
      },
      {
        // The email's subject includes the coach's name, while the log entry has a fixed subject.
        subject: (coachName) => `School Session Enrolment: ${coachName}`,
        log: {
          Subject: 'School Session Enrolment',
          Type: 'School Session Enrolment',
          ClubName: venue.ClubName,
        },
        logsOnlyIfComplete: true,
      },
    );
  }
}
