/*
 * Passes events from `publish` to the current subscribers of `on` through one shared subject.
 * Nothing is replayed, so a page has to subscribe before the event is published.
 */
import { Injectable } from '@angular/core';
import { filter, map, type Observable, Subject } from 'rxjs';

/** Events between pages that don't import each other. */
type AppEvent = 'menu:updated' | 'GoToBasketPageEvent:Created';

@Injectable({ providedIn: 'root' })
export class AppEvents {
  private readonly events = new Subject<AppEvent>();

  publish(event: AppEvent): void {
    this.events.next(event);
  }

  on(event: AppEvent): Observable<void> {
    return this.events.pipe(
      filter((published) => published === event),
      map(() => undefined),
    );
  }
}
