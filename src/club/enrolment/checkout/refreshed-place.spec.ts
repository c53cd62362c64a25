import type { SignedInPerson } from '../../member/signed-in-member.ts';
import type { MemberSession } from '../enrolment-record.ts';
import type { EnrolmentToPay, PlaceToPay } from './place-to-pay.ts';
import { refreshedPlace } from './refreshed-place.ts';

const sam = { memberKey: 'sam', clubKey: 'riverside', name: 'Sam Hartley' } as SignedInPerson;
const place = { $key: 'red', key: 'mia', MemberKey: 'mia', FirstName: 'Mia', LastName: 'Hartley' };
const due = (MemberKey: string) => ({ SessionKey: 'red', MemberKey });

const present = (selected: object, record: object): PlaceToPay => {
  const opened = {
    SelectedSession: { ...place, ClubName: 'Riverside', ...selected } as EnrolmentToPay,
    sessionDetails: [due('leo'), due('mia'), due('sam')],
    SessionDetailsForMailPurpose: [],
  } as object as PlaceToPay;
  return refreshedPlace(opened, { IsActive: true, ...record } as MemberSession, sam, '2025-03-14');
};
const open = { IsActive: true, IsAvailable: true };

it.each([
  {
    now: 'a term that costs less',
    record: { AmountPayStatus: 'Due', SessionFee: '60.00' },
    shown: { AmountPayStatus: 'Due', SessionFee: '60.00', ClubName: 'Riverside' },
    dues: [{ MemberKey: 'leo' }, { MemberKey: 'mia', Fee: '60.00' }, { MemberKey: 'sam' }],
  },
  {
    now: 'a paid term',
    record: { AmountPayStatus: 'Paid' },
    shown: { AmountPayStatus: 'Paid', IsActive: true },
    dues: [{ MemberKey: 'leo' }, { MemberKey: 'sam' }],
  },
  {
    now: 'installments of which one is paid',
    selected: { Installment: [{ Key: 'one', ...open, AmountPayStatus: 'Due' }] },
    record: {
      PaymentOption: 104,
      Installment: {
        one: { ...open, AmountPayStatus: 'Paid' },
        two: { ...open, AmountPayStatus: 'Due' },
      },
    },
    shown: { ShowPaymentButton: true, ShowPaymentDetailsButton: true },
    dues: [
      { MemberKey: 'leo' },
      { MemberKey: 'mia', Installment: [{ AmountPayStatus: 'Paid' }, { AmountPayStatus: 'Due' }] },
      { MemberKey: 'sam' },
    ],
  },
  {
    now: 'a date that was given up',
    selected: { WeeklyKey: 'first' },
    record: {
      PaymentOption: 102,
      WeeklySession: { first: { IsActive: false, AmountPayStatus: 'Due', SessionDate: '' } },
    },
    shown: { WeeklyKey: 'first', AmountPayStatus: 'Due', IsActive: false },
    dues: [{ MemberKey: 'leo' }, { MemberKey: 'sam' }],
  },
])('shows $now, and what is due with it', ({ selected = {}, record, shown, dues }) => {
  const { SelectedSession, sessionDetails } = present(selected, record);
  expect(SelectedSession).toMatchObject({ $key: 'red', key: 'mia', ...shown });
  expect(sessionDetails).toMatchObject(dues);
});
