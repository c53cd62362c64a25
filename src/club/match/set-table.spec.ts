/*
 * Tests the table of sets by replaying what a member does. Each step takes a table and returns the
 * next one, and `playedScores` turns the typed text into the numbers that are compared.
 */
import {
  emptySetTable,
  playedScores,
  type SetTable,
  withFewerSets,
  withMoreSets,
  withScore,
  withWinner,
} from './set-table.ts';

type Step = (table: SetTable) => SetTable;
const [first, second]: Step[] = [0, 1].map((team) => (table) => withWinner(table, team));
/**
 * Types 4 for the second team in the first set. Later steps show whether this score is kept or
 * replaced.
 */
const typed: Step = (table) => withScore(table, 1, 0, '4');
const emptied: Step = (table) => withScore(table, 0, 0, '');
const [more, fewer] = [withMoreSets, withFewerSets];

// An added set starts with 6 for the winner and 0 for the other, or 0 for both without a winner.
// Tapping the same winner again keeps the typed 4, but a new winner overwrites it.
it.each<{ when: string; steps: Step[]; scores: number[][] }>([
  { when: 'the first team has won', steps: [first!], scores: [[6], [0]] },
  { when: 'the second team has won', steps: [second!], scores: [[0], [6]] },
  { when: 'a set is added first', steps: [more], scores: [[0, 0], [0, 0]] }, // prettier-ignore
  { when: 'a set is added later', steps: [first!, typed, more], scores: [[6, 6], [4, 0]] }, // prettier-ignore
  { when: 'the winner is tapped again', steps: [first!, typed, first!], scores: [[6], [4]] },
  { when: 'the other team has won after all', steps: [first!, typed, second!], scores: [[0], [6]] },
  { when: 'a score is removed', steps: [first!, emptied], scores: [[0], [0]] },
  { when: 'all but one set are removed', steps: [first!, more, fewer, fewer], scores: [[6], [0]] },
  {
    when: 'there are as many sets as allowed',
    steps: Array<Step>(9).fill(more),
    scores: [Array<number>(5).fill(0), Array<number>(5).fill(0)],
  },
])('has the scores $scores if $when', ({ steps, scores }) => {
  const table = steps.reduce((before, step) => step(before), emptySetTable(2));
  expect(playedScores(table)).toEqual(scores);
  // The number of sets is stored apart from the scores, so both must change together.
  expect(table.sets).toBe(scores[0]!.length);
});

it('has no scores for a missing team', () => {
  expect(playedScores(withWinner(emptySetTable(1), 0))).toEqual([[6], []]);
});
