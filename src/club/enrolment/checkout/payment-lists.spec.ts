/*
 * Checks how a family's stored places are split into paid and pending lists, which totals the
 * lists show, and what checkout offers after a tap on a pending place. The family function turns
 * short notes per person into records, while installments, months and weekly build the parts of a
 * place that is paid in pieces. For checkout, the payment function looks up the tapped place in
 * the pending list and passes it on with the same family.
 */
import type { SignedInPerson } from '../../member/signed-in-member.ts';
import type { PaymentFields } from '../../payment/amounts/payment-fields.ts';
import type { FamilyMemberWithPlaces } from '../../place/family-places.ts';
import type { MemberSession, WeeklyEntry } from '../enrolment-record.ts';
import { checkoutInputsFor, type OwnedPlace, paymentLists, pendingState } from './payment-lists.ts';

const member = { memberKey: 'sam', clubKey: 'riverside', name: 'Sam Hartley' } as SignedInPerson;

type Places = Record<string, Partial<MemberSession>>;

/** The parent Sam and the child Mia. By default, their places are unpaid terms of tennis. */
function family(places: {
  readonly sam?: Places;
  readonly mia?: Places;
}): FamilyMemberWithPlaces[] {
  // Sam has to come first, since paymentLists takes the first person as the signed-in member and
  // keeps a paid place after leaving for the others alone. The fields of a case are spread last,
  // so an explicit undefined replaces the default status "Due" and lets the parts decide.
  return (['sam', 'mia'] as const).map((key) => ({
    key,
    record: { FirstName: key, LastName: 'Hartley', IsChild: key === 'mia' },
    ownRecord: {
      FirstName: key,
      LastName: 'Hartley',
      Session: Object.fromEntries(
        Object.entries(places[key] ?? {}).map(([session, fields]) => [
          session,
          { IsActive: true, AmountPayStatus: 'Due', ActivityKey: 'tennis', ...fields },
        ]),
      ),
    },
  }));
}

// A case without own or ofChild expects the place in neither list. With an installment that isn't
// open yet, nothing is due, but not every part is paid either, so the status stays undefined. The
// weekly case also ends without a status: one date is inactive, the other is named in Attendance,
// and none is paid.
it.each<{ when: string; place: Partial<MemberSession>; own?: string; ofChild?: string }>([
  { when: 'is paid', place: { AmountPayStatus: 'Paid' }, own: 'paid', ofChild: 'paid' },
  {
    when: 'was paid and then cancelled',
    place: { AmountPayStatus: 'Paid', IsActive: false },
    ofChild: 'paid',
  },
  { when: 'is due', place: {}, own: 'pending', ofChild: 'pending' },
  {
    when: 'is pending verification',
    place: { AmountPayStatus: 'Pending Verification' },
    own: 'pending',
    ofChild: 'pending',
  },
  { when: 'was cancelled before it was paid', place: { IsActive: false } },
  { when: 'costs nothing', place: { AmountPayStatus: '' } },
  {
    when: 'has an installment to pay',
    place: { AmountPayStatus: undefined, ...installments('Paid', 'Due', 'Due') },
    own: 'pending',
    ofChild: 'pending',
  },
  {
    when: 'was paid in installments',
    place: { AmountPayStatus: undefined, ...installments('Paid', 'Paid') },
    own: 'paid',
    ofChild: 'paid',
  },
  {
    when: 'has an installment pending verification',
    place: { AmountPayStatus: undefined, ...installments('Paid', 'Pending Verification') },
    own: 'pending',
    ofChild: 'pending',
  },
  {
    when: 'has an installment that isn’t open yet',
    place: {
      PaymentOption: 104,
      AmountPayStatus: undefined,
      Installment: {
        one: { IsActive: true, IsAvailable: true, AmountPayStatus: 'Paid' },
        two: { IsActive: true, IsAvailable: false, AmountPayStatus: 'Due' },
      },
    },
  },
  { when: 'has a month to pay', place: months('Paid', 'Due'), own: 'pending', ofChild: 'pending' },
  { when: 'was paid by the month', place: months('Paid', 'Paid'), own: 'paid', ofChild: 'paid' },
  {
    when: 'has only cancelled or given-up dates due',
    place: weekly({ one: { IsActive: false } }, { canceled: 'two' }),
  },
  { when: 'has a cancelled subscription', place: { PaymentOption: '101', IsSubScribed: 2 } },
])('lists a place that $when as $own, and a child’s as $ofChild', ({ place, own, ofChild }) => {
  const lists = paymentLists(family({ sam: { red: place }, mia: { red: place } }));
  const listOf = (owner: string) =>
    Object.entries(lists).find(([, places]) =>
      (places as OwnedPlace[]).some(({ key }) => key === owner),
    )?.[0];
  expect([listOf('sam'), listOf('mia')]).toEqual([own, ofChild]);
});

function installments(...states: PaymentFields['AmountPayStatus'][]): Partial<MemberSession> {
  const parts = states.map((AmountPayStatus) => ({
    IsActive: true,
    IsAvailable: true,
    AmountDue: '60.00',
    AmountPayStatus,
  }));
  return { PaymentOption: 104, Installment: Object.fromEntries(parts.entries()) };
}

/** The place itself stays "Due", even if all months are paid. */
function months(...states: PaymentFields['AmountPayStatus'][]): Partial<MemberSession> {
  // The pay-by dates follow the position: 2025-01-5 for the first month, 2025-02-5 for the second.
  // The fixed zero before the month number leaves room for nine months.
  const month = { IsActive: true, Month: '', Days: 'Tue', AmountPaid: '24.00' };
  const entries = states.map((AmountPayStatus, index) => [
    index,
    { ...month, PayByDate: `2025-0${index + 1}-5`, AmountPayStatus },
  ]);
  return { PaymentOption: 101, MonthlySession: Object.fromEntries(entries) };
}

/** Two dates of a weekly place. By default, both are due. */
function weekly(
  dates: { readonly one?: Partial<WeeklyEntry>; readonly two?: Partial<WeeklyEntry> },
  { canceled }: { readonly canceled?: string } = {},
): Partial<MemberSession> {
  // Two dates of 8.50 make the place's 17.00. A date is given up by an Attendance entry that holds
  // its key, while the date itself stays active and due. That is a different state from a date
  // with IsActive false.
  const due = { SessionDate: '2025-03-05', IsActive: true, AmountDue: '8.50' } as const;
  return {
    PaymentOption: 102,
    TotalFeesAmount: '17.00',
    WeeklySession: {
      one: { ...due, AmountPayStatus: 'Due', ...dates.one },
      two: { ...due, AmountPayStatus: 'Due', ...dates.two },
    },
    Attendance: canceled ? { one: { WeeklySessionKey: canceled } } : undefined,
  };
}

const pending = { AmountPayStatus: 'Pending Verification', AmountPaid: '8.50' } as const;

it.each<{ when: string; place: Partial<MemberSession>; fields: object }>([
  {
    when: 'the other date is due',
    place: weekly({}, { canceled: 'two' }),
    fields: { AmountPayStatus: 'Due', TotalFeesAmount: '8.50' },
  },
  {
    when: 'the other date is paid',
    place: weekly({ one: pending }, { canceled: 'two' }),
    fields: {
      AmountPayStatus: 'Pending Verification',
      TotalFeesAmount: '8.50',
    },
  },
])('lists a weekly place without its cancelled date when $when', ({ place, fields }) => {
  // Without date two, the total falls from 17.00 to 8.50 in both cases, but from different fields.
  // A due date one counts with its AmountDue. Once it is pending verification, nothing is left to
  // pay, so its AmountPaid and its status are used.
  expect(paymentLists(family({ sam: { cardio: place } })).pending).toMatchObject([fields]);
});

it('lists the total of the unpaid installments, and selects them', () => {
  const sam = { squad: { AmountPayStatus: undefined, ...installments('Paid', 'Due', 'Due') } };
  const [place] = paymentLists(family({ sam })).pending;
  expect(place).toMatchObject({ AmountPayStatus: 'Due', TotalFeesAmount: '120.00' });
  // The row still holds all three installments, including the paid one. IsSelected alone says
  // which are paid now, here the two of 60.00 that make up the 120.00.
  expect(payment('squad', { sam })?.sessionDetails).toMatchObject([
    { Installment: [{ IsSelected: false }, { IsSelected: true }, { IsSelected: true }] },
  ]);
});

it('lists the total of the paid installments, with the date of the last payment', () => {
  const paid = { IsActive: true, AmountPayStatus: 'Paid' } as const;
  // The dates have no leading zeros, so as plain text 2025-9-30 would sort after 2025-10-3. The
  // later payment is also stored first, so taking the last entry would be wrong too.
  const Installment = {
    one: { ...paid, AmountPaid: '60.00', TransactionDate: '2025-10-3' },
    two: { ...paid, AmountPaid: '54', TransactionDate: '2025-9-30' },
  };
  const squad = { AmountPayStatus: undefined, PaymentOption: 104, Installment };
  const [place] = paymentLists(family({ sam: { squad } })).paid;
  expect(place).toMatchObject({ AmountPaid: '114.00', TransactionDate: '2025-10-3' });
});

it.each([
  { kind: 'months', PaymentOption: 101, parts: 'MonthlySession' },
  { kind: 'dates', PaymentOption: 102, parts: 'WeeklySession' },
])('lists the total of $kind that were paid one by one', ({ PaymentOption, parts }) => {
  const paid = { IsActive: true, AmountPayStatus: 'Paid', AmountPaid: '24.00' } as const;
  const last = { ...paid, TransactionNo: 'last', TransactionDate: '2025-10-3' };
  const first = { ...paid, TransactionNo: 'first', TransactionDate: '2025-9-30' };
  // The platform stores the last payment with the place too.
  const squad = { ...last, PaymentOption, [parts]: { first, last } };
  const [place] = paymentLists(family({ sam: { squad } })).paid;
  // The place is already paid with 24.00 of its own, and withAmountPaid returns such a place
  // unchanged unless hasSeveralPayments is true. Here the two payments must add up to 2 × 24.00 =
  // 48.00.
  expect(place).toMatchObject({ AmountPaid: '48.00', TransactionDate: '2025-10-3' });
});

it.each([
  { when: 'there is no subscription', IsSubScribed: 0, state: 'Due' },
  { when: 'a subscription pays for it', IsSubScribed: '1', state: 'Scheduled' },
])('an unpaid monthly place is $state when $when', ({ IsSubScribed, state }) => {
  // IsSubScribed is a number in one case and text in the other. The function converts it, so '1'
  // counts as 1.
  const place = { AmountPayStatus: 'Due', PaymentOption: 101, IsSubScribed } as MemberSession;
  expect(pendingState(place)).toBe(state);
});

function payment(tapped: string, places: Parameters<typeof family>[0]) {
  const people = family(places);
  // The tapped place must be pending, because checkoutInputsFor can't destructure undefined. If
  // both people have the key, Sam's place is found first. The fixed day below applies to checkout
  // alone: paymentLists asks for the current day itself when it builds weekly rows.
  const place = paymentLists(people).pending.find(({ $key }) => $key === tapped)!;
  const venues = [{ $key: 'riverside', ClubName: 'Riverside' }];
  return checkoutInputsFor(place, people, venues, member, '2025-03-05');
}

it('offers everything that the family owes for the activity, at any venue', () => {
  const inputs = payment('red', {
    sam: {
      clinic: { ClubKey: 'parklane', CoachKey: 'ana' },
      free: { AmountPayStatus: '', ActivityKey: 'football' },
      left: { IsActive: false },
      months: { PaymentOption: 101 },
    },
    mia: {
      cup: { ActivityKey: 'football' },
      paid: { AmountPayStatus: 'Paid' },
      red: { ClubKey: 'riverside', PaymentOption: '100', SessionFee: '84.00' },
    },
  })!;
  // Sam's clinic joins Mia's tapped place despite the other venue, as both are unpaid terms of
  // tennis. The rest drop out: free and cup are football, left is inactive, months has another
  // kind of payment, and paid owes nothing. Sam's name comes from the signed-in member, Mia's from
  // her record.
  expect(inputs.sessionDetails).toMatchObject([
    { SessionKey: 'clinic', MemberKey: 'sam', ParentMemberKey: '', MemberName: 'Sam Hartley' },
    {
      SessionKey: 'red',
      MemberKey: 'mia',
      ParentMemberKey: 'sam',
      MemberName: 'mia Hartley',
      Fee: '84.00',
      MemberClubKey: 'riverside',
      IsSelected: true,
    },
  ]);
  const tapped = { $key: 'red', MemberKey: 'mia', ClubName: 'Riverside' };
  expect(inputs.SelectedSession).toMatchObject(tapped);
  expect(inputs.SessionDetailsForMailPurpose[1]).toMatchObject(tapped);
  // AllSession isn't the list of what is being paid. It spans activities, so the football places
  // free and cup are in it, while the unpaid clinic isn't.
  expect(inputs.AllSession?.map(({ $key }) => $key)).toEqual(['free', 'cup', 'red']);
  expect(inputs.sessionType).toBeUndefined();
});

it('offers only the due months of a monthly place', () => {
  const month = { Month: 'Mar', Days: 'Mon', PayByDate: '2025-03-5', AmountDue: '24.00' };
  const inputs = payment('squad', {
    sam: { red: {} },
    mia: {
      squad: {
        PaymentOption: 101,
        MonthlySession: {
          'Feb-2025': { ...month, AmountPayStatus: 'Paid' },
          'Mar-2025': { ...month, AmountPayStatus: 'Due' },
        },
      },
    },
  });
  // Sam's unpaid term of tennis stays out, since a monthly place offers its own months alone.
  expect(inputs?.sessionDetails).toMatchObject([{ MonthlySessionKey: 'Mar-2025', Fee: '24.00' }]);
  expect(inputs?.sessionType).toBe('monthly');
});

it('offers only the due dates of a weekly place', () => {
  const date = { SessionDate: '2025-03-05', IsActive: true, AmountDue: '8.50' };
  const inputs = payment('cardio', {
    sam: {
      cardio: {
        PaymentOption: 102,
        WeeklySession: {
          one: { ...date, AmountPayStatus: 'Paid' },
          two: { ...date, AmountPayStatus: 'Due' },
          three: { ...date, AmountPayStatus: 'Due' },
        },
      },
    },
  });
  expect(inputs?.sessionDetails).toMatchObject([
    { WeeklySessionKey: 'two' },
    { WeeklySessionKey: 'three' },
  ]);
  // A tap in the list names no date, so checkoutInputsAmong starts from the first payable one. The
  // amount still covers both due dates: 2 × 8.50 = 17.00.
  expect(inputs?.SelectedSession.AmountToShow).toBe('17.00');
});
