import type { WithKey } from '../../services/cloud/database.ts';
import { asText, parseRecord } from '../../services/cloud/parse-record.ts';
import type { HeadlineMarks } from './headline.ts';

/** A video that the club shows its members. */
export interface ClubVideo extends HeadlineMarks {
  VideoTitle: string;
  /** As the club entered it: usually a page with the video, not the player itself. */
  VideoURL?: string;
  VideoDescription?: string;
  /** Name of the activity that it belongs to. */
  AssociatedActivity?: string;
  ParentClubKey?: string;
  ParentClubName?: string;
  /** Epoch milliseconds. */
  Createddate?: number;
  /** Epoch milliseconds. */
  UpdatedDate?: number;
}

export type ListedVideo = WithKey<ClubVideo>;

export function videosPath(parentClubKey: string): string {
  return `Videos/${parentClubKey}`;
}

export function readVideo<Video extends ClubVideo>(video: Video): Video {
  return parseRecord<ClubVideo>(video, {
    VideoTitle: asText,
    VideoURL: asText,
    VideoDescription: asText,
    AssociatedActivity: asText,
    ParentClubKey: asText,
    ParentClubName: asText,
  }) as Video;
}

interface VideoFeed {
  readonly headline: ListedVideo | undefined;
  /** Sorted by the latest change. Earlier headlines aren't included. */
  readonly others: readonly ListedVideo[];
}

export function videoFeed(videos: readonly ListedVideo[]): VideoFeed {
  const active = videos.filter(({ IsActive }) => IsActive === true);
  const changedAt = ({ UpdatedDate }: ClubVideo) => Number(UpdatedDate) || 0;
  return {
    headline: active.findLast(({ IsHeadLine }) => IsHeadLine === true),
    others: active
      .filter(({ IsHeadLine }) => IsHeadLine !== true)
      .sort((one, other) => changedAt(other) - changedAt(one)),
  };
}
