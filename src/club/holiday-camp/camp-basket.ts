/*
 * Counts the unpaid camp places of a whole family as a live number. Each family member gets a
 * separate query, and the latest results are added up whenever one of them changes.
 */
import { inject, Injectable } from '@angular/core';
import { combineLatest, map, type Observable, startWith } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { keepLast } from '../../services/cloud/keep-last.ts';
import type { FamilyMember } from '../member/family.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { memberCampsPath, type MemberHolidayCamp } from './member-camp.ts';

/** The family's camp places that wait to be paid. */
@Injectable({ providedIn: 'root' })
export class CampBasket {
  private readonly firebase = inject(FirebaseService);

  /** Follows every change; a child's places count as soon as they are read. */
  count(person: PersonKeys, family: readonly FamilyMember[]): Observable<number> {
    // The query selects active places, and the payment status is filtered here, since a Firebase
    // query can order by only one child. `startWith(0)` is needed because `combineLatest` stays
    // silent until every source has emitted.
    const counts = family.map(({ key }) =>
      this.firebase
        .getAllWithQuery<MemberHolidayCamp>(memberCampsPath(person, key), {
          orderByChild: 'IsActive',
          equalTo: true,
        })
        .pipe(
          map((camps) => camps.filter((camp) => camp.AmountPayStatus === 'Due').length),
          keepLast(),
          startWith(0),
        ),
    );
    return combineLatest(counts).pipe(map((due) => due.reduce((sum, one) => sum + one, 0)));
  }
}
