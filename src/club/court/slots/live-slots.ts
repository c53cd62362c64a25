import { computed, ElementRef, inject, type Signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { defer, filter, map, skip } from 'rxjs';
import { today } from '../../../services/calendar/calendar-day.ts';
import { injectNow } from '../../../services/calendar/current-time.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { PageVisits } from '../../../services/navigation/page-visits.ts';
import { NestCourtbooking } from '../../../services/web/nest/nest-courtbooking.ts';
import type { BookingSetup } from '../booking-setup.ts';
import { slotQuery, type SlotSearch, slotsFromResponse } from './slot-search.ts';

/**
 * The slots that the platform's service finds. Today's are requested again every full hour, because
 * the service leaves out past ones. The previous slots stay until the new ones arrive.
 */
export function liveSlots(search: Signal<SlotSearch | undefined>) {
  const nest = inject(NestCourtbooking);
  refreshEveryHour(() => search()?.day === today());
  return liveRead(() => {
    const current = search();
    return (
      current &&
      defer(() => nest.slots<BookingSetup>(slotQuery(current))).pipe(map(slotsFromResponse))
    );
  });
}

/** Refreshes the calling component as if the member had just returned to it. */
function refreshEveryHour(isNeeded: () => boolean): void {
  const component = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const visits = inject(PageVisits);
  const now = injectNow();
  toObservable(computed(() => now().getHours()))
    .pipe(skip(1), filter(isNeeded), takeUntilDestroyed())
    .subscribe(() => visits.markRevisited(component));
}
