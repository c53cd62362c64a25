import { questionToCoach } from '../mail/question-to-coach.ts';
import type { SessionQuestion } from '../mail/session-question.ts';
import type { BookedPlace } from './booked-place.ts';
import type { PlaceContacts } from './place-contacts.ts';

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
