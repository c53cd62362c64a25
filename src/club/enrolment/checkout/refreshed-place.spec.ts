/*
 * Checks how a place that is already open for payment changes when a newer record of it arrives.
 * Each case opens Mia's place with rows for three members, lays a record over it and compares the
 * selected place and the rows that are left. Mia's rows must follow the record, while Leo's and
 * Sam's stay where they were.
 */
import type { SignedInPerson } from '../../member/signed-in-member.ts';
import type { MemberSession } from '../enrolment-record.ts';
import type { EnrolmentToPay, PlaceToPay } from './place-to-pay.ts';
import { refreshedPlace } from './refreshed-place.ts';

const sam = { memberKey: 'sam', clubKey: 'riverside', name: 'Sam Hartley' } as SignedInPerson;
const place = { $key: 'red', key: 'mia', MemberKey: 'mia', FirstName: 'Mia', LastName: 'Hartley' };
/**
 * All three rows share the session key, so only the member key tells Mia's row from the others.
 * Hers is in the middle, which makes a change of order show.
 */
const due = (MemberKey: string) => ({ SessionKey: 'red', MemberKey });

const refresh = (selected: object, record: object): PlaceToPay => {
  const initial = {
    SelectedSession: { ...place, ClubName: 'Riverside', ...selected } as EnrolmentToPay,
    sessionDetails: [due('leo'), due('mia'), due('sam')],
    SessionDetailsForMailPurpose: [],
  } as object as PlaceToPay;
  // A record is active unless its case says otherwise. In the last case only the date is inactive,
  // so the expected `IsActive: false` has to come from the date.
  return refreshedPlace(initial, { IsActive: true, ...record } as MemberSession, sam, '2025-03-14');
};
const open = { IsActive: true, IsAvailable: true };

it.each([
  {
    latest: 'a term that costs less',
    record: { AmountPayStatus: 'Due', SessionFee: '60.00' },
    shown: { AmountPayStatus: 'Due', SessionFee: '60.00', ClubName: 'Riverside' },
    rows: [{ MemberKey: 'leo' }, { MemberKey: 'mia', Fee: '60.00' }, { MemberKey: 'sam' }],
  },
  {
    latest: 'a paid term',
    record: { AmountPayStatus: 'Paid' },
    shown: { AmountPayStatus: 'Paid', IsActive: true },
    rows: [{ MemberKey: 'leo' }, { MemberKey: 'sam' }],
  },
  {
    latest: 'installments of which one is paid',
    selected: { Installment: [{ Key: 'one', ...open, AmountPayStatus: 'Due' }] },
    record: {
      PaymentOption: 104,
      Installment: {
        one: { ...open, AmountPayStatus: 'Paid' },
        two: { ...open, AmountPayStatus: 'Due' },
      },
    },
    shown: { ShowPaymentButton: true, ShowPaymentDetailsButton: true },
    rows: [
      { MemberKey: 'leo' },
      { MemberKey: 'mia', Installment: [{ AmountPayStatus: 'Paid' }, { AmountPayStatus: 'Due' }] },
      { MemberKey: 'sam' },
    ],
  },
  {
    latest: 'a date that was removed',
    selected: { WeeklyKey: 'first' },
    record: {
      PaymentOption: 102,
      WeeklySession: { first: { IsActive: false, AmountPayStatus: 'Due', SessionDate: '' } },
    },
    shown: { WeeklyKey: 'first', AmountPayStatus: 'Due', IsActive: false },
    rows: [{ MemberKey: 'leo' }, { MemberKey: 'sam' }],
  },
])('shows $latest, and what is due now', ({ selected = {}, record, shown, rows }) => {
  const { SelectedSession, sessionDetails } = refresh(selected, record);
  // `toMatchObject` ignores extra fields but compares the length of arrays, so a list without Mia
  // proves that her row is gone.
  expect(SelectedSession).toMatchObject({ $key: 'red', key: 'mia', ...shown });
  expect(sessionDetails).toMatchObject(rows);
});
