/*
 * Checks which tournament entries the home screen lists for a family, and when a child's entries
 * stay although the current records no longer give them. The helpers build family members with one
 * entry under the key `open`. The position in the family matters, since everyone after the first
 * person counts as a child.
 */
import type { FamilyMemberWithPlaces } from '../place/family-places.ts';
import { type MemberTournament, tournamentEntries } from './tournament-entries.ts';

const entry: MemberTournament = {
  TournamentName: 'Junior Open',
  FirstName: 'Mia',
  LastName: 'Hartley',
  StartDate: '2021-03-05',
  EndDate: '2021-03-06',
  IsActive: true,
};

const person = (
  key: string,
  ownRecord: FamilyMemberWithPlaces['ownRecord'],
): FamilyMemberWithPlaces => ({
  key,
  record: { FirstName: key, LastName: 'Hartley' },
  ownRecord,
});
const playing = (key: string, IsActive = true, tournament = entry) =>
  person(key, { FirstName: key, LastName: 'Hartley', IsActive, Tournament: { open: tournament } });

it.each([
  { when: 'the last day is today', change: { EndDate: '2021-03-05' }, listed: 1 },
  { when: 'the last day was yesterday', change: { EndDate: '2021-03-04' }, listed: 0 },
  { when: 'the entry was withdrawn', change: { IsActive: false }, listed: 0 },
])('lists $listed entries if $when', ({ change, listed }) => {
  // sam is first in the family, so the rule that keeps a child's earlier entries can't affect
  // these cases.
  const family = [playing('sam', true, { ...entry, ...change })];
  const entries = tournamentEntries(family, '2021-03-05');
  expect(entries).toHaveLength(listed);
  for (const shown of entries) {
    expect(shown).toMatchObject({ Key: 'open', MemberKey: 'sam', StartDate: '05 Mar' });
  }
});

it.each<{ when: string; mia: FamilyMemberWithPlaces[]; before: string[]; after: string[] }>([
  { when: 'she has left the club', mia: [playing('mia', false)], before: ['mia'], after: [] },
  { when: "her record hasn't loaded", mia: [person('mia', undefined)], before: ['mia'], after: [] },
  { when: 'she has left the family', mia: [], before: [], after: [] },
  { when: 'she still plays', mia: [playing('mia')], before: ['mia'], after: ['mia'] },
])('lists entries of $before until the next visit if $when, and then of $after', (now) => {
  // sam has no entries and only takes the first position, which makes mia a child.
  const sam = person('sam', { FirstName: 'Sam', LastName: 'Hartley' });
  const shown = tournamentEntries([sam, playing('mia')], '2021-03-05');
  // Passing `before` stands for the same visit. Without it nothing was shown yet, as on the next
  // visit. If mia isn't in the family at all, her earlier entries go at once, because only the
  // entries of current members are looked up.
  const players = (before?: typeof shown) =>
    tournamentEntries([sam, ...now.mia], '2021-03-05', before).map(({ MemberKey }) => MemberKey);
  expect([players(shown), players()]).toEqual([now.before, now.after]);
});
