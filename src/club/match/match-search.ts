import type { MatchRecord } from '../../services/web/match-records.ts';

/**
 * Searches titles and activities for the text, and hosts for exactly this name. Spaces count, but
 * upper and lower case don't. Spaces alone find every match.
 */
export function searchMatches<Match extends MatchRecord>(
  text: string,
  matches: readonly Match[],
): readonly Match[] {
  if (!text.trim()) return matches;
  const searched = text.toLowerCase();
  return matches.filter(
    ({ MatchTitle, Activity, Hosts }) =>
      [MatchTitle, Activity?.ActivityName].some((name) => name?.toLowerCase().includes(searched)) ||
      Hosts?.some(({ Name }) => Name?.toLowerCase() === searched),
  );
}
