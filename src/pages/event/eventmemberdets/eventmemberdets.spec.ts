/*
 * Checks the page with a member's tickets for an event, both with and without the club's record of
 * the booking. The page is opened with the member's own copy, and the club's record is written
 * separately to the test database, so each value can be traced to its source.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, texts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { EventmemberdetsPage } from './eventmemberdets.ts';

const entry = {
  Key: 'one',
  EventKey: 'quiz',
  MemberKey: 'sam',
  ParentClubKey: 'pc',
  EventName: 'Quiz',
  StartDate: '2021-03-05',
  EndDate: '2021-03-05',
  StartTime: '19:30',
  EndTime: '10:30 PM',
  TransactionNo: 'own',
};
/**
 * Made up of the keys in entry: club, event, member and booking. If one of them changes here or
 * there, the page no longer finds the record.
 */
const path = 'Events/Admin/pc/quiz/Member/sam/one';
const line = { Category: 'Adult', TicketCount: 2, TicketCost: '20.00' };
const booking = {
  AmountPaid: '36.00',
  Discount: '4.00',
  TransactionDate: '2021-03-01',
  TicketType: { a: { TicketType: 'Entry', x: line } },
};

let club: PayingFamily;
let page: ComponentFixture<EventmemberdetsPage>;

async function open(): Promise<void> {
  page = await showPage(EventmemberdetsPage, { eventdets: entry });
}

beforeEach(async () => {
  club = new PayingFamily();
  TestBed.configureTestingModule({ providers: club.providers });
  await club.signIn();
});

it("shows the tickets and their payment from the club's own record", async () => {
  club.database.records.write(path, booking);
  await open();
  expect(texts('.money > *')).toEqual(['05-Mar-21', 'Start: 07:30 PM', 'End: 10:30 PM']);
  expect(texts('td')).toEqual(['2 x £20.00', '£40.00']);
  // Two tickets at 20.00 make 40.00, and a discount of 4.00 leaves 36.00 paid. The last value is
  // empty although the member's copy has a number, because the club's record takes precedence as a
  // whole.
  expect(texts('dd')).toEqual(['£40.00', '£4.00', '£36.00', '01-Mar', '']);
  // Written while the page is open, so the number can only appear if the read is live.
  club.database.records.write(`${path}/TransactionNo`, 'T1');
  await waitUntilStable(page);
  expect([texts('td'), texts('dd').at(-1)]).toEqual([['2 x £20.00', '£40.00'], 'T1']);
});

it("shows the transaction number from the member's copy if the event is gone", async () => {
  await open();
  expect([texts('td'), texts('dd')]).toEqual([[], ['£0.00', '', '', '', 'own']]);
});
