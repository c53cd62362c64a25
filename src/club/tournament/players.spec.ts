import { entryRefusedReason } from './entry-refused-reason.ts';
import { groupsOf, isFull } from './players.ts';
import type { Tournament } from './tournament-record.ts';

const plays = { IsActive: true };
const groups = {
  first: { Member: { mia: plays, leo: { IsActive: false } } },
  second: { Member: { kofi: plays } },
  third: {},
};
const tournament = { Group: groups, LastEnrolmentDate: '2027-03-05' } as Partial<Tournament>;

it.each([
  { who: 'mia', Group: groups, found: ['first'] },
  { who: 'leo, who has withdrawn,', player: 'leo', Group: groups, found: ['third'] },
  { who: 'somebody new', player: 'ana', Group: groups, found: ['third'] },
  { who: 'mia', Group: { ...groups, third: groups.first }, found: ['first', 'third'] },
  { who: 'mia', Group: undefined, found: [] },
])('has $who in the groups $found', ({ who, player = who, Group, found }) => {
  expect(groupsOf({ Group }, player)).toEqual(found);
});

it.each([
  { Capacity: 16, places: 16 },
  { Capacity: '16', places: 16 },
  { Capacity: undefined, places: 24 },
  { Capacity: '', places: 24 },
  { Capacity: '0', places: 24 },
  { Capacity: 'many', places: 24 },
])('has $places places where the club has written "$Capacity"', ({ Capacity, places }) => {
  const withPlayers = (count: number) => {
    const players = Array.from({ length: count }, (_, number) => [`player ${number}`, plays]);
    const Group = {
      a: { Member: { leo: { IsActive: false } } },
      b: { Member: Object.fromEntries(players) },
    };
    return isFull({ Capacity, Group });
  };
  expect([withPlayers(places - 1), withPlayers(places)]).toEqual([false, true]);
});

it.each([
  { when: 'all is well', player: 'ana', change: {}, why: undefined },
  { when: 'it is the last day', today: '2027-03-05', change: {}, why: undefined },
  { when: 'it is a day too late', today: '2027-03-06', change: {}, why: 'You are past Last Date' },
  { when: 'there is no last day', change: { LastEnrolmentDate: undefined }, why: undefined },
  { when: 'all places are taken', change: { Capacity: 2 }, why: 'Tournament is full' },
  { when: 'she plays in an earlier group', player: 'mia', change: {}, why: 'Already enrolled' },
])(
  'says "$why" to a player when $when',
  ({ player = 'ana', today = '2027-03-01', change, why }) => {
    expect(entryRefusedReason({ ...tournament, ...change } as Tournament, player, today)).toBe(why);
  },
);
