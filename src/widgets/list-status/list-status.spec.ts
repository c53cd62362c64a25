import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { DATABASE } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { DATABASE_TIMEOUT } from '../../services/cloud/fresh-records.ts';
import { liveRead } from '../../services/cloud/live-read.ts';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { ListStatus } from './list-status.ts';

/** A page as all are that show a list. */
@Component({
  selector: 'club-bills',
  imports: [ListStatus],
  template: `
    @for (bill of bills(); track bill.$key) {
      <p>{{ bill.$key }}</p>
    }
    <club-list-status [of]="bills" heading="No bills"><p>Ask at the desk.</p></club-list-status>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class BillList {
  private readonly firebase = inject(FirebaseService);
  protected readonly bills = liveRead(() => this.firebase.getAll('Billing'));
}

let database: MemoryDatabase;
let page: ComponentFixture<BillList>;

beforeEach(() => {
  vi.useFakeTimers();
  allowLoggedError('A read was refused');
  database = new MemoryDatabase({ Billing: { balls: { Amount: 12 } } });
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
});
const element = () => page.nativeElement as HTMLElement;
const texts = () =>
  [...element().querySelectorAll('p, b, button, span')].map(({ textContent }) => textContent);
const pass = (time: number) => vi.advanceTimersByTimeAsync(time);

async function openPage(): Promise<void> {
  page = TestBed.createComponent(BillList);
  page.autoDetectChanges();
  await pass(100);
}

const unanswered = ["We can't reach the club", 'Try again'];

it.each<{ when: string; change: () => void; after?: number; shows: string[] }>([
  { when: 'the answer has come', change: () => {}, shows: ['balls'] },
  {
    when: 'there are none',
    change: () => database.records.write('Billing', null),
    shows: ['No bills', 'Ask at the desk.'],
  },
  {
    when: 'the club refuses',
    change: () => (database.refusedReads = ['Billing']),
    shows: unanswered,
  },
  { when: 'the answer takes a moment', change: () => (database.online = false), shows: [] },
  {
    when: 'the answer takes longer',
    change: () => (database.online = false),
    after: 1000,
    shows: ['Loading'],
  },
  {
    when: 'no answer comes',
    change: () => (database.online = false),
    after: DATABASE_TIMEOUT,
    shows: unanswered,
  },
])('shows $shows when $when', async ({ change, after = 0, shows }) => {
  change();
  await openPage();
  await pass(after);
  expect(texts()).toEqual(shows);
});

it('reads again what was refused when the member asks for it', async () => {
  database.refusedReads = ['Billing'];
  await openPage();
  database.refusedReads = [];
  element().querySelector('button')!.click();
  await pass(100);
  expect(texts()).toEqual(['balls']);
});

it('waits again, then follows the answer, when the member tries again without a connection', async () => {
  database.online = false;
  await openPage();
  await pass(DATABASE_TIMEOUT);
  element().querySelector('button')!.click();
  await pass(1000);
  expect(texts()).toEqual(['Loading']);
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
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class FoundBills extends BillList {
  readonly found = signal<readonly string[]>(['balls', 'bibs', 'towel']);
}

it('tells a screen reader how many a search has found, once the member has paused', async () => {
  const search = TestBed.createComponent(FoundBills);
  search.autoDetectChanges();
  document.body.append(search.nativeElement as HTMLElement);
  const told = () => document.querySelector('body > [role=status]')?.textContent;
  await pass(2000);
  expect(told()).toBeUndefined();
  search.nativeElement.querySelector('input').focus();
  search.componentInstance.found.set(['balls', 'bibs']);
  await pass(300);
  search.componentInstance.found.set(['balls']);
  await pass(1000);
  expect(told()).toBe('1 found');
});
