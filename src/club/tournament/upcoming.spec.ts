/*
 * Checks until when a tournament is listed and which ones a search finds.
 */
import type { Tournament } from './tournament-record.ts';
import { isUpcoming, searchTournaments } from './upcoming.ts';

// The first two times are an hour apart, on either side of midnight in UTC. The last day itself
// still counts.
it.each([
  { when: 'late on its last day', now: '2027-03-05T23:30Z', change: {}, listed: true },
  { when: 'just after its last day', now: '2027-03-06T00:30Z', change: {}, listed: false },
  { when: 'whose open status is text', change: { TournmentStatus: '1' }, listed: true },
  { when: 'closed by the club', change: { TournmentStatus: 2 }, listed: false },
  { when: 'without a last day', change: { EndDate: undefined }, listed: false },
])('a tournament $when is listed: $listed', ({ now = '2027-03-01', change, listed }) => {
  const tournament = { EndDate: '2027-03-05', ...change } as Tournament;
  expect(isUpcoming(tournament, new Date(now))).toBe(listed);
});

// Case is ignored, and the activity and the location are searched too: "Doubles" is found through
// "Cupar Hall". A space before the word counts, so ' cup' doesn't match "CUP FINALS", but spaces
// alone find everything, even the record without a name.
it.each([
  { searched: 'cup', found: ['Summer Cup', 'CUP FINALS', 'Doubles'] },
  { searched: 'tennis', found: ['Summer Cup'] },
  { searched: ' cup', found: ['Summer Cup'] },
  { searched: '  ', found: ['Summer Cup', 'CUP FINALS', 'Doubles', undefined] },
])('finds $found with "$searched"', ({ searched, found }) => {
  const tournaments = [
    { TournamentName: 'Summer Cup', ActivityName: 'Tennis' },
    { TournamentName: 'CUP FINALS' },
    { TournamentName: 'Doubles', Location: { LocationName: 'Cupar Hall' } },
    {},
  ] as Tournament[];
  const names = searchTournaments(searched, tournaments).map(
    ({ TournamentName }) => TournamentName,
  );
  expect(names).toEqual(found);
});
