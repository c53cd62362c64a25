/*
 * Provides a summer camp for two children in two forms: the item that the basket passes to the
 * payment, and the records in the database. Both are built from the same `summer` object, so their
 * amounts agree. `bookCamps` adds to the records that `PayingFamily` starts with, and replaces
 * some of them.
 */
import type { CheckoutCamp } from '../club/holiday-camp/basket/checkout-camp.ts';
import { addDays, today } from '../services/calendar/calendar-day.ts';
import type { PayingFamily } from './paying-family.ts';

const switches = [
  'HolidayCampPayment',
  'NotifyToAdminForHolidayCamp',
  'NotifyToCoachForHolidayCampPayment',
].map((Type) => ({ Type, IsAllowNotification: true, NotificationText: 'Thank you' }));

/** An unpaid session of a camp. */
export const unpaidSession = {
  SessionName: 'Morning',
  SessionDate: '5-Aug-2019',
  StartTime: '09:30',
  AmountForMember: '20.00',
  AmountForNonMember: '22.00',
  IsActive: true,
  AmountPayStatus: 'Due',
};
/** 30.00 has been paid, and 20.00 is due. */
const summer = {
  Key: 'summer',
  CampName: 'Summer',
  CampType: '502',
  StartDate: '2019-08-05',
  EndDate: '2019-08-06',
  Days: 'Mon,Tue',
  VenueName: 'Riverside',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  Activity: { tennis: { ActivityKey: 'tennis', ActivityName: 'Tennis' } },
  Coach: {
    ben: { CoachKey: 'ben', CoachName: 'Ben Okoro' },
    ana: { CoachKey: 'ana', CoachName: 'Ana Ruiz' },
  },
  IsAllowCashPayment: true,
  IsActive: true,
  AmountPayStatus: 'Due',
  AmountDue: '20.00',
  AmountToShow: '20.00',
  AmountPaid: '30.00',
  Session: { first: { ...unpaidSession, AmountPayStatus: 'Paid' }, second: unpaidSession },
};
const earlyPayment = {
  DiscountCode: '3001',
  DiscountName: 'Early payment',
  PercentageValue: '10',
  IsActive: true,
  IsEnable: true,
};

/** A child's place, as the basket passes it to the payment. */
export function campPlace(child: 'mia' | 'leo', changes: object = {}): CheckoutCamp {
  // The discount is 10 % of the 20.00 that is due: 2.00, which leaves 18.00. These amounts are
  // fixed, so a test that changes the price must change them too. `changes` comes last and
  // replaces whole fields, including lists.
  return {
    ...summer,
    $key: 'summer',
    MemberKey: child,
    ParentMemberKey: 'sam',
    MemberClubKey: 'riverside',
    UserName: child === 'mia' ? 'Mia Hartley' : 'Leo Hartley',
    IsHolidayCampMember: false,
    Discounts: [earlyPayment],
    DiscountDetails: [
      {
        Label: 'Early payment',
        DiscountType: 'Percentage',
        ValueOfDeduction: '10 %',
        DiscountAmount: '2.00',
        Fee: '18.00',
      },
    ],
    ...changes,
  } as unknown as CheckoutCamp;
}

/** Books the camp for both children. The club accepts five payment methods for it. */
export function bookCamps(family: PayingFamily): void {
  const { records } = family.database;
  // Merged instead of written, so that Sam's name and email address stay in the record.
  records.merge('Member/pc/riverside/sam', {
    FamilyMember: { mia: { FirstName: 'Mia', IsEnable: true }, leo: { FirstName: 'Leo' } },
  });
  records.write('Club/Type2/pc/riverside/ClubName', 'Riverside');
  // The dates depend on today, so the camp hasn't ended whenever the test runs, unlike the fixed
  // dates in `summer`. This must come before the children's places, which are stored below the
  // same path and would be replaced by it.
  records.write('HolidayCamp/pc/summer', {
    ClubKey: 'riverside',
    EndDate: addDays(today(), 7),
    PayByDate: today(),
    Discounts: { early: earlyPayment },
  });
  // Replaces the switches for sessions that `PayingFamily` wrote to this path. The spread turns
  // the list into a record with the keys 0, 1 and 2.
  records.write('NotificationCenterSetup/ParentClub/pc', { ...switches });
  // The camp has two coaches. Ben's devices are already in the records of `PayingFamily`, so only
  // Ana's is missing.
  records.write('DeviceToken/Coach/pc/ana', { one: { DeviceToken: 'watch' } });
  const method = (PaymentGatewayName: string) => ({ PaymentGatewayName, IsActive: true });
  records.write('Activity/pc/riverside/tennis/PaymentSetup', {
    card: {
      ...method('StripeConnect'),
      SetupType: 'Session Management',
      Properties: { one: { Currency: 'GBP' } },
    },
    gateway: method('RealEx'),
    cash: method('Cash'),
    transfer: method('BACS'),
    voucher: { ...method('Childcare'), SetupType: 'Childcare' },
  });
  // Each place is stored twice, below the camp and below the child. Both copies start out equal,
  // so a test can check that a payment updates both.
  for (const child of ['mia', 'leo']) {
    records.write(`HolidayCamp/pc/summer/Member/${child}`, summer);
    records.write(`Member/pc/riverside/${child}/HolidayCamp/summer`, summer);
  }
}
