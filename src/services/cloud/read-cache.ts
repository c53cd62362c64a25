import { inject, Injectable } from '@angular/core';
import { filter, from, type MonoTypeOperatorFunction, type Observable, tap } from 'rxjs';
import { PhoneStorage } from '../../phone/storage.ts';
import { beginWith } from './begin-with.ts';

/**
 * What some reads answered when the app last ran, so that it can show itself before the club has
 * answered. Only for what harms nobody when it is old, and concerns no member.
 */
@Injectable({ providedIn: 'root' })
export class ReadCache {
  private readonly storage = inject(PhoneStorage);

  /** Begins with the last answer under this name, and goes on as soon as the read has another one. */
  cachedFirst<T>(name: string): MonoTypeOperatorFunction<T> {
    return (read) => read.pipe(this.store(name), beginWith<T>(this.cached(name)));
  }

  /** For whoever has to know which answer is the last one: that alone. None at the first start. */
  cached<T>(name: string): Observable<T> {
    return from(this.storage.get<T>(name)).pipe(filter((answer) => answer !== null));
  }

  store<T>(name: string): MonoTypeOperatorFunction<T> {
    // Without room for it the next start only waits for the club.
    return tap((answer) => void this.storage.set(name, answer).catch(() => undefined));
  }
}
