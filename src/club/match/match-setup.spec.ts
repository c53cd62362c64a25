/*
 * Tests what the club's settings show in the foot menu and whether they allow new matches.
 * Defaults replace only an empty list, so a list with everything switched off stays empty.
 */
import { footEntries, type MatchSetup, mayCreateMatch } from './match-setup.ts';

const match: MatchSetup = {
  Name: 'Match',
  DisplayName: 'Match',
  IsEnable: true,
  Member: true,
  NonMember: false,
};
const off = { ...match, IsEnable: false };

// Rows without `member` and `other` expect undefined, which `toBe` tells apart from false.
it.each([
  { when: 'the club has no settings', rows: [], foot: ['Match', 'Ladder', 'Result'] },
  { when: 'the club has switched everything off', rows: [off], foot: [] },
  {
    when: 'the club allows it for members',
    rows: [off, match],
    foot: ['Match'],
    member: true,
    other: false,
  },
])('if $when, shows $foot in the foot menu and lets members create matches: $member', (club) => {
  expect(footEntries(club.rows).map(({ DisplayName }) => DisplayName)).toEqual(club.foot);
  expect(mayCreateMatch(club.rows, true)).toBe(club.member);
  expect(mayCreateMatch(club.rows, false)).toBe(club.other);
});
