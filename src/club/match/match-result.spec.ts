import type { MatchResult } from '../../services/web/match-records.ts';
import { commentText, resultDetails, storedComment, teamsWithResults } from './match-result.ts';

const [lower, upper] = [
  { Id: 'b', TeamName: 'b' },
  { Id: 'A', TeamName: 'A' },
];
const result = { ResultStatus: 1, Winner: { Id: 'b' }, ResultDetails: '[6,4,7]:[3,6,5]' };

it.each<{ when: string; of?: Partial<MatchResult>; scores: number[][]; winner?: string }>([
  { when: 'a result names its sets', scores: [[6, 4, 7], [3, 6, 5]], winner: 'b' }, // prettier-ignore
  { when: 'it names none', of: { ResultDetails: null }, scores: [[], []], winner: 'b' },
  { when: 'it has one part', of: { ResultDetails: '[6]' }, scores: [[6], []], winner: 'b' },
  {
    when: 'a part is no list of numbers',
    of: { ResultDetails: '[6,"x"]:[0' },
    scores: [[], []],
    winner: 'b',
  },
  { when: 'nobody is named as the winner', of: { Winner: null }, scores: [[6, 4, 7], [3, 6, 5]] }, // prettier-ignore
  { when: 'it is not published', of: { ResultStatus: 0 }, scores: [[], []] },
])('gives capitals the first scores, $scores, when $when', ({ of, scores, winner }) => {
  const teams = teamsWithResults([lower!, upper!], { ...result, ...of });
  expect(teams.map(({ Id }) => Id)).toEqual(['A', 'b']);
  expect(teams.map(({ Sets_Points }) => Sets_Points)).toEqual(scores);
  expect(teams.find(({ IsWinner }) => IsWinner)?.Id).toBe(winner);
});

it('writes scores as it reads them', () => {
  const ResultDetails = resultDetails([[6, 4], [3, 6]]); // prettier-ignore
  expect(ResultDetails).toBe('[6,4]:[3,6]');
});

it('keeps the lines of a comment, and those that other programs have stored', () => {
  expect(storedComment('Close!\nAgain?')).toBe(String.raw`Close!\nAgain?`);
  expect(commentText(storedComment('Close!\nAgain?'))).toBe('Close!\nAgain?');
  expect(commentText('one\r\ntwo\rthree\nfour')).toBe('one\ntwo\nthree four');
});
