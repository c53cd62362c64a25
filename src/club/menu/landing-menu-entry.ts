/** An entry of the menu on the club's landing page. */
export interface LandingMenuEntry {
  /** Name of the page to open, as in the page registry. Empty if the entry opens a web page. */
  Component?: string;
  DisplayName?: string;
  /** URL of its icon. */
  ImagePath?: string;
  RedirectedUrl?: string;
  IsEnable?: boolean;
}

export function landingMenuPath(parentClubKey: string): string {
  return `Menu/Type2/${parentClubKey}`;
}

/** Swaps the entry for local businesses with the first entry. */
export function businessesFirst<Entry extends LandingMenuEntry>(
  entries: readonly Entry[],
): Entry[] {
  const ordered = [...entries];
  for (const [index, entry] of entries.entries()) {
    if (entry.Component !== 'BusinessPage') continue;
    ordered[index] = ordered[0]!;
    ordered[0] = entry;
  }
  return ordered;
}

/**
 * The web page that an entry opens, if any. "http://www." comes from a field that the club's
 * administrators left unfilled.
 */
export function webPageOf({ RedirectedUrl }: LandingMenuEntry): string | undefined {
  return RedirectedUrl === 'http://www.' ? undefined : RedirectedUrl || undefined;
}
