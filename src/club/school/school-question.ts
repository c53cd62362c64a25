import type { Contacts } from '../mail/club-contacts.ts';
import { questionToCoach } from '../mail/question-to-coach.ts';
import type { SessionQuestion } from '../mail/session-question.ts';
import { fullName } from '../member/full-name.ts';
import type { Person } from '../member/person-record.ts';
import type { Venue } from '../venue/venue.ts';
import type { OfferedSchoolSession } from './school-session-record.ts';

/** Whoever has to do with a question about a session in a school, as far as they are known yet. */
interface SchoolContacts extends Contacts {
  readonly member?: Person;
  readonly venue?: Venue;
}

/** No value until everybody is known whom the mail names, nor for a coach without an address. */
export function schoolQuestion(
  session: OfferedSchoolSession,
  { member, venue, ...contacts }: SchoolContacts,
): SessionQuestion | undefined {
  const coach = venue?.Coach?.[session.CoachKey];
  if (!member || !coach?.EmailID || !contacts.parentClub) return undefined;
  const asks = { ...contacts, member, coach, venue };
  return {
    ...questionToCoach({ ...session, Key: session.$key }, asks),
    Subject: `Session Enquiry: ${fullName(coach)}`,
    SchoolName: session.SchoolName,
    SchoolKey: session.SchoolKey,
    IsSessionQuery: false,
    Type: 'School Session Query',
    CCName: 'School Session Query',
    CCEmail: contacts.emails.SchoolSessionQuery,
  };
}
