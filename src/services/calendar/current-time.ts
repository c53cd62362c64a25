import { computed, inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filter, map, merge } from 'rxjs';
import { PhoneForeground } from '../../phone/foreground.ts';
import { injectIsPageVisible, injectPageRevisits } from '../navigation/page-visits.ts';
import { type CalendarDay, calendarDay } from './calendar-day.ts';

/**
 * The current time for the calling page. It's updated when the member returns to the page or the
 * app, because a phone can keep a page open for days.
 */
export function injectNow(): Signal<Date> {
  const isPageVisible = injectIsPageVisible();
  const appReturns = inject(PhoneForeground).returned.pipe(filter(isPageVisible));
  const returns = merge(injectPageRevisits(), appReturns);
  return toSignal(returns.pipe(map(() => new Date())), { initialValue: new Date() });
}

/** The date of `injectNow`. It only changes when the day does, so fewer signals run again. */
export function injectToday(): Signal<CalendarDay> {
  const now = injectNow();
  return computed(() => calendarDay(now().getTime())!);
}
