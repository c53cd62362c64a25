/*
 * Maps a session and the people around it to the flat record that `SessionQuestions` mails and
 * logs. It reads nothing itself, so contacts that finish loading after the call aren't in the
 * result. The coach is the recipient, and the club's address for session queries gets the copy.
 */
import { clubSettings } from 'club-settings';
import { fullName } from '../member/full-name.ts';
import type { CoachContact } from '../coach/coach-record.ts';
import type { Person } from '../member/person-record.ts';
import type { Amount } from '../money/money.ts';
import { shortVenueName, type Venue } from '../venue/venue.ts';
import type { Contacts } from './club-contacts.ts';
import type { MailedSession } from './mail-log.ts';
import type { SessionQuestion } from './session-question.ts';

interface QuestionParties extends Contacts {
  /** The signed-in member. */
  readonly member: Pick<Person, 'FirstName' | 'LastName' | 'PhoneNumber' | 'EmailID'>;
  readonly coach: CoachContact;
  readonly venue?: Venue;
}

/** The session in question, with the fields that the email shows. */
interface AskedSession extends Omit<MailedSession, 'SessionKey'> {
  /**
   * Becomes `SessionKey` in the question, which is why that name is omitted from the base type.
   */
  readonly Key: string;
  readonly SessionName: string;
  readonly SessionFee?: Amount;
  readonly Days: string;
  readonly StartTime: string;
}

/**
 * Prepares a question about a session, whether the member has a place in it or not. `Message` is
 * still empty.
 */
export function questionToCoach(session: AskedSession, parties: QuestionParties): SessionQuestion {
  // `parentClub` can still be undefined or null here. `FromName` and `ImagePath` are then
  // undefined, and the log leaves them out.
  const { member, coach, venue, parentClub, emails } = parties;
  const coachName = fullName(coach);
  // `Date` is the time of this call, not of sending. The fields are readonly, so the member's text
  // has to go into a copy of this object.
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
    ClubShortCode: venue && shortVenueName(venue),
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
