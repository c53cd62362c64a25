import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { sortedByField } from '../../services/lists/sorting.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { type ClosedDays, closedDays, type Holiday, holidaysPath } from './club-holiday.ts';
import { type FinancialYear, yearsPath } from './financial-year.ts';

/** Days on which the clubs are closed. Not to be confused with holiday camps. */
@Injectable({ providedIn: 'root' })
export class Holidays {
  private readonly firebase = inject(FirebaseService);

  years(parentClubKey: string): Observable<WithKey<FinancialYear>[]> {
    return this.firebase.getAll(yearsPath(parentClubKey));
  }

  /** The holidays of the person's own club in one financial year. */
  of(person: PersonKeys, yearKey: string): Observable<ClosedDays[]> {
    return this.firebase
      .getAll<Partial<Holiday>>(holidaysPath(person, yearKey))
      .pipe(map((holidays) => sortedByField(holidays.map(closedDays), 'start')));
  }
}
