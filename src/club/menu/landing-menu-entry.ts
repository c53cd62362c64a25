/** An entry of the menu on the club's landing page. */
export interface LandingMenuEntry {
  /** Registry name of the page that it opens; empty for a web address. */
  Component?: string;
  DisplayName?: string;
  /** Address of its icon. */
  ImagePath?: string;
  RedirectedUrl?: string;
  IsEnable?: boolean;
}

export function landingMenuPath(parentClubKey: string): string {
  return `Menu/Type2/${parentClubKey}`;
}

/** The page of the businesses around the club changes places with the first entry. */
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

/** The web address that an entry opens. Some hold the empty form of the administration's field. */
export function webPageOf({ RedirectedUrl }: LandingMenuEntry): string | undefined {
  return RedirectedUrl === 'http://www.' ? undefined : RedirectedUrl || undefined;
}
