import { to12HourClock } from '../../services/calendar/clock-time.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import type { MatchResult, MatchTeam } from '../../services/web/match-records.ts';

/** A team with its part of the published result. */
export interface TeamWithResult extends MatchTeam {
  readonly IsWinner: boolean;
  /** Its score in each set. Empty if there are no scores. */
  readonly Sets_Points: readonly number[];
}

/**
 * Sorts teams by name, capitals first. The scores of a match are stored in this order, so
 * everything that reads or writes them must use it. Teams with the same name keep their order.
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

/** The teams in order. None is the winner until the result is published. */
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

/** "[6,4,7]:[3,6,5]" for the scores of two teams. */
export function resultDetails(scores: readonly (readonly number[])[]): string {
  return scores.map((sets) => JSON.stringify(sets)).join(':');
}

/** Scores that can't be read are left out, and the rest of the match still shows. */
function readScores(text: string): readonly number[] {
  try {
    const scores: unknown = JSON.parse(text);
    return Array.isArray(scores) && scores.every(Number.isFinite) ? (scores as number[]) : [];
  } catch {
    return [];
  }
}

/** Comments are stored on one line. */
export function storedComment(comment: string): string {
  return comment.replaceAll('\n', String.raw`\n`);
}

/** Restores the line breaks of a stored comment. */
export function commentText(stored: string | null | undefined): string {
  return (stored ?? '').replace(/\\n|\r\n?|\n/g, (found) => (found === '\n' ? ' ' : '\n'));
}

/** "05 Mar 2027, 06:30 PM" in the phone's time zone. Empty if the time is unknown. */
export function publishedAt({ CreatedAt }: MatchResult): string {
  const moment = new Date(Number(CreatedAt || NaN));
  const day = dateText(moment.getTime(), 'DD MMM YYYY');
  return day ? `${day}, ${to12HourClock(moment.toTimeString().slice(0, 5))}` : '';
}
