import { inject, Injectable } from '@angular/core';
import type { Merge } from '../../../services/cloud/merge.ts';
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
import { paymentKind } from '../../session/session-record.ts';
import type { Venue } from '../../venue/venue.ts';
import { mergesForAllCopies, mergesForCopies } from '../../place/place-copies.ts';
import { enrolmentPaths } from '../enrolment-record.ts';
import { GroupSessionsBook } from './group-sessions-book.ts';
import { placeRecords, type NewPlace, type PlaceRecords } from './new-place.ts';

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

  /** After a refusal, which the member reads, all is as before. */
  async enrol(place: NewPlace, news: EnrolmentNews): Promise<void> {
    if (await this.takePlace(place)) await this.finish(place, news);
  }

  private async takePlace(place: NewPlace): Promise<boolean> {
    const records = placeRecords(place, Date.now());
    if (!records) {
      this.overlays.toast(CANNOT_ENROL, { kind: 'info', duration: 2500 });
      return false;
    }
    return this.overlays.during('Please wait', () =>
      this.outcome.accepted(placeMerges(place, records)),
    );
  }

  private async finish(place: NewPlace, news: EnrolmentNews): Promise<void> {
    this.tellOf(place, news);
    const { PaymentOption } = place.session;
    if (PaymentOption === undefined || paymentKind(place.session) === 'installments') {
      this.overlays.toast('Added to the session successfully', { duration: 2500 });
    } else {
      this.groupSessions.add(place);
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

function placeMerges({ session, person }: NewPlace, records: PlaceRecords): Merge[] {
  const { place, member, months } = records;
  const paths = enrolmentPaths({
    ...session,
    sessionKey: session.Key,
    memberKey: person.Key,
    memberClubKey: person.ClubKey ?? '',
  });
  return [
    ...mergesForCopies(paths, { session: place, coach: place, member }),
    ...Object.entries(months).flatMap(([month, entry]) =>
      mergesForAllCopies(paths, entry, `MonthlySession/${month}`),
    ),
  ];
}
