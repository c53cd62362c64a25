/*
 * Checks how active players are counted and found in a tournament's groups, and which reason turns
 * down an entry. Two of the three tables start from the same groups, where mia and kofi play, leo
 * has withdrawn and the last group is empty. The capacity table builds its own groups.
 */
import { entryRefusedReason } from './entry-refused-reason.ts';
import { groupsOf, isFull } from './players.ts';
import type { Tournament } from './tournament-record.ts';

const plays = { IsActive: true };
/**
 * The order of the keys matters, because `groupsOf` falls back to the last one. leo's entry is
 * still there but inactive, so he gets `third`, as a new player does.
 */
const groups = {
  first: { Member: { mia: plays, leo: { IsActive: false } } },
  second: { Member: { kofi: plays } },
  third: {},
};
const tournament = { Group: groups, LastEnrolmentDate: '2027-03-05' } as Partial<Tournament>;

it.each([
  { who: 'mia', Group: groups, found: ['first'] },
  { who: 'leo, who has withdrawn,', player: 'leo', Group: groups, found: ['third'] },
  { who: 'a new player', player: 'ana', Group: groups, found: ['third'] },
  { who: 'mia', Group: { ...groups, third: groups.first }, found: ['first', 'third'] },
  { who: 'mia', Group: undefined, found: [] },
])('has $who in groups $found', ({ who, player = who, Group, found }) => {
  expect(groupsOf({ Group }, player)).toEqual(found);
});

// Anything that `Number` turns into 0 or NaN, such as '', '0' or 'many', gives the default of 24.
it.each([
  { Capacity: 16, places: 16 },
  { Capacity: '16', places: 16 },
  { Capacity: undefined, places: 24 },
  { Capacity: '', places: 24 },
  { Capacity: '0', places: 24 },
  { Capacity: 'many', places: 24 },
])('has $places places if its capacity is "$Capacity"', ({ Capacity, places }) => {
  const withPlayers = (count: number) => {
    const players = Array.from({ length: count }, (_, number) => [`player ${number}`, plays]);
    // If leo counted although he has withdrawn, 15 players would already fill 16 places.
    const Group = {
      a: { Member: { leo: { IsActive: false } } },
      b: { Member: Object.fromEntries(players) },
    };
    return isFull({ Capacity, Group });
  };
  expect([withPlayers(places - 1), withPlayers(places)]).toEqual([false, true]);
});

// `change` is spread over the shared tournament, so an undefined value takes its date away. mia
// and kofi alone fill a capacity of 2.
it.each([
  { when: 'there are places', player: 'ana', change: {}, reason: undefined },
  { when: 'the last day is today', today: '2027-03-05', change: {}, reason: undefined },
  {
    when: 'the last day was yesterday',
    today: '2027-03-06',
    change: {},
    reason: 'The last date to enrol has passed',
  },
  { when: 'there is no last day', change: { LastEnrolmentDate: undefined }, reason: undefined },
  {
    when: 'the tournament ended yesterday, without a last day to enrol',
    change: { LastEnrolmentDate: undefined, EndDate: '2027-02-28' },
    reason: 'The last date to enrol has passed',
  },
  { when: 'all places are taken', change: { Capacity: 2 }, reason: 'Tournament is full' },
  {
    when: 'the club has cancelled the tournament',
    change: { IsActive: false },
    reason: 'This tournament has been cancelled.',
  },
  {
    when: 'the player is in an earlier group',
    player: 'mia',
    change: {},
    reason: 'Already enrolled',
  },
])('gives "$reason" if $when', ({ player = 'ana', today = '2027-03-01', change, reason }) => {
  expect(entryRefusedReason({ ...tournament, ...change } as Tournament, player, today)).toBe(
    reason,
  );
});
