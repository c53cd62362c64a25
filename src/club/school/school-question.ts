import type { Contacts } from '../mail/club-contacts.ts';
import { questionToCoach } from '../mail/question-to-coach.ts';
import type { SessionQuestion } from '../mail/session-question.ts';
import { fullName } from '../member/full-name.ts';
import type { Person } from '../member/person-record.ts';
import type { Venue } from '../venue/venue.ts';
import type { OfferedSchoolSession } from './school-session-record.ts';

/**
 * The contacts for a question about a school session. They are incomplete until all have loaded.
 */
interface SchoolContacts extends Contacts {
  readonly member?: Person;
  readonly venue?: Venue;
}

/** Undefined until all contacts have loaded, or if the coach has no email address. */
export function schoolQuestion(
  session: OfferedSchoolSession,
  { member, venue, ...contacts }: SchoolContacts,
): SessionQuestion | undefined {
  const coach = venue?.Coach?.[session.CoachKey];
  if (!member || !coach?.EmailID || !contacts.parentClub) return undefined;
  const people = { ...contacts, member, coach, venue };
  return {
    ...questionToCoach({ ...session, Key: session.$key }, people),
    Subject: `Session Enquiry: ${fullName(coach)}`,
    SchoolName: session.SchoolName,
    SchoolKey: session.SchoolKey,
    IsSessionQuery: false,
    Type: 'School Session Query',
    CCName: 'School Session Query',
    CCEmail: contacts.emails.SchoolSessionQuery,
  };
}
