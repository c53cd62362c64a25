import type { Listed } from '../../services/cloud/database-door.ts';
import { readRecord, records, text } from '../../services/cloud/read-record.ts';
import { type HeadlineMarks, headlineOf } from './headline.ts';

export interface NewsPicture {
  ImageURL?: string;
  ImageCaption?: string;
  ImageDescription?: string;
}

/** Something that the club tells its members. */
export interface NewsItem extends HeadlineMarks, NewsPicture {
  ImageTitle: string;
  CategoryName?: string;
  /** Epoch milliseconds, or a moment as text. */
  Createddate?: number | string;
  ParentClubKey?: string;
  ParentClubName?: string;
  OtherImages?: Readonly<Record<string, NewsPicture>> | readonly NewsPicture[];
}

export type ListedNews = Listed<NewsItem>;

interface NewsFeed {
  readonly headline: ListedNews | undefined;
  /** The oldest first. Headlines of before are not among them. */
  readonly others: readonly ListedNews[];
}

export function newsFeed(items: readonly ListedNews[]): NewsFeed {
  return {
    headline: headlineOf(items),
    others: items.filter(({ IsEnable, IsHeadLine }) => IsEnable === true && IsHeadLine !== true),
  };
}

export function readNews<Item extends NewsItem>(item: Item): Item {
  return readRecord<NewsItem>(item, {
    ...{ ImageTitle: text, ImageURL: text, ImageCaption: text, ImageDescription: text },
    ...{ CategoryName: text, ParentClubKey: text, ParentClubName: text },
    OtherImages: (pictures) => Object.values(records<NewsPicture>(pictures)),
  }) as Item;
}
