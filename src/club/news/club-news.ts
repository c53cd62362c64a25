import { inject, Injectable } from '@angular/core';
import { map, type Observable, scan } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asText, type FieldParsers, parseRecord } from '../../services/cloud/parse-record.ts';
import { type ClubVideo, type ListedVideo, readVideo, videosPath } from './club-video.ts';
import { type HeadlineMarks, headlineOf } from './headline.ts';
import { type ListedNews, type NewsItem, readNews } from './news-item.ts';

const activeOnes = { orderByChild: 'IsActive', equalTo: true };

function newsPath(parentClubKey: string): string {
  return `News&Events/${parentClubKey}`;
}

/**
 * What the club tells its members. A headline is null where there is none; who shows one keeps it
 * until there is another.
 */
@Injectable({ providedIn: 'root' })
export class ClubNews {
  private readonly firebase = inject(FirebaseService);

  /** All that is active, the oldest first. */
  active(parentClubKey: string): Observable<ListedNews[]> {
    return this.firebase
      .getAllWithQuery<NewsItem>(newsPath(parentClubKey), activeOnes)
      .pipe(map((items) => items.map(readNews)));
  }

  headline(parentClubKey: string): Observable<NewsItem | null> {
    return this.headlineAt<NewsItem>(newsPath(parentClubKey), {
      ImageTitle: asText,
      ImageURL: asText,
    });
  }

  headlineVideo(parentClubKey: string): Observable<ClubVideo | null> {
    return this.headlineAt<ClubVideo>(videosPath(parentClubKey), {
      VideoTitle: asText,
      VideoURL: asText,
    });
  }

  /** All that there are, the oldest first. */
  videos(parentClubKey: string): Observable<ListedVideo[]> {
    return this.firebase
      .getAll<ClubVideo>(videosPath(parentClubKey))
      .pipe(map((videos) => videos.map(readVideo)));
  }

  private headlineAt<Item extends HeadlineMarks>(
    path: string,
    parsers: FieldParsers<Item>,
  ): Observable<Item | null> {
    return this.firebase.getAllWithQuery<Item>(path, activeOnes).pipe(
      map(headlineOf),
      scan((shown: Item | null, item) => (item ? parseRecord(item, parsers) : shown), null),
    );
  }
}
