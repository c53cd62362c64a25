import { footEntries, type MatchSetup, mayCreateMatch } from './match-setup.ts';

const match: MatchSetup = {
  Name: 'Match',
  DisplayName: 'Match',
  IsEnable: true,
  Member: true,
  NonMember: false,
};
const off = { ...match, IsEnable: false };

it.each([
  { when: 'the club has set up nothing', rows: [], foot: ['Match', 'Ladder', 'Result'] },
  { when: 'it has switched everything off', rows: [off], foot: [] },
  {
    when: 'it allows its members',
    rows: [off, match],
    foot: ['Match'],
    member: true,
    other: false,
  },
])('shows $foot at the foot and lets a member create $member when $when', (club) => {
  expect(footEntries(club.rows).map(({ DisplayName }) => DisplayName)).toEqual(club.foot);
  expect(mayCreateMatch(club.rows, true)).toBe(club.member);
  expect(mayCreateMatch(club.rows, false)).toBe(club.other);
});
