/*
 * Checks what placeToPay offers after a tap: the rows to pay, the matching mail rows, the selected
 * place and the AllSession list. The place function builds a due term whose fields a case can
 * override. The toPay function also puts the tapped place at the head of the list, because callers
 * pick it from that list.
 */
import type { DateOfPlace, EnrolmentRow } from '../enrolment-rows.ts';
import type { SignedInPerson } from '../../member/signed-in-member.ts';
import { placeToPay } from './place-to-pay.ts';

/**
 * The two spaces in the name must survive in MemberName: Sam's own row copies this name, while
 * Mia's is put together from her first and last name.
 */
const sam: SignedInPerson = {
  kind: 'member',
  parentClubKey: 'pc',
  clubKey: 'riverside',
  memberKey: 'sam',
  name: 'Sam  Hartley',
  email: 'parent@club.example',
};

/** An unpaid place in a term of tennis at Riverside. */
function place(key: string, fields: Partial<EnrolmentRow> = {}): EnrolmentRow {
  // Any key but sam gives a child called Mia Hartley, so the cases tell people apart by key, not
  // by name.
  const isOwn = key === 'sam';
  return {
    $key: `${key}-tennis`,
    key,
    MemberKey: key,
    IsChild: !isOwn,
    FirstName: isOwn ? 'Sam' : 'Mia',
    LastName: 'Hartley',
    SessionName: 'Tennis',
    SessionFee: '84.00',
    PaymentOption: 100,
    AmountPayStatus: 'Due',
    ActivityKey: 'tennis',
    ClubKey: 'riverside',
    ClubName: 'Riverside',
    ...fields,
  } as EnrolmentRow;
}

/**
 * The last argument of placeToPay is left out, and places at another venue then aren't paid along.
 * The payment lists pass 'activity' to include them.
 */
const toPay = (tapped: EnrolmentRow, others: EnrolmentRow[] = [], date?: DateOfPlace) =>
  placeToPay(tapped, date, [tapped, ...others], sam);

const paid = { AmountPayStatus: 'Paid' } as const;
const byInstallments = { PaymentOption: 104, AmountPayStatus: undefined, ShowPaymentButton: true };

it.each<{
  when: string;
  tapped: EnrolmentRow;
  other: EnrolmentRow;
  pays: string[];
  open?: string[];
}>([
  {
    when: 'a child has a place of the same activity',
    tapped: place('sam'),
    other: place('mia'),
    pays: ['sam', 'mia'],
    open: ['mia'],
  },
  {
    when: 'the other place is at another venue',
    tapped: place('sam'),
    other: place('mia', { ClubKey: 'parklane' }),
    pays: ['sam'],
    open: ['mia'],
  },
  {
    when: 'the tapped place is paid',
    tapped: place('sam', paid),
    other: place('mia'),
    pays: ['mia'],
    open: ['mia'],
  },
  {
    when: 'both are paid',
    tapped: place('mia', paid),
    other: place('sam', paid),
    pays: [],
    open: [],
  },
  {
    when: "a child's place has no payment option",
    tapped: place('sam'),
    other: place('mia', { PaymentOption: undefined }),
    pays: ['sam'],
    open: [],
  },
  {
    when: "another child's has no payment option",
    tapped: place('mia'),
    other: place('leo', { PaymentOption: undefined }),
    pays: ['mia', 'leo'],
    open: ['mia', 'leo'],
  },
  {
    when: 'installments are due',
    tapped: place('sam', byInstallments),
    other: place('mia', byInstallments),
    pays: ['sam', 'mia'],
    open: ['sam', 'mia'],
  },
  {
    when: 'the other installments are all paid',
    tapped: place('sam', byInstallments),
    other: place('mia', { ...byInstallments, ShowPaymentButton: false, ...paid }),
    pays: ['sam'],
    open: ['sam'],
  },
])('offers to pay for $pays when $when', ({ tapped, other, pays, open }) => {
  // If both places are paid, the result is a payment with empty lists, not undefined. A missing
  // payment option depends on the tap: after a tap on Sam's place, Mia's without one is left out,
  // but after a tap on Mia's, Leo's is paid along.
  const payment = toPay(tapped, [other]);
  expect(payment?.sessionDetails.map(({ MemberKey }) => MemberKey)).toEqual(pays);
  expect(payment?.SessionDetailsForMailPurpose.map(({ MemberKey }) => MemberKey)).toEqual(pays);
  // AllSession follows other rules than the rows. It keeps Mia's place at another venue, and it
  // leaves out Sam's own term but not his own installments.
  expect(payment?.AllSession?.map(({ MemberKey }) => MemberKey)).toEqual(open);
});

it('names the parent and the person on each row', () => {
  expect(toPay(place('sam'), [place('mia')])?.sessionDetails).toMatchObject([
    {
      MemberKey: 'sam',
      ParentMemberKey: '',
      MemberName: 'Sam  Hartley',
      MemberClubKey: 'riverside',
    },
    { MemberKey: 'mia', ParentMemberKey: 'sam', MemberName: 'Mia Hartley', Fee: '84.00' },
  ]);
});

it('returns new rows for each tap', () => {
  const tapped = place('sam', { ...byInstallments, Installment: [{ Key: 'first' }] });
  const [first, second] = [toPay(tapped), toPay(tapped)];
  // Within one tap, SelectedSession and sessionDetails share their installment objects, so a mark
  // set through one shows in the other. The place that was passed in must stay unmarked.
  first!.SelectedSession.Installment![0]!.IsSelected = true;
  // Changes to the rows of one tap must not affect the other's.
  expect(first?.sessionDetails).toMatchObject([{ Installment: [{ IsSelected: true }] }]);
  expect(second?.sessionDetails).toMatchObject([{ Installment: [{ Key: 'first' }] }]);
  expect(second?.SelectedSession.Installment).toEqual([{ Key: 'first' }]);
  expect(tapped.Installment).toEqual([{ Key: 'first' }]);
});

it.each([
  { memberKey: 'sam', parent: '' },
  { memberKey: 'mia', parent: 'sam' },
  // Another adult in the family is treated like a child.
  { memberKey: 'alex', parent: 'sam', IsChild: false },
])(
  'offers the due months of $memberKey with the parent "$parent"',
  ({ memberKey, parent, ...fields }) => {
    const month = { Month: 'Mar', Days: 'Mon', AmountDue: '24.00', PayByDate: '2025-03-5' };
    // The paid month is left out. The due one is offered although its IsActive is false, and the
    // row repeats that flag.
    const MonthlySession = [
      { ...month, Key: 'Feb-2025', AmountPayStatus: 'Paid' as const },
      { ...month, Key: 'Mar-2025', AmountPayStatus: 'Due' as const, IsActive: false },
    ];
    const payment = toPay(place(memberKey, { PaymentOption: 101, MonthlySession, ...fields }));
    expect(payment?.AllSession).toBeUndefined();
    expect(payment?.sessionDetails).toEqual([
      expect.objectContaining({
        MemberKey: memberKey,
        ParentMemberKey: parent,
        IsActive: false,
        Fee: '24.00',
        MonthlySessionKey: 'Mar-2025',
        PayByDate: '2025-03-5',
      }),
    ]);
    expect(payment?.SessionDetailsForMailPurpose).toMatchObject([
      { MemberKey: memberKey, ParentKey: parent, Days: 'Mon', MonthlyKey: 'Mar-2025' },
    ]);
  },
);

describe('a weekly place', () => {
  const date = (Key: string, fields: Partial<DateOfPlace> = {}): DateOfPlace => ({
    Key,
    SessionDate: '2025-03-05',
    SessionName: `Week ${Key}`,
    AmountDue: '5.00',
    AmountPayStatus: 'Due',
    IsActive: true,
    IsPresent: true,
    IsShow: true,
    ...fields,
  });
  // After a tap on a due date, 1 and 2 are offered: 3 is not present, 4 is inactive, and the rest
  // are paid or pending. After a tap on the paid date 5, the rows are 5 and 6, while the inactive
  // 7 stays out.
  const dates = [
    date('1'),
    date('2', { AmountDue: '4.00' }),
    date('3', { IsPresent: false }),
    date('4', { IsActive: false }),
    date('5', { ...paid, IsActive: false, TransactionNo: 'T5' }),
    date('6', { AmountPayStatus: 'Pending Verification' }),
    date('7', { AmountPayStatus: 'Pending Verification', IsActive: false }),
  ];
  // The payment option is text here and must work like the number 102.
  const weekly = place('mia', { PaymentOption: '102', SessionFee: '5.00', WeeklySession: dates });

  it.each([
    {
      tapped: '2',
      pays: ['1', '2'],
      fees: ['5.00', '4.00'],
      selected: {
        WeeklyKey: '2',
        AmountPayStatus: 'Due',
        AmountDue: '9.00',
        AmountToShow: '9.00',
      },
    },
    {
      tapped: '5',
      pays: ['5', '6'],
      fees: ['5.00', '5.00'],
      selected: { WeeklyKey: '5', AmountPayStatus: 'Paid', TransactionNo: 'T5' },
    },
  ])('offers the dates $pays after a tap on date $tapped', ({ tapped, pays, fees, selected }) => {
    // Keys count from 1 and array positions from 0, so the dates have to stay in key order.
    const payment = toPay(weekly, [], dates[Number(tapped) - 1]);
    expect(payment?.SelectedSession).toMatchObject(selected);
    expect(payment?.sessionDetails).toMatchObject(
      pays.map((WeeklySessionKey) => ({ WeeklySessionKey, IsChild: true, ParentMemberKey: 'sam' })),
    );
    // Each fee is the AmountDue of its date, so date 2 costs 4.00 and not the session's 5.00. The
    // selected amount adds up both due dates: 5.00 + 4.00 = 9.00.
    expect(payment?.sessionDetails.map(({ Fee }) => Fee)).toEqual(fees);
    expect(payment?.SessionDetailsForMailPurpose).toMatchObject(
      pays.map((WeeklyKey) => ({ WeeklyKey, MemberKey: 'mia', UserName: 'Mia Hartley' })),
    );
  });
});

it('returns undefined for an unknown payment option', () => {
  // Payment rows exist for the options 100, 101, 102 and 104. For 103 there is none to build, and
  // checkoutInputsAmong hands the undefined on to its caller.
  expect(toPay(place('sam', { PaymentOption: 103 }))).toBeUndefined();
});
