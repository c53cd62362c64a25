import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Listed } from '../../services/cloud/database-door.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { readRecord, text } from '../../services/cloud/read-record.ts';
import { businessesFirst, type LandingMenuEntry, landingMenuPath } from './landing-menu-entry.ts';

const texts = { Component: text, DisplayName: text, ImagePath: text, RedirectedUrl: text };

/** The menu of the club's landing page, as the club has set it up. */
@Injectable({ providedIn: 'root' })
export class LandingMenu {
  private readonly firebase = inject(FirebaseService);

  live(parentClubKey: string): Observable<Listed<LandingMenuEntry>[]> {
    return this.firebase
      .getAllWithQuery<LandingMenuEntry>(landingMenuPath(parentClubKey), {
        orderByChild: 'IsEnable',
        equalTo: true,
      })
      .pipe(map((entries) => businessesFirst(entries.map((entry) => readRecord(entry, texts)))));
  }
}
