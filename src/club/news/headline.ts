/** The club's administrators set these for a news item or a video. */
export interface HeadlineMarks {
  IsActive?: boolean;
  IsEnable?: boolean;
  IsHeadLine?: boolean;
}

/** The latest headline, which the home screen shows. */
export function headlineOf<Item extends HeadlineMarks>(items: readonly Item[]): Item | undefined {
  return items.findLast(({ IsEnable, IsHeadLine }) => IsEnable === true && IsHeadLine === true);
}
