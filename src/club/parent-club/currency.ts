import { inject, Injectable } from '@angular/core';
import { concatMap, filter, type Observable, take } from 'rxjs';
import { PhoneStorage } from '../../phone/storage.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';

/** The club's currency: the symbol stands beside every amount, the code goes to the payment services. */
export interface Currency {
  CurrencySymbol: string;
  CurrencyCode: string;
}

@Injectable({ providedIn: 'root' })
export class ClubCurrency {
  private readonly firebase = inject(FirebaseService);
  private readonly storage = inject(PhoneStorage);

  /** Puts the club's first currency row into the phone's storage, as soon as there is one, and ends. */
  keepStored(parentClubKey: string): Observable<void> {
    return this.firebase.getAll<Currency>(`Currency/Type2/${parentClubKey}`).pipe(
      filter((rows) => rows.length > 0),
      take(1),
      concatMap(([currency]) => this.storage.set('Currency', JSON.stringify(currency))),
    );
  }
}
