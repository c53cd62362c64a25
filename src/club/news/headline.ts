/** How the club's administrators place a news item or a video. */
export interface HeadlineMarks {
  IsActive?: boolean;
  IsEnable?: boolean;
  IsHeadLine?: boolean;
}

/** The one that the home screen shows: of several, the newest. */
export function headlineOf<Item extends HeadlineMarks>(items: readonly Item[]): Item | undefined {
  return items.findLast(({ IsEnable, IsHeadLine }) => IsEnable === true && IsHeadLine === true);
}
