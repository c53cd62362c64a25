import { inject, Injectable } from '@angular/core';
import { filter, from, type MonoTypeOperatorFunction, type Observable, tap } from 'rxjs';
import { PhoneStorage } from '../../phone/storage.ts';
import { beginWith } from './begin-with.ts';

/**
 * Keeps the lists from some reads on the phone, so that the app can show something at its next
 * start before the club responds. Don't use it for members' data, or where an old result could do
 * harm.
 */
@Injectable({ providedIn: 'root' })
export class ReadCache {
  private readonly storage = inject(PhoneStorage);

  /** Emits the cached result first, then the results of the read if they differ. */
  cachedFirst<T extends readonly unknown[]>(name: string): MonoTypeOperatorFunction<T> {
    return (read) => read.pipe(this.store(name), beginWith<T>(this.cached(name)));
  }

  /** Emits only the cached result, or nothing at the first start. */
  cached<T extends readonly unknown[]>(name: string): Observable<T> {
    return from(this.storage.get<T>(name)).pipe(filter((result) => Array.isArray(result)));
  }

  store<T>(name: string): MonoTypeOperatorFunction<T> {
    // If the phone's storage is full, the next start waits for the club.
    return tap((result) => void this.storage.set(name, result).catch(() => undefined));
  }
}
