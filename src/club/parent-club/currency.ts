import { inject, Injectable, signal } from '@angular/core';
import { concatMap, filter, map, type Observable, take, tap } from 'rxjs';
import { PhoneStorage } from '../../phone/storage.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { type AnyAmount, shownAmount } from '../money/money.ts';

/** The club's currency. Amounts show the symbol, and payment services get the code. */
export interface Currency {
  CurrencySymbol: string;
  CurrencyCode: string;
}

export function currencyPath(parentClubKey: string): string {
  return `Currency/Type2/${parentClubKey}`;
}

@Injectable({ providedIn: 'root' })
export class ClubCurrency {
  private readonly firebase = inject(FirebaseService);
  private readonly storage = inject(PhoneStorage);
  private readonly known = signal<Currency | undefined>(undefined);

  /** Undefined until this phone has read the club's currency for the first time. */
  readonly current = this.known.asReadonly();

  constructor() {
    void this.restore();
  }

  /** Formats an amount for the screen: "£1,234.50". */
  format(amount: AnyAmount): string {
    return shownAmount(amount, this.known()?.CurrencySymbol ?? '');
  }

  /** Waits for the club's first currency row, saves it on the phone and completes. */
  saveToPhone(parentClubKey: string): Observable<void> {
    return this.firebase.getAll<Currency>(currencyPath(parentClubKey)).pipe(
      filter((rows) => rows.length > 0),
      take(1),
      map(([row]) => parseRecord<Currency>(row!, { CurrencySymbol: asText, CurrencyCode: asText })),
      tap((currency) => this.known.set(currency)),
      concatMap((currency) => this.storage.set('Currency', JSON.stringify(currency))),
    );
  }

  private async restore(): Promise<void> {
    const stored = await this.storage.getRecord<Currency>('Currency');
    if (stored && !this.known()) this.known.set(stored);
  }
}
