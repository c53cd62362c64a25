/*
 * Checks what the court payment page sends, shows and opens next when a member books slots. Before
 * each test, the clock is set to an hour before the booked slot, sam signs in, and a fresh hold is
 * written to the database under the same key that the slot carries. A test then mocks the
 * platform's responses, opens the page, and pays by a named method. `mockResponses` has to come
 * before `open`, because a booking without a price is sent as soon as the page opens. The outcome
 * is read from `family.opened`, the requests in `sent`, and the messages in `refusals`.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { NEVER, Subject } from 'rxjs';
import { dayKey } from '../../../club/court/day-key.ts';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import {
  addCourtMethods,
  courtEndpoints,
  courtOne,
  courtRequests,
  courtToPay,
  heldSlot,
  offeredMethods,
  payForCourt,
} from '../../../testing/court-payment.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  mockRequests,
  parseForm,
  type SentRequest,
  staffPushEndpoint,
} from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { findAll, showPage, texts, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { CourtViewPayment } from './courtviewpayment.ts';

const { free, card, cash, wallet } = courtEndpoints;
const accepted = { status: 200, type: 'SUCCESS' };

const day = '2027-03-05';
/**
 * `heldSlot(9)` is the slot from 9:00 to 10:00. `BlockedKey` must equal the key of the hold that
 * `beforeEach` writes, since that is how the slot and its hold belong together. The bookings
 * written further down repeat the slot with `IsEnable: false`, which marks it as taken.
 */
const slot = {
  ...heldSlot(9),
  IsEnable: true,
  courtKey: 'one',
  courtName: 'Court 1',
  BlockedKey: '-0own',
};
/** The grid passes its first court, which isn't the booked one here. */
const firstOfGrid = { ...courtOne, $key: 'zero', CourtName: 'Court 0' };
/**
 * A hold is the slot itself plus its holder and the time in milliseconds at which the hold began.
 */
const hold = (MemberKey: string, BlockedTime: number) => ({ ...slot, MemberKey, BlockedTime });
const holds = `CourtBooking/BlockCourt/one/${dayKey(day)}`;
/** The platform's time zone can differ from the phone's. Here, its noon is an hour later. */
const bookings = `CourtBooking/ParentClub/pc/one/SlotsTime/${dayKey(day) + 3_600_000}`;
/**
 * With nothing to pay, the page books when it opens, so these tests don't choose a payment method.
 */
const nothing = { amountOfAllSlots: 0, amountOfFloodLights: 0 };

let family: PayingFamily;
let page: ComponentFixture<CourtViewPayment>;
/**
 * Replaced by `mockResponses`, so the counts in a test start from its latest call.
 */
let sent: readonly SentRequest[];
/** The reasons for refusals that the member has read, and whether they go back to the slots. */
let refusals: unknown[];
let goesBack: boolean;

const bookingRequests = () => courtRequests(sent);

/**
 * The test's own responses are spread last, so they can replace these two defaults.
 */
function mockResponses(responses: object): void {
  sent = mockRequests({
    [staffPushEndpoint]: {},
    'GET /nest/wallet/sam': { status: 200, data: { updatedBalance: 20 } },
    ...responses,
  });
}

/**
 * `changes` are spread last and win even if a value is undefined, which is how a test can open the
 * page without `courtInfo`.
 */
async function open(changes: object = {}): Promise<void> {
  page = await showPage(CourtViewPayment, {
    ...courtToPay,
    courtInfo: firstOfGrid,
    bookingInfo: [slot],
    allcourts: [courtOne],
    splitMember: new Set([{ Key: 'sam', eachSplit: 12.5 }]),
    bookingConfigInfo: { AllowBacsPayment: true, AllowCashPayment: true },
    date: day,
    ...changes,
  });
}

beforeEach(async () => {
  // The slot begins at 9:00, so at 8:00 it can still be booked. Without fake timers, Vitest
  // replaces just the date here, and `vi.waitFor` keeps working in real time. This has to precede
  // the hold below, which is stamped with `Date.now()`.
  vi.setSystemTime(new Date(`${day}T08:00`));
  mockResponses({});
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  [refusals, goesBack] = [[], true];
  // Answers other dialogs with true. The one that reports a failed booking has its message
  // recorded and is answered with `goesBack`, so a test can set that to false to stay on the page.
  vi.spyOn(TestBed.inject(Overlays), 'choose').mockImplementation(async ({ title, message }) => {
    if (title !== 'Nothing was booked') return true as never;
    refusals.push(message);
    return goesBack as never;
  });
  addCourtMethods(family);
  family.database.records.write(holds, { '-0own': hold('sam', Date.now()) });
});

it('makes free bookings at once, and sends notifications', async () => {
  mockResponses({ [free]: accepted });
  await open({ totalamout: nothing });
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect(bookingRequests()).toHaveLength(1);
  expect(toasts()).toContain('Your court is booked.');
  // The notifications can still be on their way when the page has already changed, so this waits
  // for the staff's push before it reads the inbox.
  await vi.waitFor(() => expect(sent.map((one) => one.endpoint)).toContain(staffPushEndpoint));
  const inbox = Object.values(
    family.read('Notification/Member/pc/riverside/sam/Session/Notification')!,
  );
  expect(inbox).toMatchObject([{ Message: 'Your booking for Court 1 is confirmed.' }]);
});

it('shows why a free booking failed, and sends no notifications', async () => {
  mockResponses({ [free]: { status: 200, type: 'FAILED', message: 'The court is closed' } });
  await open({ totalamout: nothing });
  // The member agrees to choose again, as `goesBack` is true, and the page goes back two steps to
  // the slots.
  await vi.waitFor(() => expect(family.opened).toEqual([['back', 2]]));
  expect([refusals, family.read('Notification')]).toEqual([['The court is closed'], null]);
  await waitUntilStable(page);
  expect(texts('club-list-status b')).toEqual(['Please choose your slots again']);
});

it.each([
  { by: 'Cash', mode: 'Cash', path: cash, responses: accepted, isNotified: true },
  { by: 'Wallet', mode: 'CashTopup', path: wallet, responses: { status: 200 }, isNotified: false },
])('takes one payment by $by', async ({ by, mode, path, ...is }) => {
  mockResponses({ [path]: is.responses });
  await open();
  await payForCourt(by);
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  // Exactly one request may leave, and it must go to the endpoint of the chosen method. A second
  // one could charge the member twice.
  expect(bookingRequests().map((one) => one.endpoint)).toEqual([path]);
  // The court's name has to come from the slot: `courtInfo` is "Court 0" here, and the request
  // must say "Court 1".
  expect(parseForm(bookingRequests()[0])).toMatchObject({
    amount: '12.5',
    CourtName: 'Court 1',
    paymentMode: mode,
    currency: 'GBP',
    'members[0][memberKey]': 'sam',
    'slots[0][blockedKey]': '-0own',
    'ExtraProperties[floodLightPrice]': '2.5',
  });
  // Lets pending work finish first. Otherwise, the missing notifications of a wallet payment could
  // just mean that the test looked too early.
  await waitUntilStable(page);
  expect(family.read('Notification') !== null).toBe(is.isNotified);
});

it('lets the member use another payment method after a failure', async () => {
  mockResponses({ [wallet]: { status: 400, message: 'Not enough' }, [cash]: accepted });
  // The member stays on the page after the failure, so the same slots can be paid for in cash.
  goesBack = false;
  await open();
  await payForCourt('Wallet');
  await vi.waitFor(() => expect(toasts()).toEqual(['Not enough']));
  await waitUntilStable(page);
  await payForCourt('Cash');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
});

it('offers the way back to the slots if the platform has a new price', async () => {
  const message = 'The prices have changed. Please choose your slots again.';
  // The refusal by the platform is also logged, and the test has to announce that error.
  allowLoggedError('The payment was not confirmed');
  mockResponses({ [card]: { status: 400, message } });
  await open();
  await payForCourt('Card');
  await vi.waitFor(() => expect(family.opened).toEqual([['back', 2]]));
  expect(refusals).toEqual([message]);
});

it('opens the page for bank transfers', async () => {
  await open();
  await payForCourt('Bank transfer');
  await vi.waitFor(() => expect(family.opened).toHaveLength(1));
  // A transfer is completed on the next page, so what matters is what that page receives: the
  // payment details and the same slots.
  expect(family.opened[0]).toMatchObject([
    'CourtPaybyBacs',
    {
      paymentobj: { paymentMode: 'BACS', currency: 'blank', setupKey: '1' },
      bookingInfo: [slot],
    },
  ]);
});

describe('a slot whose hold has expired', () => {
  beforeEach(() => {
    // Runs after the outer `beforeEach`, so the hold already exists and just its time is replaced.
    // It is now six minutes old, which is 360,000 ms.
    family.database.records.write(`${holds}/-0own/BlockedTime`, Date.now() - 6 * 60_000);
    mockResponses({ [card]: { status: 200, data: { sessionId: 'session' } } });
  });

  it('is held again while the member pays by card', async () => {
    // `NEVER` doesn't emit, so the card page counts as open until the test ends.
    vi.spyOn(TestBed.inject(InAppBrowser), 'open').mockReturnValue({ closed: NEVER } as never);
    await open();
    await payForCourt('Card');
    await vi.waitFor(() => expect(bookingRequests()).toHaveLength(1));
    // The hold was six minutes old. An age below one minute proves that it was written again.
    expect(Date.now() - Number(family.read(`${holds}/-0own/BlockedTime`))).toBeLessThan(60_000);
  });

  it('stays held as long as the card page is open, unless someone else has it', async () => {
    vi.spyOn(TestBed.inject(InAppBrowser), 'open').mockReturnValue({ closed: NEVER } as never);
    await open();
    await payForCourt('Card');
    await vi.waitFor(() => expect(bookingRequests()).toHaveLength(1));
    const heldSince = () => Number(family.read(`${holds}/-0own/BlockedTime`));
    // Moves the clock and then reports a change of visibility, as when the member returns to the
    // app. No timer has to run for the page to notice the new time.
    const comeBackAfterMinutes = (minutes: number) => {
      vi.setSystemTime(Date.now() + minutes * 60_000);
      document.dispatchEvent(new Event('visibilitychange'));
    };
    comeBackAfterMinutes(4);
    await vi.waitFor(() => expect(Date.now() - heldSince()).toBeLessThan(60_000));

    const last = heldSince();
    comeBackAfterMinutes(6);
    // Has to follow the move of the clock, so that mia's hold is fresh while sam's is six minutes
    // old. In the other order, both would be equally old.
    family.database.records.push(holds, hold('mia', Date.now()));
    await waitUntilStable(page);
    expect(heldSince()).toBe(last);
  });

  // The booker can be named by `BookedMemberKey` or by an entry in `Member`. Both must be
  // recognised as sam's own booking, or a member who has paid would be told that someone else has
  // the court.
  it.each([
    { booker: { BookedMemberKey: 'sam' }, message: 'Your court is booked.' },
    { booker: { Member: { one: { MemberKey: 'sam' } } }, message: 'Your court is booked.' },
    {
      booker: { BookedMemberKey: 'mia' },
      message:
        "Court 1, 9:00 - 10:00 (Fri 5 Mar) has been booked by someone else. If you've paid, please contact the club.",
    },
  ])('shows "$message" if the booking has $booker', async ({ booker, message }) => {
    const closed = new Subject<void>();
    vi.spyOn(TestBed.inject(InAppBrowser), 'open').mockReturnValue({ closed } as never);
    await open();
    await payForCourt('Card');
    // A `Subject` doesn't repeat past values, so closing the card page before the payment code has
    // subscribed would go unnoticed.
    await vi.waitFor(() => expect(closed.observed).toBe(true));
    // The booking appears while the card page is still open. The message is then chosen by whose
    // booking is found once that page closes.
    family.database.records.write(bookings, {
      Slots: { one: { ...booker, SlotInfo: { one: { ...slot, IsEnable: false } } } },
    });
    closed.next();
    await vi.waitFor(() => expect(toasts()).toEqual([message]));
  });

  it.each([
    {
      reason: 'is being booked by someone else',
      write: () => family.database.records.push(holds, hold('mia', Date.now())),
    },
    { reason: 'has finished', write: () => vi.setSystemTime(new Date(`${day}T10:00`)) },
    {
      reason: 'has already been booked',
      write: () =>
        family.database.records.write(bookings, {
          Slots: { theirs: { SlotInfo: { one: { ...slot, IsEnable: false } } } },
        }),
    },
  ])("can't be paid for if it $reason", async ({ reason, write }) => {
    await open();
    // Changes the slot after the page has opened, so the test passes only if the slot is checked
    // again at the time of payment.
    write();
    await payForCourt('Card');
    await vi.waitFor(() => expect(family.opened).toEqual([['back', 2]]));
    expect(refusals).toEqual([`Court 1, 9:00 - 10:00 (Fri 5 Mar) ${reason}.`]);
    expect(bookingRequests()).toEqual([]);
  });

  it("can't be booked for free if someone else holds it", async () => {
    // Written before the page opens, since a free booking is attempted immediately. Sam's own hold
    // has expired, so mia's takes precedence.
    family.database.records.push(holds, hold('mia', Date.now()));
    await open({ totalamout: nothing });
    await vi.waitFor(() => expect(family.opened).toEqual([['back', 2]]));
    expect(bookingRequests()).toEqual([]);
  });
});

it.each([
  {
    when: 'the setup allows everything',
    allows: {},
    offers: ['Card', 'Bank transfer', 'Cash', 'Wallet'],
  },
  {
    when: 'the setup allows no bank transfers',
    allows: { AllowBacsPayment: false },
    offers: ['Card', 'Cash', 'Wallet'],
  },
  {
    when: "the setup doesn't mention cash",
    allows: { AllowCashPayment: undefined },
    offers: ['Card', 'Bank transfer', 'Wallet'],
  },
])('offers $offers if $when', async ({ allows, offers }) => {
  // `allows` comes last and overrides the permissions. An undefined `AllowCashPayment` therefore
  // replaces true, and the page must treat it like false.
  const bookingConfigInfo = { AllowBacsPayment: true, AllowCashPayment: true, ...allows };
  await open({ bookingConfigInfo });
  expect(offeredMethods()).toEqual(offers);
});

it('books nothing if opened without slots', async () => {
  // The total is zero, which would normally book at once. Without slots there is no booking at
  // all, hence no request and no footer.
  await open({ bookingInfo: [], courtInfo: undefined, totalamout: nothing });
  expect([bookingRequests(), findAll('.footer')]).toEqual([[], []]);
});
