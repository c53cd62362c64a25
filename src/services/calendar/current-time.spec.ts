/*
 * Checks when a page's time, date and live read are updated: each minute, on a return to the app,
 * and when a page above it closes. A small page component holds all three, and `shown` reads them
 * together. The time follows the clock while the page is visible, but the read is repeated only on
 * a return on another day.
 */
import { Component } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { defer } from 'rxjs';
import { comeBackAfter } from '../../testing/come-back-after.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { showPage } from '../../testing/screen.ts';
import { DATABASE } from '../cloud/database.ts';
import { liveRead } from '../cloud/live-read.ts';
import { PageVisits } from '../navigation/page-visits.ts';
import { injectNow, injectToday } from './current-time.ts';

const HOUR = 60 * 60_000;

/**
 * `defer` calls its function for each subscription, so this counts how often `liveRead` has read.
 */
let requestCount: number;

@Component({ selector: 'club-page', template: '' })
class Page {
  readonly now = injectNow();
  readonly today = injectToday();
  /** Like a request to a web service, which emits only once. */
  readonly answer = liveRead(() => defer(async () => ++requestCount));
}

let page: ComponentFixture<Page>;
const shown = () => {
  const { now, today, answer } = page.componentInstance;
  return [today(), now().getHours(), answer()];
};

// The timers have to be faked before the page is shown, because its subscription starts the shared
// interval. `setTimeout` stays real.
beforeEach(async () => {
  requestCount = 0;
  // The clocks change on the next day.
  vi.useFakeTimers({
    toFake: ['Date', 'setInterval', 'clearInterval'],
    now: new Date(2027, 2, 27, 21),
  });
  TestBed.configureTestingModule({
    providers: [{ provide: DATABASE, useValue: new MemoryDatabase() }],
  });
  page = await showPage(Page);
});

it('updates the time when the app is reopened, and reads again on another day', async () => {
  // This moves the clock without running any timers, so the page still shows 21 until the member
  // returns.
  vi.setSystemTime(new Date(2027, 2, 27, 23));
  expect(shown()).toEqual(['2027-03-27', 21, 1]);
  await comeBackAfter(0);
  expect(shown()).toEqual(['2027-03-27', 23, 1]);
  await comeBackAfter(1);
  expect(shown()).toEqual(['2027-03-28', 23, 2]);
  await comeBackAfter(0);
  expect(shown()).toEqual(['2027-03-28', 23, 2]);
});

it('follows the time while the page is open, but only reads again when the member returns', async () => {
  vi.advanceTimersByTime(2 * HOUR);
  await page.whenStable();
  expect(shown()).toEqual(['2027-03-27', 23, 1]);
  // Midnight passes with the page open. The date changes, but the count stays at 1.
  vi.advanceTimersByTime(HOUR);
  await page.whenStable();
  expect(shown()).toEqual(['2027-03-28', 0, 1]);
});

it('updates the time of a covered page when the page above it closes', async () => {
  const { classList } = page.nativeElement as HTMLElement;
  // This class marks the page as covered, so neither the timer nor a return to the app updates it.
  classList.add('ion-page-hidden');
  await comeBackAfter(1);
  expect(shown()).toEqual(['2027-03-27', 21, 1]);
  classList.remove('ion-page-hidden');
  vi.setSystemTime(new Date(2027, 2, 28, 8));
  TestBed.inject(PageVisits).markRevisited(document.body);
  expect(shown().slice(0, 2)).toEqual(['2027-03-28', 8]);
});
