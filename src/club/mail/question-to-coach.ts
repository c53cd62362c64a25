import { clubSettings } from 'club-settings';
import { fullName } from '../member/full-name.ts';
import type { Enrollee } from '../enrolment/enrollee.ts';
import type { ActivityCoach } from '../session/activity-record.ts';
import type { ListedSession } from '../session/listed-session.ts';
import type { Venue } from '../venue/venue.ts';
import type { Contacts } from './club-contacts.ts';
import type { SessionQuestion } from './session-question.ts';

export interface Questioner extends Contacts {
  /** The signed-in member. */
  readonly member: Enrollee;
  readonly coach: ActivityCoach;
  readonly venue?: Venue;
}

/** A question about a session that the member may still want to enrol in; its text is yet to come. */
export function questionToCoach(session: ListedSession, asks: Questioner): SessionQuestion {
  const { member, coach, venue, parentClub, emails } = asks;
  const coachName = fullName(coach);
  return {
    ToEmail: coach.EmailID,
    ToName: coachName,
    ToUserEmail: coach.EmailID,
    ToUserName: coachName,
    IsSendCopyToMember: false,
    ParentClubKey: session.ParentClubKey,
    FromName: parentClub?.ParentClubName,
    ImagePath: parentClub?.ParentClubAppIconURL,
    FromEmail: clubSettings.senderAddress,
    Subject: `Session Query: ${coachName}`,
    Message: '',
    CoachName: coachName,
    CoachKey: session.CoachKey,
    ClubName: venue?.ClubName,
    ClubShortCode: venue?.ClubShortName,
    ClubKey: session.ClubKey,
    SessionName: session.SessionName,
    SessionFee: session.SessionFee,
    SessionKey: session.Key,
    Days: session.Days,
    Time: session.StartTime,
    PhoneNo: member.PhoneNumber,
    MemberEmailId: member.EmailID,
    MemberName: fullName(member),
    ActivityCategoryKey: session.ActivityCategoryKey,
    ActivityKey: session.ActivityKey,
    ActivitySubCategoryKey: session.ActivitySubCategoryKey,
    SchoolName: '',
    SchoolKey: '',
    IsSessionQuery: true,
    Type: 'Session Query',
    Date: Date.now(),
    CCName: 'Session Query',
    CCEmail: emails.MemberForSessionQuery,
  };
}
