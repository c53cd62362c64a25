/*
 * Stores four notes by two coaches in one list for the venue, where each note says which member it
 * is about.
 */
import { type CoachNote, notesPath } from '../../src/club/coach/coach-note.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

const { parentClub, riverside, sam, mia } = demoKeys;

/** What coaches have written about a parent and a child. */
export function coachNotes(): DemoRecords {
  // Fills in the coach and the session. A note by someone else spreads the result and then
  // overrides both, as the one about Mia does. With false as the last argument, the note is still
  // stored, but as inactive.
  const about = (MemberKey: string, MemberName: string, Notes: string, IsActive = true) =>
    ({
      MemberKey,
      MemberName,
      Notes,
      IsActive,
      NotesAddedBy: 'Ana Ruiz',
      SessionName: 'Cardio Tennis',
    }) satisfies CoachNote;
  return {
    [notesPath(parentClub, riverside)]: listOf('Note', [
      about(sam, 'Sam Hartley', 'Please bring your own racket next time.', false),
      about(sam, 'Sam Hartley', 'Good stamina.'),
      {
        ...about(mia, 'Mia Hartley', 'Ready to move up to orange balls.'),
        NotesAddedBy: 'Ben Okoro',
        SessionName: 'Junior Tennis, Red',
      },
      about(
        sam,
        'Sam Hartley',
        'Your backhand has come on a lot. Keep the racket head up when you come to the net, and take ' +
          'the ball earlier.\nWe’re playing doubles next month. Let me know if you’d rather not.',
      ),
    ]),
  };
}
