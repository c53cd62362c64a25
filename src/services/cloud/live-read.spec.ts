/*
 * Checks when the reads of a page start, end and start again, with an in-memory database that
 * fails reads of Bills at first. The page holds a live read that follows an input, a read that
 * completes after one result, and one that uses only the retry operator. `visit` sends the page's
 * enter event a number of times, and `shown` then takes a snapshot of the reads.
 */
import { Component, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { defer } from 'rxjs';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { waitUntilStable } from '../../testing/wait-until-stable.ts';
import { PageVisits } from '../navigation/page-visits.ts';
import { DATABASE } from './database.ts';
import { FirebaseService } from './firebase-service.ts';
import { liveRead } from './live-read.ts';
import { retryOnRevisit } from './retry-on-revisit.ts';

/** Requests to a web service, which responds once. */
let requestCount: number;

@Component({ selector: 'club-page', template: '' })
class Page {
  readonly path = input('Bills');
  private readonly firebase = inject(FirebaseService);

  readonly live = liveRead(() => this.firebase.live(this.path()));
  /**
   * `defer` runs the function at each subscription, so the count tells how often this read was
   * started.
   */
  readonly once = liveRead(() => defer(async () => ++requestCount));
  readonly kept = toSignal(this.firebase.live('Bills').pipe(retryOnRevisit()));
}

let database: MemoryDatabase;
let page: ComponentFixture<Page>;

beforeEach(() => {
  allowLoggedError('A read failed');
  requestCount = 0;
  database = new MemoryDatabase({ Bills: 12, Dues: 7 });
  database.failingReads = ['Bills'];
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
  page = TestBed.createComponent(Page);
  document.body.append(page.nativeElement as HTMLElement);
});

async function visit(times: number): Promise<void> {
  await waitUntilStable(page);
  for (let count = 0; count < times; count++) {
    (page.nativeElement as HTMLElement).dispatchEvent(new Event('ionViewDidEnter'));
    // A failed read listens for just one revisit and listens again after its next failure. Without
    // this pause, the next event could come too early and be missed.
    await new Promise((resolve) => setTimeout(resolve));
  }
  await waitUntilStable(page);
}

const shown = () => {
  const { live, once, kept } = page.componentInstance;
  return [live.state(), live(), kept(), once()];
};

it('starts a read again at the next visit, but only if it has ended', async () => {
  await visit(1);
  // The first event doesn't count as a return, so the request has run once. The next 19 bring it
  // to 20, and the last 20 to 40.
  expect(shown()).toEqual(['failed', undefined, undefined, 1]);
  await visit(19);
  expect([shown(), database.openReads]).toEqual([['failed', undefined, undefined, 20], []]);

  database.failingReads = [];
  await visit(20);
  expect(shown()).toEqual(['loaded', 12, 12, 40]);
  // One read belongs to `live` and one to `kept`. Both are still open, so the other visits must
  // not have added more.
  expect(database.openReads).toEqual(['Bills', 'Bills']);

  page.destroy();
  // A revisit after the page is gone must start nothing, so the count stays at 40.
  TestBed.inject(PageVisits).markRevisited(document.body);
  expect([database.openReads, requestCount]).toEqual([[], 40]);
});

it('reads something else when its source changes, and drops the earlier result', async () => {
  page.componentRef.setInput('path', 'Dues');
  await visit(1);
  expect(shown().slice(0, 2)).toEqual(['loaded', 7]);
  // Offline, the read of Bills can't respond, which makes the state in between visible. The 7 from
  // Dues must not remain under the new path.
  database.online = false;
  page.componentRef.setInput('path', 'Bills');
  await waitUntilStable(page);
  expect(shown().slice(0, 2)).toEqual(['loading', undefined]);
});
