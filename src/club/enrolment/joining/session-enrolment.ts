/*
 * Books a place in a session and stores it in several copies that must agree. The order is fixed:
 * build the records, check that the session is still open, save, and only then notify, update the
 * group-sessions service and leave the page. A step that fails ends the enrolment before the later
 * ones run. The snapshot read by the check is used twice, for merging the new place with the old
 * one and for telling whether an earlier payment counts.
 */
import { inject, Injectable } from '@angular/core';
import { today } from '../../../services/calendar/calendar-day.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { Contacts } from '../../mail/club-contacts.ts';
import { EnrolmentMails } from '../../mail/enrolment-mail.ts';
import { fullName } from '../../member/full-name.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { MemberNotifier } from '../../notification/member-notifier.ts';
import { allowedNotification } from '../../notification/notification-setup.ts';
import { PlaceCheck } from '../../place/place-check.ts';
import { mergesForAllCopies, type PlaceCopyPaths } from '../../place/place-copies.ts';
import {
  hasEarlierPayment,
  placeBookingMerges,
  type PlaceSnapshot,
} from '../../place/place-snapshot.ts';
import { inactive } from '../../place/withdrawal.ts';
import { closedReason } from '../../session/capacity.ts';
import { paymentKind, type Session, sessionPath } from '../../session/session-record.ts';
import type { ActivityCoach } from '../../venue/activity-record.ts';
import type { Venue } from '../../venue/venue.ts';
import { enrolmentPaths } from '../enrolment-record.ts';
import { GroupSessionsSync } from './group-sessions-sync.ts';
import { mistakenMonths } from './mistaken-months.ts';
import { type NewPlace, placeRecords } from './new-place.ts';

/** Shown if the session's or the person's record lacks a required value. */
export const CANNOT_ENROL = 'Unable to enrol. Please contact support.';

/** Who is notified about an enrolment. The coach and the venue may not have loaded yet. */
export interface EnrolmentContacts extends Contacts {
  readonly coach?: ActivityCoach;
  readonly venue?: Venue;
}

/** Enrols a family member in a session, and then returns to the start page. */
@Injectable()
export class SessionEnrolment {
  private readonly groupSessions = inject(GroupSessionsSync);
  private readonly mails = inject(EnrolmentMails);
  private readonly member = inject(SignedInMember);
  private readonly navigation = inject(Navigation);
  private readonly memberNotifier = inject(MemberNotifier);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly places = inject(PlaceCheck);

  /** If a check or the write fails, nothing changes, and the member sees why. */
  async enrol(place: NewPlace, contacts: EnrolmentContacts): Promise<void> {
    // One timestamp for the new records and for mistakenMonths, so that both judge by the same
    // moment.
    const now = Date.now();
    // Built before anything is read, so an incomplete record is refused without showing the
    // loader.
    const records = placeRecords(place, now);
    if (!records) return this.overlays.toast(CANNOT_ENROL, { kind: 'info', duration: 2500 });
    const before = await this.checkAvailable(place);
    if (!before) return;
    const paths = pathsOf(place);
    // The second part switches off months left over from a mistaken booking, in the copies of the
    // place as well. For 'Jan-2025', it merges the inactive state at MonthlySession/Jan-2025.
    const merges = [
      ...placeBookingMerges(paths, records, before),
      ...mistakenMonths(place, before, now).flatMap((month) =>
        mergesForAllCopies(paths, inactive, `MonthlySession/${month}`),
      ),
    ];
    // All merges go into a single save, so that one refused copy keeps back the others.
    const isSaved = await this.overlays.withLoader('Please wait', () =>
      this.writer.saveIfOnline(merges),
    );
    if (isSaved) await this.finish(place, contacts, hasEarlierPayment(before));
  }

  /**
   * The current copies of the place, which the person may have had before. Undefined if it can't be
   * booked now. In that case, the member has seen why.
   */
  checkAvailable(place: NewPlace): Promise<PlaceSnapshot | undefined> {
    const path = sessionPath({ ...place.session, sessionKey: place.session.Key });
    return this.overlays.withLoader('Please wait', () =>
      this.places.checkAvailable<Session>(pathsOf(place), {
        record: path,
        // Judges the session as it is stored now, not the one in place, which may be outdated
        // since the page was opened.
        unavailableReason: (session) => closedReason(session, today()),
      }),
    );
  }

  /**
   * Must run only after a successful save. The notification, the email and the update of the
   * group-sessions service aren't awaited, so they can't delay the return to the start page.
   */
  private async finish(
    place: NewPlace,
    contacts: EnrolmentContacts,
    wasPaid: boolean,
  ): Promise<void> {
    this.notify(place, contacts);
    const { PaymentOption } = place.session;
    // A session without an option is stored as a term but isn't passed to the group-sessions
    // service, so the missing option has to be checked apart from the payment kind.
    if (PaymentOption === undefined || paymentKind(place.session) === 'installments') {
      this.overlays.toast('Added to the session successfully', { duration: 2500 });
    } else {
      this.groupSessions.add(place, wasPaid);
    }
    if (wasPaid) {
      this.overlays.toast('Your earlier payment for this place still counts', { duration: 4000 });
    }
    await this.navigation.reset();
  }

  private notify(
    { session, person }: NewPlace,
    { notificationSetups, ...contacts }: EnrolmentContacts,
  ): void {
    // The person who is signed in, not the one enrolled: a parent is notified about a child's
    // place.
    const member = this.member.person();
    const allowed = allowedNotification(notificationSetups, 'SessionEnrollment');
    if (member && allowed) {
      this.memberNotifier.notify(member, {
        id: 102,
        purpose: allowed.Type,
        text: allowed.NotificationText,
      });
    }
    // Outside the condition above, because the club gets its email even if the notification is
    // switched off.
    this.mails.send({
      ...contacts,
      session,
      memberName: fullName(person),
      phoneNumber: person.PhoneNumber,
    });
  }
}

/**
 * The session's club and the person's club can differ, so they are passed as separate keys.
 */
function pathsOf({ session, person }: NewPlace): PlaceCopyPaths {
  return enrolmentPaths({
    ...session,
    sessionKey: session.Key,
    memberKey: person.Key,
    memberClubKey: person.ClubKey ?? '',
  });
}
