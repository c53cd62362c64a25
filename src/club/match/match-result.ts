import { to12HourClock } from '../../services/calendar/clock-time.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import type { MatchResult, MatchTeam } from '../../services/web/match-records.ts';

/** A team with what a published result says of it. */
export interface TeamWithResult extends MatchTeam {
  readonly IsWinner: boolean;
  /** What it has won in each set; empty when nobody has noted it. */
  readonly Sets_Points: readonly number[];
}

/**
 * By name, character by character, capitals first. Everybody who writes or reads the scores of a match
 * goes by this order; teams of one name stay as they come.
 */
export function teamsInOrder<Team extends Pick<MatchTeam, 'TeamName'>>(
  teams: readonly Team[],
): Team[] {
  return [...teams].sort(({ TeamName: one }, { TeamName: other }) =>
    (one ?? '') < (other ?? '') ? -1 : (one ?? '') > (other ?? '') ? 1 : 0,
  );
}

export function isPublished(result: MatchResult | null | undefined): result is MatchResult {
  return result?.ResultStatus === 1;
}

/** The teams in their order. Nobody has won before the result is published. */
export function teamsWithResults(
  teams: readonly MatchTeam[],
  result: MatchResult | null | undefined,
): TeamWithResult[] {
  const published = isPublished(result) ? result : undefined;
  const scores = (published?.ResultDetails ?? '').split(':').map(readScores);
  return teamsInOrder(teams).map((team, index) => ({
    ...team,
    IsWinner: published?.Winner?.Id === team.Id,
    Sets_Points: scores[index] ?? [],
  }));
}

/** "[6,4,7]:[3,6,5]" for the scores of two teams in their order. */
export function resultDetails(scores: readonly (readonly number[])[]): string {
  return scores.map((sets) => JSON.stringify(sets)).join(':');
}

/** Who has noted them badly costs the match its scores and nothing else. */
function readScores(text: string): readonly number[] {
  try {
    const scores: unknown = JSON.parse(text);
    return Array.isArray(scores) && scores.every(Number.isFinite) ? (scores as number[]) : [];
  } catch {
    return [];
  }
}

/** A comment as it is stored: on one line. */
export function storedComment(comment: string): string {
  return comment.replaceAll('\n', String.raw`\n`);
}

/** A stored comment as it was written. */
export function commentText(stored: string | null | undefined): string {
  return (stored ?? '').replace(/\\n|\r\n?|\n/g, (found) => (found === '\n' ? ' ' : '\n'));
}

/** "05 Mar 2027, 06:30 PM" by the phone's clock; empty where nobody knows when it was published. */
export function publishedAt({ CreatedAt }: MatchResult): string {
  const moment = new Date(Number(CreatedAt || NaN));
  const day = dateText(moment.getTime(), 'DD MMM YYYY');
  return day ? `${day}, ${to12HourClock(moment.toTimeString().slice(0, 5))}` : '';
}
