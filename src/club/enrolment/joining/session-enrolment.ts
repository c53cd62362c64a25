import { inject, Injectable } from '@angular/core';
import { today } from '../../../services/calendar/calendar-day.ts';
import { WriteOutcome } from '../../../services/cloud/write-outcome.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { Contacts } from '../../mail/club-contacts.ts';
import { EnrolmentMails } from '../../mail/enrolment-mail.ts';
import { fullName } from '../../member/full-name.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { MemberNotices } from '../../notice/member-notices.ts';
import { allowedNotice } from '../../notice/notification-setup.ts';
import type { ActivityCoach } from '../../venue/activity-record.ts';
import type { CopyPaths } from '../../place/place-copies.ts';
import { PresentPlaces } from '../../place/present-places.ts';
import { isPaidBefore, mergesToTake, type StandingPlace } from '../../place/standing-place.ts';
import { whyClosed } from '../../session/capacity.ts';
import { paymentKind, type Session, sessionPath } from '../../session/session-record.ts';
import type { Venue } from '../../venue/venue.ts';
import { enrolmentPaths } from '../enrolment-record.ts';
import { GroupSessionsBook } from './group-sessions-book.ts';
import { placeRecords, type NewPlace } from './new-place.ts';

/** For a session or a person whose record lacks something. */
export const CANNOT_ENROL = 'Unable to enrol. pls contact support';

/** Who hears of an enrolment, as far as it is known yet. */
export interface EnrolmentNews extends Contacts {
  readonly coach?: ActivityCoach;
  readonly venue?: Venue;
}

/** Enrolling somebody of the family in a session, up to the fresh start page. */
@Injectable()
export class SessionEnrolment {
  private readonly groupSessions = inject(GroupSessionsBook);
  private readonly mails = inject(EnrolmentMails);
  private readonly member = inject(SignedInMember);
  private readonly navigation = inject(Navigation);
  private readonly notices = inject(MemberNotices);
  private readonly outcome = inject(WriteOutcome);
  private readonly overlays = inject(Overlays);
  private readonly places = inject(PresentPlaces);

  /** After a refusal, which the member reads, all is as before. */
  async enrol(place: NewPlace, news: EnrolmentNews): Promise<void> {
    const records = placeRecords(place, Date.now());
    if (!records) return this.overlays.toast(CANNOT_ENROL, { kind: 'info', duration: 2500 });
    const before = await this.look(place);
    if (!before) return;
    const merges = mergesToTake(pathsOf(place), records, before);
    const isTaken = await this.overlays.during('Please wait', () =>
      this.outcome.acceptedNow(merges),
    );
    if (isTaken) await this.finish(place, news, isPaidBefore(before));
  }

  /**
   * How the place stands that the person may have had before. No value when it can't be taken now,
   * which the member has been told.
   */
  look(place: NewPlace): Promise<StandingPlace | undefined> {
    const path = sessionPath({ ...place.session, sessionKey: place.session.Key });
    return this.overlays.during('Please wait', () =>
      this.places.toTake<Session>(pathsOf(place), {
        path,
        whyClosed: (session) => whyClosed(session, today()),
      }),
    );
  }

  private async finish(place: NewPlace, news: EnrolmentNews, wasPaid: boolean): Promise<void> {
    this.tellOf(place, news);
    const { PaymentOption } = place.session;
    if (PaymentOption === undefined || paymentKind(place.session) === 'installments') {
      this.overlays.toast('Added to the session successfully', { duration: 2500 });
    } else {
      this.groupSessions.add(place, wasPaid);
    }
    if (wasPaid) {
      this.overlays.toast('What was paid for this place before still counts', { duration: 4000 });
    }
    await this.navigation.reset();
  }

  private tellOf({ session, person }: NewPlace, { notices, ...contacts }: EnrolmentNews): void {
    const member = this.member.person();
    const allowed = allowedNotice(notices, 'SessionEnrollment');
    if (member && allowed) {
      this.notices.tell(
        { ...member, clubKey: person.ClubKey ?? '' },
        { id: 102, purpose: allowed.Type, text: allowed.NotificationText },
      );
    }
    this.mails.send({
      ...contacts,
      session,
      memberName: fullName(person),
      phoneNumber: person.PhoneNumber,
    });
  }
}

function pathsOf({ session, person }: NewPlace): CopyPaths {
  return enrolmentPaths({
    ...session,
    sessionKey: session.Key,
    memberKey: person.Key,
    memberClubKey: person.ClubKey ?? '',
  });
}
