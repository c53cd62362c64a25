/*
 * Tests how a stored result is matched to teams and how scores and comments are converted for
 * storage. Scores carry no team ids, only positions, so the order of the teams decides who gets
 * which list.
 */
import type { MatchResult } from '../../services/web/match-records.ts';
import { commentText, resultDetails, storedComment, teamsWithResults } from './match-result.ts';

/**
 * Given in the wrong order on purpose: 'A' sorts before 'b', so the first list of scores, [6,4,7],
 * belongs to the second team here.
 */
const [lower, upper] = [
  { Id: 'b', TeamName: 'b' },
  { Id: 'A', TeamName: 'A' },
];
const result = { ResultStatus: 1, Winner: { Id: 'b' }, ResultDetails: '[6,4,7]:[3,6,5]' };

// In '[6,"x"]:[0', the first part parses but fails the check for numbers, and the second doesn't
// parse. Both end as empty lists, while the winner stays.
it.each<{ when: string; of?: Partial<MatchResult>; scores: number[][]; winner?: string }>([
  { when: 'the result has sets', scores: [[6, 4, 7], [3, 6, 5]], winner: 'b' }, // prettier-ignore
  { when: 'it has no sets', of: { ResultDetails: null }, scores: [[], []], winner: 'b' },
  {
    when: 'it has the sets of one team',
    of: { ResultDetails: '[6]' },
    scores: [[6], []],
    winner: 'b',
  },
  {
    when: "the sets aren't lists of numbers",
    of: { ResultDetails: '[6,"x"]:[0' },
    scores: [[], []],
    winner: 'b',
  },
  { when: 'it has no winner', of: { Winner: null }, scores: [[6, 4, 7], [3, 6, 5]] }, // prettier-ignore
  { when: "it isn't published", of: { ResultStatus: 0 }, scores: [[], []] },
])(
  'sorts capitals first and gives the teams the scores $scores if $when',
  ({ of, scores, winner }) => {
    const teams = teamsWithResults([lower!, upper!], { ...result, ...of });
    expect(teams.map(({ Id }) => Id)).toEqual(['A', 'b']);
    expect(teams.map(({ Sets_Points }) => Sets_Points)).toEqual(scores);
    expect(teams.find(({ IsWinner }) => IsWinner)?.Id).toBe(winner);
  },
);

it('writes scores in the format that it reads', () => {
  const ResultDetails = resultDetails([[6, 4], [3, 6]]); // prettier-ignore
  expect(ResultDetails).toBe('[6,4]:[3,6]');
});

// A line break is stored as a backslash and an "n". A raw "\n" in stored text therefore isn't one
// of ours and becomes a space, while "\r\n" and "\r" become line breaks.
it('keeps the line breaks in comments, including those from other programs', () => {
  expect(storedComment('Close!\nAgain?')).toBe(String.raw`Close!\nAgain?`);
  expect(commentText(storedComment('Close!\nAgain?'))).toBe('Close!\nAgain?');
  expect(commentText('one\r\ntwo\rthree\nfour')).toBe('one\ntwo\nthree four');
});
