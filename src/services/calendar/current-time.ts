import { computed, inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filter, map, merge } from 'rxjs';
import { PhoneForeground } from '../../phone/foreground.ts';
import { injectIsPageVisible, injectPageRevisits } from '../navigation/page-visits.ts';
import { type CalendarDay, calendarDay } from './calendar-day.ts';

/**
 * The time by which the calling page shows what is still to come: that of the member's last look. A
 * phone keeps a page for days, and whoever comes back to it or to the app finds what is offered now.
 */
export function injectNow(): Signal<Date> {
  const isPageVisible = injectIsPageVisible();
  const appReturns = inject(PhoneForeground).returned.pipe(filter(isPageVisible));
  const looks = merge(injectPageRevisits(), appReturns);
  return toSignal(looks.pipe(map(() => new Date())), { initialValue: new Date() });
}

/** The day of `injectNow`. What is made of it changes only with the day. */
export function injectToday(): Signal<CalendarDay> {
  const now = injectNow();
  return computed(() => calendarDay(now().getTime())!);
}
