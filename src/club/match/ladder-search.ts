import type { LadderRow } from '../../services/web/match-records.ts';

/** Searches first names and ranks. "1" finds the ranks 1, 10 and 21. */
export function searchLadder(text: string, rows: readonly LadderRow[]): readonly LadderRow[] {
  if (!text.trim()) return rows;
  const searched = text.toLowerCase();
  return rows.filter(
    ({ FirstName, rank }) =>
      FirstName?.toLowerCase().includes(searched) || `${rank ?? ''}`.includes(searched),
  );
}
