import { clubSettings } from 'club-settings';
import { fullName } from '../member/full-name.ts';
import type { CoachContact } from '../coach/coach-record.ts';
import type { BookedPlace } from '../enrolment/booked-place.ts';
import type { Person } from '../member/person-record.ts';
import type { ListedSession } from '../session/listed-session.ts';
import type { Venue } from '../venue/venue.ts';
import type { Contacts, PlaceContacts } from './club-contacts.ts';
import type { SessionQuestion } from './session-question.ts';

export interface Questioner extends Contacts {
  /** The signed-in member. */
  readonly member: Pick<Person, 'FirstName' | 'LastName' | 'PhoneNumber' | 'EmailID'>;
  readonly coach: CoachContact;
  readonly venue?: Venue;
}

type AskedSession = Pick<
  ListedSession,
  | 'Key'
  | 'ParentClubKey'
  | 'ClubKey'
  | 'CoachKey'
  | 'ActivityKey'
  | 'ActivityCategoryKey'
  | 'ActivitySubCategoryKey'
  | 'SessionName'
  | 'SessionFee'
  | 'Days'
  | 'StartTime'
>;

/** A question about a session, whether the member has a place in it or not; its text is yet to come. */
export function questionToCoach(session: AskedSession, asks: Questioner): SessionQuestion {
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

/** No value until everybody is known whom the mail names, nor for a coach without an address. */
export function questionAboutPlace(
  place: BookedPlace,
  { member, coach, venue, ...contacts }: PlaceContacts,
): SessionQuestion | undefined {
  if (!member || !coach?.EmailID || !venue || !contacts.parentClub) return undefined;
  const question = questionToCoach(
    { ...place, Key: place.$key },
    { ...contacts, member, coach, venue },
  );
  // The club's log has these with a blank before their subject.
  return { ...question, Subject: ` ${question.Subject}` };
}
