/*
 * Checks what the payment page sends, shows and opens for courts and tables, whether paid in cash,
 * by bank transfer or free of charge. Before each test the clock is set, the cash endpoint is
 * mocked, sam is signed in and the payment methods are added; open then shows the page with two
 * held slots. The helpers requests and lastForm look at sent only when called, so a test can
 * assign new mocks to it before it opens the page.
 */
import { TestBed } from '@angular/core/testing';
import { dayKey } from '../../../club/court/day-key.ts';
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
import {
  mockRequests,
  parseForm,
  type SentRequest,
  staffPushEndpoint,
} from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { findAll, showPage, texts, toasts } from '../../../testing/screen.ts';
import { CourtbookingpaymentPage } from './courtbookingpayment.ts';

const onDay = (day: string) => ({ CourtInfo: courtOne, CreatedDate: dayKey(day) });
/**
 * The slots lie on different days. When the clocks go forward, twelve hours after midnight isn't
 * noon, so a date worked out that way would be wrong for the second slot.
 */
const held = new Map([
  [heldSlot(9), onDay('2027-03-27')],
  // The clocks change on this day.
  [heldSlot(10), onDay('2027-03-28')],
]);
/**
 * A table brings its slots in selectedSlots instead of bookingInfo, and its day under midnight.
 */
const tableInputs = {
  IsTable: true,
  bookingInfo: new Map(),
  courtInfo: { ...courtOne, $key: 'table', CourtName: 'Table 4' },
  selectedSlots: [heldSlot(19), heldSlot(20)],
  dmmmyyyformatDtae: '5-Mar-2027',
  createTime: dayKey('2027-03-05', 'midnight'),
};

let family: PayingFamily;
let sent: readonly SentRequest[];

const requests = () => courtRequests(sent);
const lastForm = () => parseForm(requests().at(-1));

async function open(changes: object = {}): Promise<void> {
  await showPage(CourtbookingpaymentPage, {
    ...courtToPay,
    bookingInfo: held,
    bookingConfigInfo: { AllowBacsPayment: true, IsAllowNonMember: true },
    ...changes,
  });
}

beforeEach(async () => {
  // Month 2 is March, as months count from 0. Only the date is mocked, so timers run as usual.
  vi.setSystemTime(new Date(2027, 2, 5, 8));
  sent = mockRequests({
    [courtEndpoints.cash]: { status: 200, type: 'SUCCESS' },
    [staffPushEndpoint]: {},
  });
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // Accepts every offer in a dialog, so the tests go on without a tap.
  vi.spyOn(TestBed.inject(Overlays), 'choose').mockResolvedValue(true);
  addCourtMethods(family);
});

it('pays for slots on two days, each under noon of its day', async () => {
  await open({
    splitMember: new Set([
      { Key: 'sam', eachSplit: '5.00' },
      { Key: 'jo', eachSplit: '5.00' },
    ]),
  });
  expect(texts('club-slots-to-pay li')).toEqual([
    '9:00 - 10:00 (Sat 27 Mar) Court 1',
    '10:00 - 11:00 (Sun 28 Mar) Court 1',
  ]);
  await payForCourt('Cash');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect(texts('club-payment-success div')).toEqual(['Your court is booked', 'Thank You !']);
  expect(requests()).toHaveLength(1);
  // The amount is the whole 12.5, although the two shares add up to 10. Both dates are noon in
  // local time, in milliseconds.
  expect(lastForm()).toMatchObject({
    amount: '12.5',
    paymentMode: 'Cash',
    currency: 'GBP',
    'members[1][memberKey]': 'jo',
    'members[1][amount]': '5.00',
    'slots[0][date]': `${new Date(2027, 2, 27, 12).getTime()}`,
    'slots[1][date]': `${new Date(2027, 2, 28, 12).getTime()}`,
    'slots[1][blockedKey]': 'hold-10',
    'slots[1][floodlightprice]': '0',
  });
  // Without a comment, no extra properties are sent at all, not even empty ones.
  expect(Object.keys(lastForm()).filter((name) => name.startsWith('Extra'))).toEqual([]);
  // The staff are notified last, after the payment request.
  await vi.waitFor(() => expect(sent.at(-1)!.endpoint).toBe(staffPushEndpoint));
});

it("pays for one slot of a table, and sends the member's comment", async () => {
  await open({ ...tableInputs, comments: 'A high chair, please' });
  await payForCourt('Cash');
  await vi.waitFor(() => expect(requests()).toHaveLength(1));
  // The date is noon although createTime is midnight, so the page converts the key of the day.
  expect(lastForm()).toMatchObject({
    courtKey: 'table',
    'members[0][memberKey]': 'sam',
    'members[0][amount]': '12.5',
    'ExtraProperties[Comments]': 'A high chair, please',
    'slots[0][courtKey]': 'table',
    'slots[0][StartHour]': '19',
    'slots[0][date]': `${new Date(2027, 2, 5, 12).getTime()}`,
  });
  // Two slots were selected, but only the first one, at 19, is sent.
  expect(lastForm()).not.toHaveProperty('slots[1][courtKey]');
});

it('takes no payment for a table that someone else has since booked', async () => {
  await open(tableInputs);
  // Written after the page has opened, so only a fresh check at the time of payment can find it.
  family.database.records.write(
    `CourtBooking/ParentClub/pc/table/SlotsTime/${dayKey('2027-03-05')}/Slots/theirs/SlotInfo/one`,
    { ...heldSlot(19), IsEnable: false },
  );
  await payForCourt('Cash');
  // Goes back two pages, and the line below shows that no payment was requested.
  await vi.waitFor(() => expect(family.opened).toEqual([['back', 2]]));
  expect(requests()).toEqual([]);
});

it('makes free bookings at once, and shows why if that fails', async () => {
  // Replaces the mocks from beforeEach, so the only booking request that gets an answer is the
  // free one.
  sent = mockRequests({
    [courtEndpoints.free]: { status: 200, type: 'FAILED', message: 'The court is closed' },
  });
  const totalamout = { amountOfAllSlots: 0, amountOfFloodLights: 0 };
  // No method is chosen in this test: with a total of 0, opening the page is enough to send the
  // request.
  await open({ totalamout });
  await vi.waitFor(() => expect(toasts()).toEqual(['The court is closed']));
  expect(lastForm()).toMatchObject({ amount: '0', setupKey: 'blank', source: 'tok_reg' });
  await vi.waitFor(() => expect(family.opened).toEqual([['back', 2]]));
  // A refused booking must not be announced to anyone.
  expect(family.read('Notification')).toBeNull();
});

// In the second case cash is missing although AllowCashPayment is true, so that rule alone doesn't
// bring it up.
it.each([
  {
    when: 'non-members may book',
    rules: { AllowBacsPayment: true, IsAllowNonMember: true },
    offers: ['Card', 'Bank transfer', 'Cash'],
  },
  {
    when: 'only members may book, with cash allowed',
    rules: { AllowBacsPayment: false, IsAllowNonMember: false, AllowCashPayment: true },
    offers: ['Card'],
  },
])('offers $offers if $when', async ({ rules, offers }) => {
  await open({ bookingConfigInfo: rules });
  expect(offeredMethods()).toEqual(offers);
});

it('opens the bank transfer for a table with the key of its day', async () => {
  await open(tableInputs);
  await payForCourt('Bank transfer');
  await vi.waitFor(() => expect(family.opened).toHaveLength(1));
  // The map is built from the first selected slot and createTime, because a table's own
  // bookingInfo is empty.
  expect(family.opened[0]).toMatchObject([
    'CourtPaybyBacs',
    {
      paymentobj: { paymentMode: 'BACS', currency: 'blank', source: '' },
      bookingInfo: new Map([[heldSlot(19), { CreatedDate: tableInputs.createTime }]]),
    },
  ]);
});

it('books nothing if opened without slots', async () => {
  await open({ bookingInfo: new Map(), courtInfo: undefined });
  // Nothing to pay for means no request, not even a free one, and no footer to pay with.
  expect([requests(), findAll('.footer')]).toEqual([[], []]);
});
