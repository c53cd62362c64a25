import { computed, inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filter, interval, map, merge, type Observable, share } from 'rxjs';
import { PhoneForeground } from '../../phone/foreground.ts';
import { injectIsPageVisible, injectPageRevisits } from '../navigation/page-visits.ts';
import { type CalendarDay, calendarDay, type RawDate } from './calendar-day.ts';
import { timeAgo } from './time-ago.ts';

/** All pages share one timer. */
const everyMinute = interval(60_000).pipe(share());

/** Emits when the member returns to the calling page or, with the page open, to the app. */
export function injectReturns(): Observable<void> {
  const appReturns = inject(PhoneForeground).returned.pipe(filter(injectIsPageVisible()));
  return merge(injectPageRevisits(), appReturns);
}

/**
 * The current time for the calling page. It's updated every minute while the member sees the page,
 * and when they return to it.
 */
export function injectNow(): Signal<Date> {
  const minutes = everyMinute.pipe(filter(injectIsPageVisible()));
  const times = merge(injectReturns(), minutes).pipe(map(() => new Date()));
  return toSignal(times, { initialValue: new Date() });
}

/** The date of `injectNow`. It only changes when the day does, so fewer signals run again. */
export function injectToday(): Signal<CalendarDay> {
  const now = injectNow();
  return computed(() => calendarDay(now().getTime())!);
}

/**
 * `timeAgo` for the calling page's template. The age is updated like `injectNow`. Records can arrive
 * after that time, so each age counts up to the moment when it's shown.
 */
export function injectTimeAgo(): (date: RawDate | undefined) => string {
  const now = injectNow();
  return (date) => {
    now();
    return timeAgo(date);
  };
}
