import { inject, Injectable } from '@angular/core';
import { map, type Observable, scan } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { readRecord, type Readers, text } from '../../services/cloud/read-record.ts';
import { type HeadlineMarks, headlineOf } from './headline.ts';

export interface NewsItem extends HeadlineMarks {
  ImageTitle: string;
  ImageURL?: string;
}

export interface ClubVideo extends HeadlineMarks {
  VideoTitle: string;
  VideoURL?: string;
}

export function newsPath(parentClubKey: string): string {
  return `News&Events/${parentClubKey}`;
}

export function videosPath(parentClubKey: string): string {
  return `Videos/${parentClubKey}`;
}

/**
 * What the club has to tell first; null where there is nothing. Who shows a headline keeps it until
 * there is another.
 */
@Injectable({ providedIn: 'root' })
export class ClubNews {
  private readonly firebase = inject(FirebaseService);

  headline(parentClubKey: string): Observable<NewsItem | null> {
    return this.headlineAt<NewsItem>(newsPath(parentClubKey), { ImageTitle: text, ImageURL: text });
  }

  headlineVideo(parentClubKey: string): Observable<ClubVideo | null> {
    return this.headlineAt<ClubVideo>(videosPath(parentClubKey), {
      VideoTitle: text,
      VideoURL: text,
    });
  }

  private headlineAt<Item extends HeadlineMarks>(
    path: string,
    readers: Readers<Item>,
  ): Observable<Item | null> {
    return this.firebase
      .getAllWithQuery<Item>(path, { orderByChild: 'IsActive', equalTo: true })
      .pipe(
        map(headlineOf),
        scan((shown: Item | null, item) => (item ? readRecord(item, readers) : shown), null),
      );
  }
}
