import { questionToCoach } from '../mail/question-to-coach.ts';
import type { SessionQuestion } from '../mail/session-question.ts';
import type { BookedPlace } from './booked-place.ts';
import type { PlaceContacts } from './place-contacts.ts';

/** Undefined until all contacts have loaded, or if the coach has no email address. */
export function questionAboutPlace(
  place: BookedPlace,
  { member, coach, venue, ...contacts }: PlaceContacts,
): SessionQuestion | undefined {
  if (!member || !coach?.EmailID || !venue || !contacts.parentClub) return undefined;
  const question = questionToCoach(
    { ...place, Key: place.$key },
    { ...contacts, member, coach, venue },
  );
  // In the club's log, these subjects start with a space.
  return { ...question, Subject: ` ${question.Subject}` };
}
