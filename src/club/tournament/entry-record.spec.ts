/*
 * Tests how a new entry is built for both ways of paying, which price and status it gets, and
 * which paths it is written to. One tournament and one person serve as the base, and a test that
 * needs another price or membership spreads them into a new object, so the shared ones stay
 * unchanged. The record builders are compared without their nullish fields, because the base
 * leaves out many fields that an entry copies.
 */
import { valuesByPath } from '../../services/cloud/merge.ts';
import { withoutNullish } from '../../services/cloud/without-nullish.ts';
import type { Person } from '../member/person-record.ts';
import { entryMerges, entryToPayLater, entryToPayNow } from './entry-record.ts';
import { readTournament, type Tournament } from './tournament-record.ts';

/**
 * Two groups, so that the expected ActiveGroupKey "last" shows that a new entry goes into the last
 * one.
 */
const tournament = readTournament({
  $key: 'open',
  TournamentName: 'Junior Open',
  ActivityKey: 'tennis',
  StartDate: '2025-04-01',
  EndDate: '2025-04-02',
  FullAmountForMember: '12.00',
  FullAmountForNonMember: '15.00',
  Location: { LocationKey: 'riverside', City: 'Reading' },
  Group: { first: {}, last: {} },
} as Partial<Tournament> as Tournament & { $key: string });
const record = { FirstName: 'Mia', LastName: 'Hartley', IsActive: true, IsEnable: true } as Person;
/**
 * 5 March, which entries store as "2025-05-03". With the same number for day and month, a wrong
 * order would go unnoticed.
 */
const on = '2025-03-05';

it('copies fields from the tournament and the player', () => {
  const player = { key: 'mia', record: { ...record, IsChild: true, ParentKey: 'sam' } };
  // ParentKey is expected only because IsChild is true. The fee is 12.00, not 15.00, because
  // IsEnable is true.
  const both = {
    TournamentKey: 'open',
    TournamentName: 'Junior Open',
    ActivityKey: 'tennis',
    StartDate: '2025-04-01',
    EndDate: '2025-04-02',
    ...player.record,
    NotificationEmailAllowed: true,
    ActiveGroupKey: 'last',
    CashPayTo: '',
    EnrolDate: '2025-05-03',
    TotalFeesAmount: '12.00',
  };
  expect(withoutNullish(entryToPayLater(tournament, player, on))).toEqual({
    ...both,
    AmountDue: '12.00',
    AmountPaid: 0,
    AmountPayStatus: 'Due',
    LocationKey: { LocationKey: 'riverside', City: 'Reading' },
  });
  // AmountPaid already holds the fee while the status is still "Due", as the payment is yet to be
  // made. There is no LocationKey here, unlike in an entry that is paid later.
  expect(withoutNullish(entryToPayNow(tournament, player, on))).toEqual({
    ...both,
    TotalAmount: '12.00',
    AmountDue: 0,
    AmountPaid: '12.00',
    AmountPayStatus: 'Due',
    PaymentOption: '',
    TransactionDate: '2025-05-03',
    TransactionNo: '',
  });
});

it('counts as paid if only non-members pay nothing', () => {
  // Members still pay 12.00, so the status "Paid" can only come from the player's own fee of 0.
  const free = { ...tournament, FullAmountForNonMember: 0 };
  const player = { key: 'leo', record: { ...record, IsEnable: false } };
  expect(entryToPayLater(free, player, on).AmountPayStatus).toBe('Paid');
});

// In the last row the non-member's fee of 15.00 stays in AmountDue, yet the status is "Paid",
// because a member price of zero makes the tournament free for everyone.
it.each([
  { who: 'a member', IsEnable: true, price: '12.00', due: ['12.00', 'Due'] },
  { who: 'a non-member', IsEnable: false, price: '12.00', due: ['15.00', 'Due'] },
  { who: 'a member', IsEnable: true, price: '0.00', due: ['0.00', 'Paid'] },
  { who: 'a non-member', IsEnable: false, price: '0.00', due: ['15.00', 'Paid'] },
])('sets $due for $who if members pay $price', ({ IsEnable, price, due }) => {
  const priced = { ...tournament, FullAmountForMember: price };
  const entry = entryToPayLater(priced, { key: 'mia', record: { ...record, IsEnable } }, on);
  expect([entry.AmountDue, entry.AmountPayStatus]).toEqual(due);
});

it('writes both copies of an entry, and fails without a group', () => {
  const player = { ParentClubKey: 'pc', memberKey: 'mia', memberClubKey: 'riverside' };
  const entry = { TournamentKey: 'open', ActiveGroupKey: 'last' };
  const copies = [
    'Tournament/pc/open/Group/last/Member/mia',
    'Member/pc/riverside/mia/Tournament/open',
  ];
  // Both copies get the same fields, but only the second, the player's, gets the extra group
  // record.
  expect(valuesByPath(entryMerges(entry, player))).toEqual({
    ...valuesByPath(copies.map((path) => ({ path, fields: entry }))),
    [`${copies[1]}/Group/last/GroupKey`]: 'last',
    [`${copies[1]}/Group/last/IsEnabled`]: true,
  });
  expect(() => entryMerges({ TournamentKey: 'open' }, player)).toThrow(
    'needs a tournament and a group',
  );
});
