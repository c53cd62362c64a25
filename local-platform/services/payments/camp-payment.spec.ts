/*
 * Tests card payments for a camp place while the place changes behind an open card page. Before
 * each test, both copies of the place and a request for its Monday session at 20.00 are written to
 * a new database. A test then changes the stored place and calls validate, followed by settle
 * where the payment is still allowed.
 */
import { beforeEach, expect, it } from 'vitest';
import {
  campPaymentRequest,
  type CampRequest,
} from '../../../src/club/holiday-camp/payment/camp-payment-request.ts';
import type { CheckoutCamp } from '../../../src/club/holiday-camp/basket/checkout-camp.ts';
import { type Json, RecordTree } from '../../database/record-tree.ts';
import type { ServiceContext } from '../endpoint.ts';
import { campPayment } from './camp-payment.ts';

/**
 * The same place is stored under the camp and under the member. Settling has to update both.
 */
const copies = ['HolidayCamp/pc/summer/Member/mia', 'Member/pc/riverside/mia/HolidayCamp/summer'];
const session = { SessionName: 'Morning', IsActive: true, AmountPayStatus: 'Due' } as const;
const place = {
  IsActive: true,
  AmountPayStatus: 'Due',
  AmountDue: '20.00',
  AmountToShow: '20.00',
  TotalFeesAmount: '20.00',
  Session: { monday: session },
} as const;
/**
 * The key with a slash is a path, so a merge adds Tuesday beside Monday. AmountDue is left out
 * because the cases below differ in it.
 */
const withTuesday = { 'Session/tuesday': session, TotalFeesAmount: '35.00' };

let database: RecordTree;
let request: CampRequest;

const order = () => ({ paymentGatewayKey: request.key });
/**
 * The handler takes only the database from its context, so nothing else is supplied.
 */
const context = () => ({ database }) as Partial<ServiceContext> as ServiceContext;

/** The card page is open for Monday. */
beforeEach(() => {
  database = new RecordTree({});
  for (const copy of copies) database.write(copy, place);
  const camp = {
    ...place,
    $key: 'summer',
    ParentClubKey: 'pc',
    CampName: 'Summer',
    DiscountDetails: [],
    MemberKey: 'mia',
    MemberClubKey: 'riverside',
    ParentMemberKey: 'sam',
  } as Partial<CheckoutCamp> as CheckoutCamp;
  const fields = { PaymentMode: 'Online', TotalAmount: '20.00', SubTotalAmount: '20.00' } as const;
  const member = { kind: 'member', parentClubKey: 'pc', clubKey: 'riverside', memberKey: 'sam' };
  request = campPaymentRequest(fields, [camp], {
    member: member as never,
    activityKey: 'tennis',
    today: '2027-01-02',
    newKey: () => database.push('Keys', true),
  });
  // The JSON round trip drops undefined properties and gives the database its own copy of the
  // record.
  database.write(
    `PaymentGatewayInfo/HolidayCamp/${request.key}`,
    JSON.parse(JSON.stringify(request.record)),
  );
});

// With Tuesday added, 35.00 due less the 20.00 paid leaves 15.00. With a free Tuesday nothing is
// left to pay, but the place stays Due because that session hasn't been settled.
it.each([
  {
    when: 'nothing has changed',
    change: {},
    paid: { AmountPayStatus: 'Paid', AmountDue: '0' },
    tuesday: undefined,
  },
  {
    when: 'a session was added',
    change: { ...withTuesday, AmountDue: '35.00', AmountToShow: '35.00' },
    paid: { AmountPayStatus: 'Due', AmountDue: '15.00', AmountToShow: '15.00' },
    tuesday: 'Due',
  },
  {
    when: 'a free session was added',
    change: withTuesday,
    paid: { AmountPayStatus: 'Due', AmountDue: '0.00', AmountToShow: '0.00' },
    tuesday: 'Due',
  },
])('settles only what was paid for if $when', ({ change, paid, tuesday }) => {
  for (const copy of copies) database.merge(copy, change);
  expect(campPayment.validate(order(), context())).toBeUndefined();
  campPayment.settle(order(), context(), '20.00');
  for (const copy of copies) {
    expect(database.read(copy)).toMatchObject({ ...paid, AmountPaid: '20.00' });
    expect(database.read(`${copy}/Session/monday/AmountPayStatus`)).toBe('Paid');
    // A missing session may be read as null, which is turned into undefined to match the first
    // case.
    expect(database.read(`${copy}/Session/tuesday/AmountPayStatus`) ?? undefined).toBe(tuesday);
  }
});

// Each case trips a different check in validate. The full stop in "has changed." keeps that
// message apart from "has changed price".
it.each<{ when: string; change: Record<string, Json>; error: string }>([
  { when: 'it has changed price', change: { AmountDue: '25.00' }, error: 'has changed price' },
  { when: 'it was removed', change: { IsActive: false }, error: "isn't booked" },
  { when: 'it was paid', change: { AmountPayStatus: 'Paid' }, error: 'has already been paid' },
  {
    when: 'another session replaced the one to pay',
    change: { Session: { monday: { ...session, IsActive: false }, tuesday: session } },
    error: 'has changed.',
  },
])('takes no payment for a place if $when', ({ change, error }) => {
  // Changing the member's copy is enough, because validate doesn't read the other one.
  database.merge(copies[1]!, change);
  expect(campPayment.validate(order(), context())).toContain(error);
});
