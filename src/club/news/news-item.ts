/*
 * Describes a club's news records and prepares them for display: readNews parses the fields of one
 * item, and newsFeed divides a list of items into the headline and the rest.
 */
import type { WithKey } from '../../services/cloud/database.ts';
import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { type HeadlineMarks, headlineOf } from './headline.ts';

export interface NewsPicture {
  ImageURL?: string;
  ImageCaption?: string;
  ImageDescription?: string;
}

export interface NewsItem extends HeadlineMarks, NewsPicture {
  ImageTitle: string;
  CategoryName?: string;
  /** Epoch milliseconds, or a date as text. */
  Createddate?: number | string;
  ParentClubKey?: string;
  ParentClubName?: string;
  OtherImages?: Readonly<Record<string, NewsPicture>> | readonly NewsPicture[];
}

export type ListedNews = WithKey<NewsItem>;

interface NewsFeed {
  readonly headline: ListedNews | undefined;
  /** The oldest first. Earlier headlines aren't included. */
  readonly others: readonly ListedNews[];
}

/**
 * Items that aren't enabled appear in neither part. If A and B are both enabled headlines, in that
 * order, B is the headline and A is left out.
 */
export function newsFeed(items: readonly ListedNews[]): NewsFeed {
  return {
    headline: headlineOf(items),
    others: items.filter(({ IsEnable, IsHeadLine }) => IsEnable === true && IsHeadLine !== true),
  };
}

export function readNews<Item extends NewsItem>(item: Item): Item {
  return parseRecord<NewsItem>(item, {
    ImageTitle: asText,
    ImageURL: asText,
    ImageCaption: asText,
    ImageDescription: asText,
    CategoryName: asText,
    ParentClubKey: asText,
    ParentClubName: asText,
    // Object.values drops the keys, so the pictures come out as a plain list even if they were
    // stored by key.
    OtherImages: (pictures) => Object.values(asRecords<NewsPicture>(pictures)),
  }) as Item;
}
