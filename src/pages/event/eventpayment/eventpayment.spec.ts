/*
 * Checks the payment page for event tickets, from the price on its button to the outcome of a
 * booking. open() stores an event and gives the page tickets made from the same data, so a test
 * can change the stored event afterwards and see whether the page notices. The card page is a
 * recorded browser page that the test closes itself, and payArrives() writes the booking that a
 * successful payment leads to. Tests that expect no booking look at the requests sent or the pages
 * opened.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { withTickets } from '../../../club/event/event-tickets.ts';
import { listedEvents } from '../../../club/event/listed-event.ts';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { quizNight } from '../../../testing/club-event.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, parseForm, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage, toasts } from '../../../testing/screen.ts';
import { provideTestBrowser, type TestWebPage } from '../../../testing/test-browser.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { EventpaymentPage } from './eventpayment.ts';

const service = `POST ${clubSettings.nestURL}/events`;
const discount = {
  DiscountAvail: true,
  DiscountValidUntil: addDays(today(), 2),
  DiscountPercentage: 10,
  DiscountAmt: 0,
};
/**
 * One use is allowed, so a single earlier booking with the coupon is enough to rule it out.
 */
const coupon = {
  IsCouponCodeAvail: true,
  CouponValidUntil: addDays(today(), 2),
  CouponCode: 'Thanks',
  CouponCodeVal: 5,
  CouponCodePercen: 0,
  CouponTimesAllowed: 1,
  AllowCouponDiscount: true,
};
const free = { Paid: false, PaymentActivityKey: undefined, PaymentKey: '' };

let club: PayingFamily;
let page: ComponentFixture<EventpaymentPage>;
let pages: TestWebPage[];
let sent: readonly SentRequest[];
let isConfirmed: boolean;

const element = () => page.nativeElement as HTMLElement;
const foot = () => element().querySelector<HTMLButtonElement>('.footer .button')!;
const shown = () => foot().textContent.replace(/\s+/g, ' ').trim();

async function open(changes: object = {}, response: unknown = { status: 200 }): Promise<void> {
  // Both routes get the same answer, so a test needn't say whether it pays by card or books
  // without one.
  sent = mockRequests({
    [`${service}/eventPaymentsession`]: response,
    [`${service}/paybystripeconnect`]: response,
  });
  const record = { ...quizNight, ...changes };
  // The round trip through JSON removes fields that are undefined, such as PaymentActivityKey in
  // the free event, so the stored event simply lacks them.
  club.database.records.write('Events/Admin/pc/quiz', JSON.parse(JSON.stringify(record)));
  const [event] = listedEvents([{ Key: 'quiz', ...record }]);
  // The holder of the tickets differs from Sam, who is signed in and pays. A mix-up of the two
  // would show in the form that is sent.
  const holder = { Key: 'leo', FirstName: 'Leo', LastName: 'Hartley', ClubKey: 'riverside' };
  // Two adults at 40.00 and a child at 20.00 make 100.00, the full price that the tests start
  // from.
  const counts = { 'entry/adult': 2, 'entry/child': 1 };
  page = await showPage(EventpaymentPage, { eventinfo: withTickets(event!, counts, holder) });
}

async function useCoupon(code: string): Promise<void> {
  await enter('input', code);
  element().querySelector<HTMLElement>('.coupon .button')!.click();
  await waitUntilStable(page);
}

/** The platform records the booking. */
function payArrives(): void {
  club.database.records.write('Events/Admin/pc/quiz/Member/sam/one', { AmountPaid: '100.00' });
}

beforeEach(async () => {
  club = new PayingFamily();
  [pages, isConfirmed] = [[], true];
  TestBed.configureTestingModule({ providers: [...club.providers, provideTestBrowser(pages)] });
  // The answer is looked up when the question is asked, so a test can still change isConfirmed
  // after this setup.
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockImplementation(async () => isConfirmed);
  await club.signIn();
});

it('charges the price after discount and coupon on the card page', async () => {
  await open({ ...discount, ...coupon }, { status: 200, data: { sessionId: '7' } });
  expect(shown()).toBe('Book Now £90.00');
  // Differs from the real code in its capital letter alone, which must be enough to refuse it and
  // leave the price as it was.
  await useCoupon('thanks');
  expect([toasts(), shown()]).toEqual([
    ['You might have entered the wrong coupon code'],
    'Book Now £90.00',
  ]);
  await useCoupon('Thanks');
  // 10 percent off 100.00 gives 90.00, and the coupon takes off another 5.00. The field for the
  // coupon is gone once it has been used.
  expect([shown(), element().querySelector('.coupon')]).toEqual(['Book Now £85.00', null]);
  await enter('textarea', 'No nuts');

  foot().click();
  await vi.waitFor(() =>
    expect(pages.map(({ address }) => address)).toEqual(['/card-payment/#/stripe/7']),
  );
  // The request is a form, so numbers and booleans arrive as text and nested fields have their
  // path in brackets.
  expect(parseForm(sent[0])).toMatchObject({
    amount: '85.00',
    description: 'Sam Hartley:Quiz',
    currency: 'GBP',
    source: 'test',
    memberKey: 'sam',
    parentclubKey: 'pc',
    clubKey: 'riverside',
    ticketMemberKey: 'leo',
    activityKey: 'tennis',
    setupKey: 'card',
    'selectedEvent[AfterDiscCost]': '85.00',
    'selectedEvent[IsCouponCodeApplied]': 'false',
    'selectedEvent[Comments]': 'No nuts',
    'selectedEvent[TicketType][0][Categories][0][TicketCount]': '2',
  });
  // Opening the card page isn't a payment yet, so the app must stay where it is until the booking
  // has arrived and the card page is closed.
  expect(club.opened).toEqual([]);
  payArrives();
  pages[0]!.close();
  await vi.waitFor(() => expect(club.opened).toEqual([['reset']]));
});

it.each([
  { first: 'has arrived', hasArrived: true, prompt: 'Book more tickets?' },
  { first: 'may still arrive', hasArrived: false, prompt: 'Pay again?' },
])('asks "$prompt" before a second payment if the first $first', async ({ hasArrived, prompt }) => {
  await open({}, { status: 200, data: { sessionId: '7' } });
  const question = vi.mocked(TestBed.inject(Overlays).confirm);
  foot().click();
  await vi.waitFor(() => expect(pages).toHaveLength(1));
  // In the other case the card page closes without a booking in the database, so the page can't
  // tell whether money is still on its way and has to ask a different question.
  if (hasArrived) payArrives();
  pages[0]!.close();
  await vi.waitFor(() => expect(club.opened).toHaveLength(1));
  await waitUntilStable(page);
  foot().click();
  await vi.waitFor(() => expect(pages).toHaveLength(2));
  // The first payment asks one question. The second asks the same one again and then the extra
  // one, which makes three.
  expect(question.mock.calls.map(([title]) => title)).toEqual(['Payment', 'Payment', prompt]);
  payArrives();
});

it('asks before more tickets are booked if another phone has booked some overnight', async () => {
  await open({}, { status: 200, data: { sessionId: '7' } });
  payArrives();
  await comeBackAfter(1);
  const question = vi.mocked(TestBed.inject(Overlays).confirm);
  // Agrees to the payment but declines to book more tickets. That no card page opens is therefore
  // due to the second question.
  question.mockImplementation(async (title) => title === 'Payment');
  foot().click();
  await vi.waitFor(() =>
    expect(question).toHaveBeenCalledWith('Book more tickets?', expect.anything()),
  );
  await waitUntilStable(page);
  expect(pages).toEqual([]);
});

it.each([
  { what: 'these tickets', adults: 2, hasArrived: true },
  { what: 'other tickets, on another phone', adults: 1, hasArrived: false },
])('says that the payment has arrived after a booking of $what: $hasArrived', async (booking) => {
  await open({}, { status: 200, data: { sessionId: '7' } });
  foot().click();
  await vi.waitFor(() => expect(pages).toHaveLength(1));
  const line = (Category: string, TicketCount: number) => ({ Category, TicketCount });
  // The tickets on the page are two adults and a child. A booking with one adult comes from
  // somewhere else and must not be taken for this payment, even though the amount is the same.
  club.database.records.write('Events/Admin/pc/quiz/Member/sam/one', {
    AmountPaid: '100.00',
    TicketType: {
      entry: { TicketType: 'Entry', adult: line('Adult', booking.adults), child: line('Child', 1) },
    },
  });
  pages[0]!.close();
  const arrived = 'Your payment has arrived.';
  const expected = booking.hasArrived ? arrived : expect.stringContaining('No card payment has');
  await vi.waitFor(() => expect(toasts()).toEqual([expected]));
});

it('waits for the earlier bookings, and offers no coupon without them', async () => {
  // Keeps the earlier bookings from loading, and the button must stay disabled for as long as it
  // is unknown whether there are any.
  club.database.online = false;
  await open({ ...discount, ...coupon });
  expect(foot().disabled).toBe(true);
  allowLoggedError("The earlier bookings weren't loaded");
  allowLoggedError('A read failed');
  // Has to be set before the database is back online, or the waiting read would succeed.
  club.database.failingReads = ['Events/Admin/pc/quiz/Member'];
  club.database.online = true;
  await waitUntilStable(page);
  // Once the read has failed, tickets can be booked again at the discounted price. The coupon
  // isn't offered, since nobody can tell whether it has been used before.
  expect([foot().disabled, shown(), element().querySelector('.coupon')]).toEqual([
    false,
    'Book Now £90.00',
    null,
  ]);
});

// Both cases cost nothing and skip the card page, but they differ in setupKey: an event that is
// free in itself sends "free", and one that a discount has made free keeps the key of its card
// setup.
it.each([
  { what: 'a free event', changes: free, keys: 'free' },
  {
    what: 'tickets that a discount has made free',
    changes: { ...discount, DiscountPercentage: 100 },
    keys: 'card',
  },
])('books $what without a card', async ({ changes, keys }) => {
  await open(changes, { status: 200, type: 'SUCCESS' });
  foot().click();
  await vi.waitFor(() => expect(club.opened).toEqual([['reset']]));
  expect(toasts()).toEqual(['Payment is successful']);
  expect(parseForm(sent[0])).toMatchObject({
    amount: '0',
    source: 'tok_free',
    setupKey: keys,
    'selectedEvent[AfterDiscCost]': '0',
    'selectedEvent[TotTicketCost]': '0',
  });
});

const notStarted = 'Something went wrong, Please try again';
const unconfirmed = expect.stringContaining("We couldn't confirm your booking") as string;
// A card payment that couldn't be started has charged nothing, so the member may simply try again.
// A free booking is made by the request itself, so if no answer comes back it may have succeeded,
// and the text has to say that it is unconfirmed. A refusal shows the message from the answer.
it.each([
  { changes: {}, response: { status: 200 }, toast: notStarted },
  { changes: {}, response: { status: 500 }, toast: notStarted },
  { changes: {}, response: new Error('No connection'), toast: notStarted },
  {
    changes: free,
    response: { status: 200, type: 'ERROR', message: 'Sold out' },
    toast: 'Sold out',
  },
  { changes: free, response: new Error('No connection'), toast: unconfirmed },
])('stays open and shows "$toast" after $response', async ({ changes, response, toast }) => {
  if (response instanceof Error) {
    allowLoggedError(
      changes === free
        ? 'The payment was not confirmed'
        : "The checkout session couldn't be created",
    );
  }
  await open(changes, response);
  const before = shown();
  foot().click();
  await vi.waitFor(() => expect(toasts()).toEqual([toast]));
  await waitUntilStable(page);
  // After a failure the page must be as it was: nothing opened, and the button with its earlier
  // text, ready for another try.
  expect([club.opened, pages, shown()]).toEqual([[], [], before]);
});

// In each row the stored event changes after the page has opened but before the tap. The page must
// compare its tickets with the stored event once more at the tap, because a booking made from the
// old data could have the wrong price or tickets that are no longer on sale.
it.each([
  { when: 'the price has changed', path: 'TicketType/entry/Categories/adult/Cost', value: '41.00' },
  { when: 'there is a new discount', path: 'DiscountPercentage', value: 20 },
  { when: 'the discount was withdrawn', path: 'DiscountAvail', value: false },
  { when: 'the event is no longer published', path: 'IsPublish', value: false },
  { when: 'booking has closed', path: 'BookingUntil', value: addDays(today(), -2) },
  {
    when: 'some of the free tickets were withdrawn',
    event: free,
    path: 'TicketType/entry/Categories/child',
    value: null,
  },
])('books nothing and returns to the start page if $when', async ({ event, path, value }) => {
  await open(event ?? discount);
  // Writing null removes the entry, which is how the row with the withdrawn tickets works.
  club.database.records.write(`Events/Admin/pc/quiz/${path}`, value);
  foot().click();
  await vi.waitFor(() => expect(club.opened).toEqual([['reset']]));
  expect(sent).toEqual([]);
});

it("books nothing if the member doesn't confirm", async () => {
  isConfirmed = false;
  await open();
  foot().click();
  await waitUntilStable(page);
  expect(sent).toEqual([]);
});

it('books nothing if the coupon was used on another phone', async () => {
  await open(coupon);
  await useCoupon('Thanks');
  // The coupon was accepted on this page before the other booking appeared, so accepting it once
  // isn't enough and its uses have to be counted again at the tap.
  club.database.records.write('Events/Admin/pc/quiz/Member/sam/one', { IsCouponApplied: true });
  foot().click();
  await vi.waitFor(() => expect(club.opened).toEqual([['reset']]));
  expect(sent).toEqual([]);
});

it('charges the full price if the discount ended while the page was open', async () => {
  await open(discount);
  expect(shown()).toBe('Book Now £90.00');
  // The stored event doesn't change here. Time alone ends the discount, and the price on the open
  // page goes back from 90.00 to 100.00.
  await comeBackAfter(2);
  expect(shown()).toBe('Book Now £100.00');
});
