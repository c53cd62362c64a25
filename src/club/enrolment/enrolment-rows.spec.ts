/*
 * Checks which of a family's places `enrolmentRows` lists and what each row shows for every way of
 * paying. All cases run against one fixed day, so the results don't depend on the clock. Small
 * builders make the input: `rowOf` lays a case's fields over a place that would be listed anyway,
 * so a case names just what it changes. The last test calls `enrolmentRows` itself, since it is
 * about several people and their order.
 */
import type { Person } from '../member/person-record.ts';
import type { FamilyMemberWithPlaces } from '../place/family-places.ts';
import type {
  InstallmentEntry,
  MemberSession,
  MonthEntry,
  WeeklyEntry,
} from './enrolment-record.ts';
import { enrolmentRows } from './enrolment-rows.ts';

const today = '2025-03-05';
const venues = [{ $key: 'riverside', ClubName: 'Riverside' }];

/**
 * Without `places` the person has no `ownRecord`, which stands for a family member with no places
 * to list.
 */
function person(
  key: string,
  places?: Record<string, Partial<MemberSession>>,
): FamilyMemberWithPlaces {
  const record = { FirstName: key, LastName: 'Hartley', IsChild: key !== 'Sam' } as Person;
  return { key, record, ownRecord: places && { ...record, Session: places } };
}

/**
 * Ends one day after `today` and leaves `IsEnable` out, which counts as switched on. The spec for
 * a place that is not listed therefore has to come from the case's own fields.
 */
const running: Partial<MemberSession> = {
  IsActive: true,
  EndDate: '2025-03-06',
  ClubKey: 'riverside',
  StartTime: '17:05',
  Duration: 60,
};

/**
 * The place itself stays "Due" here, so the months alone decide whether it is listed. It ended the
 * day before `today`.
 */
const monthlyAndOver = { EndDate: '2025-3-4', PaymentOption: 101, AmountPayStatus: 'Due' } as const;

/** The row of a current place with these fields. */
function rowOf(fields: Partial<MemberSession>) {
  // A field given as undefined still overrides the one in `running`; the case without an end date
  // relies on this. The row is undefined when the place is filtered out.
  const [row] = enrolmentRows([person('Sam', { a: { ...running, ...fields } })], venues, today);
  return row;
}

// A place needs to be active, and either not over yet or unpaid. Ending today gives 0 days left,
// which still counts as running. A cancelled subscription hides a monthly place only, so the term
// with `IsSubScribed` 2 stays listed.
it.each<{ when: string; place: Partial<MemberSession>; listed: boolean }>([
  { when: 'it ends tomorrow', place: {}, listed: true },
  { when: 'it ends today', place: { EndDate: today }, listed: true },
  {
    when: 'it is over and due',
    place: { EndDate: '2025-3-4', AmountPayStatus: 'Due' },
    listed: true,
  },
  {
    when: 'it is over and paid',
    place: { EndDate: '2025-3-4', AmountPayStatus: 'Paid' },
    listed: false,
  },
  {
    when: 'it is over and an installment is due',
    place: { EndDate: '2025-3-4', PaymentOption: 104, Installment: { a: part('Due') } },
    listed: true,
  },
  {
    when: 'it is over and its installments are paid',
    place: { EndDate: '2025-3-4', PaymentOption: 104, Installment: { a: part('Paid') } },
    listed: false,
  },
  {
    when: 'it is over and a month is due',
    place: { ...monthlyAndOver, MonthlySession: { a: month('', '20.00') } },
    listed: true,
  },
  {
    when: 'it is over and its months are paid',
    place: { ...monthlyAndOver, MonthlySession: { a: month('2025-3-1', '20.00') } },
    listed: false,
  },
  { when: 'it has no end date', place: { EndDate: undefined }, listed: false },
  {
    when: 'the member has left',
    place: { IsActive: false, AmountPayStatus: 'Due' },
    listed: false,
  },
  { when: 'the club has switched it off', place: { IsEnable: false }, listed: false },
  {
    when: 'its subscription is active',
    place: { PaymentOption: '101', IsSubScribed: '1' },
    listed: true,
  },
  {
    when: 'its subscription was cancelled',
    place: { PaymentOption: 101, IsSubScribed: 2 },
    listed: false,
  },
  {
    when: 'a term has a cancelled subscription',
    place: { PaymentOption: 100, IsSubScribed: 2 },
    listed: true,
  },
])('is listed: $listed, when $when', ({ place, listed }) => {
  expect(rowOf(place) !== undefined).toBe(listed);
});

it('adds the end time and the venue, if they are known', () => {
  // 60 minutes from 23:30 run past midnight, so the end time starts again at 00:30.
  expect(rowOf({ StartTime: '23:30' })).toMatchObject({ EndTime: '00:30', ClubName: 'Riverside' });
  expect(rowOf({ StartTime: undefined, ClubKey: 'closed' })).toMatchObject({
    EndTime: undefined,
    ClubName: undefined,
  });
});

it.each<{ when: string; parts?: MemberSession['Installment']; pay: boolean; receipt: boolean }>([
  {
    when: 'one is due and one paid',
    parts: { a: part('Due'), b: part('Paid') },
    pay: true,
    receipt: true,
  },
  {
    when: 'one is pending verification',
    parts: { a: part('Pending Verification') },
    pay: false,
    receipt: true,
  },
  {
    when: 'none of them is available',
    parts: { a: { ...part('Due'), IsAvailable: false }, b: { ...part('Paid'), IsActive: false } },
    pay: false,
    receipt: false,
  },
  { when: 'there are none', pay: false, receipt: false },
])('offers to pay installments: $pay, and their receipt: $receipt, when $when', (place) => {
  const row = rowOf({ PaymentOption: 104, Installment: place.parts });
  expect(row).toMatchObject({
    ShowPaymentButton: place.pay,
    ShowPaymentDetailsButton: place.receipt,
  });
  // The payment button is derived from these marks, so both must agree. With no installments the
  // list is empty and gives false.
  expect(row?.Installment?.some(({ IsSelected }) => IsSelected)).toBe(place.pay);
});

/**
 * Has to stay a function declaration, as does `month`: the tables above call them while the module
 * loads, before this line is reached.
 */
function part(AmountPayStatus: InstallmentEntry['AmountPayStatus']): InstallmentEntry {
  return { AmountPayStatus, IsActive: true, IsAvailable: true };
}

function month(TransactionDate: string, AmountDue: string): MonthEntry {
  // An empty `TransactionDate` is what makes an active month unpaid; its `AmountPayStatus` isn't
  // looked at.
  return { IsActive: true, TransactionDate, AmountDue, Month: '', Days: '', PayByDate: '' };
}

it.each<{ when: string; place: Partial<MemberSession>; shows: Partial<MemberSession> }>([
  {
    when: 'a month is unpaid',
    place: {
      MonthlySession: {
        a: month('2025-3-1', '20.00'),
        b: { ...month('', '25.00'), IsActive: false },
        c: month('', '30.00'),
      },
    },
    shows: { AmountPayStatus: 'Due', AmountDue: '30.00' },
  },
  {
    when: 'all months are paid',
    place: { AmountDue: '20.00', MonthlySession: { a: month('2025-3-1', '20.00') } },
    shows: { AmountPayStatus: 'Due', AmountDue: '0.00' },
  },
  {
    when: 'the payment is pending verification',
    place: { AmountPayStatus: 'Pending Verification', TransactionDate: '2024-3-7' },
    shows: { AmountPayStatus: 'Paid', TransactionDate: '07-Mar' },
  },
])('shows $shows for a monthly place when $when', ({ place, shows }) => {
  // In the first case `a` has a transaction date and `b` is inactive, so the amount comes from
  // `c`, 30.00. With nothing left to pay, the place stays "Due" at 0.00.
  expect(rowOf({ PaymentOption: 101, ...place })).toMatchObject(shows);
});

it('shows the dates of a weekly place that are still to come or still unpaid', () => {
  const date = (AmountPayStatus: WeeklyEntry['AmountPayStatus'], SessionDate: string) => ({
    IsActive: true,
    AmountPayStatus,
    SessionDate,
  });
  // A paid or pending date shows from today on, an unpaid one however old it is, and an inactive
  // one not at all.
  const dates = {
    paidYesterday: date('Paid', '04-Mar-2025'),
    paidToday: date('Paid', '05-Mar-2025'),
    pendingTomorrow: date('Pending Verification', '2025-3-6'),
    dueLastWeek: date('Due', '2025-02-26'),
    left: { ...date('Due', '2025-03-12'), IsActive: false },
    cancelled: date('Due', '2025-03-19'),
  };
  const row = rowOf({
    PaymentOption: '102',
    WeeklySession: dates,
    Attendance: { a: { WeeklySessionKey: 'cancelled' } },
  });
  // Both flags are needed: `cancelled` is unpaid and so has `IsShow`, and only its attendance
  // entry takes `IsPresent` away.
  const shown = row?.WeeklySession?.filter(({ IsShow, IsPresent }) => IsShow && IsPresent);
  expect(shown?.map(({ Key }) => Key)).toEqual(['paidToday', 'pendingTomorrow', 'dueLastWeek']);
  expect(rowOf({ PaymentOption: 102 })?.WeeklySession).toEqual([]);
});

it("lists the member's places, then each child's under their own names", () => {
  // Sam and Leo share session `b`, which must give a row for each of them, while Ann adds none.
  const family = [
    person('Sam', { b: running }),
    person('Ann'),
    person('Leo', { a: running, b: running }),
  ];
  const rows = enrolmentRows(family, venues, today);
  expect(rows.map(({ $key, key, FirstName, IsChild }) => [$key, key, FirstName, IsChild])).toEqual([
    ['b', 'Sam', 'Sam', false],
    ['a', 'Leo', 'Leo', true],
    ['b', 'Leo', 'Leo', true],
  ]);
});
