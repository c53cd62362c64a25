/*
 * Provides a club's enabled landing menu entries as a stream: the query picks the records whose
 * IsEnable is true, the text fields of each are parsed, and businessesFirst then settles the
 * order.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { businessesFirst, type LandingMenuEntry, landingMenuPath } from './landing-menu-entry.ts';

/**
 * Only the fields listed here get a parser, so a new text field of an entry has to be added too.
 */
const texts = { Component: asText, DisplayName: asText, ImagePath: asText, RedirectedUrl: asText };

@Injectable({ providedIn: 'root' })
export class LandingMenu {
  private readonly firebase = inject(FirebaseService);

  live(parentClubKey: string): Observable<WithKey<LandingMenuEntry>[]> {
    return this.firebase
      .getAllWithQuery<LandingMenuEntry>(landingMenuPath(parentClubKey), {
        orderByChild: 'IsEnable',
        equalTo: true,
      })
      .pipe(map((entries) => businessesFirst(entries.map((entry) => parseRecord(entry, texts)))));
  }
}
