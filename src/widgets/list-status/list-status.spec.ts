/*
 * Tests what a list's status shows while a live read loads, succeeds, fails or gets no answer, and
 * what it announces during a search. The pages read from a database in memory that tests can take
 * offline or make fail. Time is faked, so each delay passes only when a test calls `pass`, and a
 * test must set up the database before it opens the page.
 */
import { Component, inject, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { DATABASE } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { DATABASE_TIMEOUT } from '../../services/cloud/fresh-records.ts';
import { liveRead } from '../../services/cloud/live-read.ts';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { ListStatus } from './list-status.ts';

@Component({
  selector: 'club-bills',
  imports: [ListStatus],
  template: `
    @for (bill of bills(); track bill.$key) {
      <p>{{ bill.$key }}</p>
    }
    <club-list-status [of]="bills" heading="No bills"><p>Ask at the desk.</p></club-list-status>
  `,
})
class BillList {
  private readonly firebase = inject(FirebaseService);
  protected readonly bills = liveRead(() => this.firebase.getAll('Billing'));
}

let database: MemoryDatabase;
let page: ComponentFixture<BillList>;

beforeEach(() => {
  vi.useFakeTimers();
  allowLoggedError('A read failed');
  database = new MemoryDatabase({ Billing: { balls: { Amount: 12 } } });
  // Has to come before the first `createComponent`, because providers can't be changed once the
  // test module is in use.
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
});
const element = () => page.nativeElement as HTMLElement;
/**
 * Collects bills and status texts alike, so an expected `['balls']` also proves that the status
 * adds no text of its own.
 */
const texts = () =>
  [...element().querySelectorAll('p, b, button, span')].map(({ textContent }) => textContent);
const pass = (time: number) => vi.advanceTimersByTimeAsync(time);

async function openPage(): Promise<void> {
  page = TestBed.createComponent(BillList);
  page.autoDetectChanges();
  // Long enough for a read from memory to finish, but too short for "Loading" to appear.
  await pass(100);
}

const unreachable = ["We can't reach the club", 'Try again'];

it.each<{ when: string; change: () => void; after?: number; shows: string[] }>([
  { when: 'the list has loaded', change: () => {}, shows: ['balls'] },
  {
    when: 'the list is empty',
    change: () => database.records.write('Billing', null),
    shows: ['No bills', 'Ask at the desk.'],
  },
  {
    when: 'the read fails',
    change: () => (database.failingReads = ['Billing']),
    shows: unreachable,
  },
  { when: 'loading takes a moment', change: () => (database.online = false), shows: [] },
  {
    when: 'loading takes longer',
    change: () => (database.online = false),
    after: 1000,
    shows: ['Loading'],
  },
  {
    when: 'the club does not respond',
    change: () => (database.online = false),
    after: DATABASE_TIMEOUT,
    shows: unreachable,
  },
])('shows $shows if $when', async ({ change, after = 0, shows }) => {
  change();
  await openPage();
  // Comes on top of the 100 ms in `openPage`, so "Loading" is checked after 1100 ms.
  await pass(after);
  expect(texts()).toEqual(shows);
});

it('starts a failed read again after a tap on "Try again"', async () => {
  database.failingReads = ['Billing'];
  await openPage();
  // Has to be cleared before the tap, or the new read would fail as well.
  database.failingReads = [];
  element().querySelector('button')!.click();
  await pass(100);
  expect(texts()).toEqual(['balls']);
});

it('shows the grey rows again if the member tries again while offline', async () => {
  database.online = false;
  await openPage();
  await pass(DATABASE_TIMEOUT);
  element().querySelector('button')!.click();
  await pass(1000);
  expect(texts()).toEqual(['Loading']);
  // The second read is still waiting, so the list appears without another tap.
  database.online = true;
  await pass(100);
  expect(texts()).toEqual(['balls']);
});

@Component({
  selector: 'club-found-bills',
  imports: [ListStatus],
  template: `
    <main>
      <input type="search" />
      <club-list-status [of]="bills" [rows]="found()" heading="No bills" />
    </main>
  `,
})
class FoundBills extends BillList {
  /**
   * Stands for the search results. It changes without a new read, so the status has to count these
   * rows and not the bills.
   */
  readonly found = signal<readonly string[]>(['balls', 'bibs', 'towel']);
}

it('makes a screen reader say the number of results after a pause in typing', async () => {
  const search = TestBed.createComponent(FoundBills);
  search.autoDetectChanges();
  document.body.append(search.nativeElement as HTMLElement);
  const announced = () => document.querySelector('body > [role=status]')?.textContent;
  await pass(2000);
  // The three rows at the start aren't announced, even after two seconds.
  expect(announced()).toBeUndefined();
  search.nativeElement.querySelector('input').focus();
  search.componentInstance.found.set(['balls', 'bibs']);
  // Shorter than the pause that the status waits for, so the count goes from 3 through 2 to 1
  // within one spell of typing.
  await pass(300);
  search.componentInstance.found.set(['balls']);
  await pass(1000);
  expect(announced()).toBe('1 found');
});
