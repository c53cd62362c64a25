/*
 * Runs the bank transfer page against mocked endpoints and an in-memory set of club records, and
 * judges it by what reaches the screen, the endpoints, the records and the navigation. Each test
 * opens the page with a payment request, usually submits it, and waits for the result. The clock
 * is stopped before the family signs in, so the records, the holds and the page agree on the time.
 * The nested group adds a stored hold and moves the clock on by hand.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { dayKey } from '../../../club/court/day-key.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  emailEndpoint,
  mockRequests,
  parseForm,
  type SentRequest,
  staffPushEndpoint,
} from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, tap, texts, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { CourtPaybyBacs } from './courtpaybybacs.ts';

const transfer = 'POST /nest/courtbooking/payOffline';
const mail = emailEndpoint('CourtBookingMail');
const paymentobj = {
  parentClubKey: 'pc',
  clubKey: 'riverside',
  activityKey: 'tennis',
  amount: 12.5,
  CourtName: 'Court 1',
  VanueName: 'Riverside',
  slots: [
    {
      StartHour: 9,
      StartMin: '00',
      endHour: 10,
      endMin: '00',
      courtKey: 'one',
      blockedKey: 'hold',
      date: `${dayKey('2027-03-05')}`,
    },
  ],
};

/** Three hours before the slot starts. */
const paidAt = new Date(2027, 2, 5, 6);
/**
 * Built from the `courtKey`, `date` and `blockedKey` of the slot in `paymentobj`. If one of them
 * changes there, this path has to follow, or the tests look at a record the page doesn't touch.
 */
const hold = `CourtBooking/BlockCourt/one/${dayKey('2027-03-05')}/hold`;
/**
 * Tests write bookings here to make the page's slot check find the slot occupied.
 */
const bookings = `CourtBooking/ParentClub/pc/one/SlotsTime/${dayKey('2027-03-05')}/Slots`;
const ourSlot = { StartHour: 9, StartMin: 0, EndHour: 10, EndMin: 0 };

let family: PayingFamily;
let page: ComponentFixture<CourtPaybyBacs>;
let sent: readonly SentRequest[];

const element = () => page.nativeElement as HTMLElement;
/**
 * Doesn't wait for anything, which lets a test click twice in a row.
 */
const submit = () => element().querySelector<HTMLElement>('.footer .button:last-child')!.click();

async function open(inputs: object): Promise<void> {
  page = await showPage(CourtPaybyBacs, inputs);
}

beforeEach(async () => {
  // Timeouts stay real, so only the date and the repeating timers depend on the test moving the
  // clock.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'], now: paidAt });
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // Answers the question whether the member has paid with yes, so that submitting goes on to the
  // booking.
  vi.spyOn(TestBed.inject(Overlays), 'choose').mockResolvedValue(true);
});

// The two shapes of `bookingInfo`. The array names its own court, which wins over "Court 1" in the
// request; the slot in the map names none, so the request's court is used.
it.each([
  { from: 'the grid of all courts', bookingInfo: [{ courtName: 'Court 2' }], court: 'Court 2' },
  { from: 'a table', bookingInfo: new Map([[{}, { CreatedDate: 0 }]]), court: 'Court 1' },
])('books slots from $from once, emails a confirmation and notifies the club', async (one) => {
  sent = mockRequests({
    [transfer]: { status: 200, type: 'SUCCESS' },
    [mail]: {},
    [staffPushEndpoint]: {},
  });
  await open({
    paymentobj,
    bookingInfo: one.bookingInfo,
    bookingConfigInfo: { CourtDuration: 60 },
  });
  expect(texts('club-slots-to-pay li')).toEqual([`9:00 - 10:00 (Fri 5 Mar) ${one.court}`]);
  expect(element().querySelector('textarea')!.value).toMatch(/^BACS Payment made on .*: £12\.5$/);
  submit();
  // The second click comes while the first is still being handled, and mustn't lead to a second
  // booking. That's why exactly three requests are expected below.
  submit();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  await vi.waitFor(() => expect(sent).toHaveLength(3));
  // The order matters: the email and the push message may only follow a successful booking.
  expect(sent.map(({ endpoint }) => endpoint)).toEqual([transfer, mail, staffPushEndpoint]);
  // The comma in the pattern shows that the member's address comes first and that a copy goes to
  // someone else.
  expect(parseForm(sent[1])).toMatchObject({
    'COURT_DETAILS_FROM_ClIENT_SIDE[0][CourtName]': one.court,
    CUSTOMER_EMAIL: expect.stringMatching(/^sam@club\.example,/) as string,
  });
  expect(JSON.stringify(family.read('Notification/ParentClub'))).toContain(
    `Sam Hartley has just booked ${one.court}`,
  );
});

it('sends no notifications if the booking fails', async () => {
  // The response has status 200, so the page must go by `type` to notice the failure.
  sent = mockRequests({ [transfer]: { status: 200, type: 'FAILED', message: 'Just taken' } });
  await open({ paymentobj });
  submit();
  await vi.waitFor(() => expect(toasts()).toEqual(['Just taken']));
  expect([sent.length, family.opened, family.read('Notification')]).toEqual([1, [], null]);
});

it('books nothing twice if the first response was lost', async () => {
  allowLoggedError('The payment was not confirmed');
  // A rejected request says nothing about whether the server has booked the slots, so the page
  // must report the result as unknown.
  sent = mockRequests({ [transfer]: new Error('No connection') });
  await open({ paymentobj });
  submit();
  await vi.waitFor(() => expect(toasts().join()).toContain('may have gone through'));
  await waitUntilStable(page);
  expect(texts('[role=status] h2')).toEqual(["Your booking isn't confirmed"]);
  // Stands for the booking that the server did make. `BookedMemberKey` is what marks it as the
  // member's own.
  family.database.records.write(`${bookings}/new`, {
    BookedMemberKey: 'sam',
    SlotInfo: { slot: ourSlot },
  });
  submit();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect(toasts()).toContain('Court 1, 9:00 - 10:00 (Fri 5 Mar) is already booked for you.');
  // Still only the first request, because the slot check ended the second try before anything was
  // sent.
  expect(sent).toHaveLength(1);
});

describe('while the member pays at the bank', () => {
  // Moves in steps of two minutes and lets the page settle after each, so one renewal can finish
  // before the next is due. `pass(10)` takes five steps; an odd number is rounded up to the next
  // even one.
  const pass = async (minutes: number) => {
    for (let passed = 0; passed < minutes; passed += 2) {
      vi.advanceTimersByTime(2 * 60_000);
      await waitUntilStable(page);
    }
  };
  // Minutes between `paidAt` and the latest renewal of the hold, or 0 if it hasn't been renewed.
  const heldAt = () => (Number(family.read(`${hold}/BlockedTime`)) - paidAt.getTime()) / 60_000;

  beforeEach(async () => {
    sent = mockRequests({});
    const record = { ...ourSlot, MemberKey: 'sam', BlockedTime: paidAt.getTime() };
    const club = { ParentClubName: 'QRN', ContactPhone: '0118 496 0200' };
    family.database.records.merge('', { [hold]: record, 'ParentClub/Type2/pc': club });
    await open({ paymentobj, bookingInfo: [{ courtName: 'Court 1' }] });
  });

  it('holds the slots for half an hour at most', async () => {
    await pass(10);
    expect(heldAt()).toBeCloseTo(10, 1);
    await pass(30);
    // The clock is now at 40 minutes, but the last renewal was at 24, so the page has stopped
    // renewing.
    expect(heldAt()).toBeCloseTo(24, 1);
  });

  it("doesn't ask for a payment if someone else has the slots, and says whom to contact", async () => {
    // Without a `BookedMemberKey`, the booking counts as someone else's.
    family.database.records.write(`${bookings}/theirs/SlotInfo/one`, ourSlot);
    submit();
    await vi.waitFor(() => expect(texts('main')).toHaveLength(1));
    await waitUntilStable(page);
    expect(texts('main p')).toEqual([
      'Court 1, 9:00 - 10:00 (Fri 5 Mar) has already been booked.',
      "If you've already sent the money, please contact QRN: 0118 496 0200.",
    ]);
    await tap('See other slots');
    // Three pages back leads to the slots, and the empty list shows that no payment was sent.
    expect([family.opened, sent]).toEqual([[['back', 3]], []]);
  });
});

it('has nothing to submit if opened without a booking', async () => {
  await open({});
  expect(element().querySelector('.footer')).toBeNull();
});
