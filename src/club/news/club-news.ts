import { inject, Injectable } from '@angular/core';
import { map, type Observable, scan } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asText, type FieldParsers, parseRecord } from '../../services/cloud/parse-record.ts';
import { type ClubVideo, type ListedVideo, readVideo, videosPath } from './club-video.ts';
import { type HeadlineMarks, headlineOf } from './headline.ts';
import { type ListedNews, type NewsItem, readNews } from './news-item.ts';

const activeOnly = { orderByChild: 'IsActive', equalTo: true };

function newsPath(parentClubKey: string): string {
  return `News&Events/${parentClubKey}`;
}

/**
 * The club's news and videos. A headline is null until the club has one. If the club removes it,
 * the last one stays until there is a new one.
 */
@Injectable({ providedIn: 'root' })
export class ClubNews {
  private readonly firebase = inject(FirebaseService);

  /** Active news, the oldest first. */
  active(parentClubKey: string): Observable<ListedNews[]> {
    return this.firebase
      .getAllWithQuery<NewsItem>(newsPath(parentClubKey), activeOnly)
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

  /** All videos, even inactive ones, the oldest first. */
  videos(parentClubKey: string): Observable<ListedVideo[]> {
    return this.firebase
      .getAll<ClubVideo>(videosPath(parentClubKey))
      .pipe(map((videos) => videos.map(readVideo)));
  }

  private headlineAt<Item extends HeadlineMarks>(
    path: string,
    parsers: FieldParsers<Item>,
  ): Observable<Item | null> {
    return this.firebase.getAllWithQuery<Item>(path, activeOnly).pipe(
      map(headlineOf),
      scan((shown: Item | null, item) => (item ? parseRecord(item, parsers) : shown), null),
    );
  }
}
