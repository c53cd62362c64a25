/*
 * Loads the enabled questions and keeps those in the categories of the club that is stored for the
 * member.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable, switchMap } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { ParentClubInfo } from '../parent-club/parent-club-info.ts';
import { type FaqEntry, faqPath, inCategories } from './faq-entry.ts';

@Injectable({ providedIn: 'root' })
export class Faq {
  private readonly firebase = inject(FirebaseService);
  private readonly parentClub = inject(ParentClubInfo);

  /** Questions in the categories that the member's club has chosen. */
  ofClub(): Observable<FaqEntry[]> {
    return this.firebase
      .getAllWithQuery<FaqEntry>(faqPath, { orderByChild: 'IsEnable', equalTo: true })
      .pipe(
        switchMap(async (entries) => {
          // Read again for each list of questions, so a changed club counts from the next one.
          // Without a stored club the result is empty, whereas an empty text of categories would
          // select every question.
          const club = await this.parentClub.stored();
          return club ? inCategories(entries, asText(club.MemberFAQ)) : [];
        }),
        map((entries) =>
          entries.map((entry) => parseRecord(entry, { HelpHeader: asText, HelpDetails: asText })),
        ),
      );
  }
}
