/** The scores of each team, as the member types them. There is always at least one set. */
export interface SetTable {
  /** The index of the winning team. */
  readonly winner?: number;
  readonly sets: number;
  /** For each team, one score per set. */
  readonly scores: readonly (readonly string[])[];
}

const MAX_SETS = 5;
/** The scores that a set starts with. */
const [WON, LOST] = ['6', '0'];

export function emptySetTable(teams: number): SetTable {
  return { sets: 1, scores: Array.from({ length: teams }, () => [LOST]) };
}

/** A new winner wins every set, which replaces the scores that were typed before. */
export function withWinner(table: SetTable, winner: number): SetTable {
  if (winner === table.winner) return table;
  const scores = table.scores.map((sets, team) => sets.map(() => (team === winner ? WON : LOST)));
  return { ...table, winner, scores };
}

export function withMoreSets({ winner, sets, scores }: SetTable): SetTable {
  if (sets === MAX_SETS) return { winner, sets, scores };
  const more = scores.map((typed, team) => [...typed, team === winner ? WON : LOST]);
  return { winner, sets: sets + 1, scores: more };
}

export function withFewerSets(table: SetTable): SetTable {
  if (table.sets === 1) return table;
  const sets = table.sets - 1;
  return { ...table, sets, scores: table.scores.map((typed) => typed.slice(0, sets)) };
}

export function withScore(table: SetTable, team: number, set: number, typed: string): SetTable {
  return { ...table, scores: table.scores.with(team, table.scores[team]!.with(set, typed)) };
}

/** The scores of both teams. Empty fields count as 0. */
export function playedScores({ scores }: SetTable): [number[], number[]] {
  const [one = [], other = []] = scores.map((typed) => typed.map((score) => Number(score) || 0));
  return [one, other];
}
