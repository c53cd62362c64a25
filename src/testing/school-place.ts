/*
 * Supplies a child's unpaid school session place and stores it with the settings around its
 * payment. `bookSchool` writes the place to each given path, then the notification switches, the
 * payment setups and an email address, under keys that match those in the place. The paths repeat
 * these keys as plain text, so a key changed in `schoolPlace` has to change there too.
 */
import type { PersonPaidFor } from '../club/school/payment/school-place-to-pay.ts';
import type { MemberSchoolSession } from '../club/school/school-place-record.ts';
import type { PayingFamily } from './paying-family.ts';

/** Mia's own copy of an unpaid place. */
export const schoolPlace = {
  Key: 'after',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  CoachKey: 'ben',
  CoachName: 'Ben Okoro',
  ActivityKey: 'tennis',
  FinancialYearKey: 'year',
  SchoolKey: 'oakfield',
  SchoolName: 'Oakfield Primary',
  SessionName: 'After-school Tennis',
  Days: 'Tue',
  StartTime: '15:30',
  SessionFee: '65.00',
  AmountDue: '65.00',
  AmountPayStatus: 'Due',
  IsActive: true,
} satisfies Partial<MemberSchoolSession> & { Key: string } as MemberSchoolSession & { Key: string };

/** Mia, as the booking passes her to the payment. */
export const mia: PersonPaidFor = {
  Key: 'mia',
  ClubKey: 'riverside',
  ParentKey: 'sam',
  FirstName: 'Mia',
  LastName: 'Hartley',
  IsSchoolMember: false,
};

/** The paths of all copies of Mia's place. */
export const miasCopies = [
  'SchoolSession/pc/after/Member/mia',
  'Coach/Type2/pc/ben/SchoolSession/after/Member/mia',
  'Member/pc/riverside/mia/SchoolSession/after',
];

const methods = ['StripeConnect', 'RealEx', 'Cash', 'BACS', 'Childcare', 'paytm'];

/** Books the place for Mia. The club notifies its administrators, the coach and Sam of payments. */
export function bookSchool({ database }: PayingFamily, copies = miasCopies): void {
  const { records } = database;
  // Each path gets its own object, so a change to one can't reach another or `schoolPlace`. A
  // shallow copy is enough because every field is a plain value.
  for (const path of copies) records.write(path, { ...schoolPlace });
  const switches = [
    'SchoolSessionPayment',
    'NotifyToAdminForSchoolSessionCamp',
    'NotifyToCoachForSchoolSessionPayment',
  ].map((Type) => ({ Type, IsAllowNotification: true, NotificationText: 'Thank you' }));
  // Spreading the array turns positions into record keys: the three switches go under "0", "1" and
  // "2".
  records.write('NotificationCenterSetup/ParentClub/pc', { ...switches });
  const setups = methods.map((PaymentGatewayName) => ({
    PaymentGatewayName,
    SetupType: 'Session Management',
    IsActive: true,
    Properties: { one: { Currency: 'GBP' } },
  }));
  // Keys "0" to "5" follow the order of `methods`, so reordering that list changes which key a
  // payment method has.
  records.write('Activity/pc/riverside/tennis/PaymentSetup', { ...setups });
  const addresses = { one: { SchoolSessionBookingPayment: 'schools@qrn.example' } };
  records.write('EmailSetup/Type2/pc/riverside/ActivityEmailSetup/tennis', addresses);
}
