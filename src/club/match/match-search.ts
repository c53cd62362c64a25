import type { MatchRecord } from '../../services/web/match-records.ts';

/**
 * The matches with the text in their title or activity. A host is found by the whole name only. The
 * text counts as it was typed, but for capitals; blanks alone find every match.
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
