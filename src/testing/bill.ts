/*
 * Provides a bill that is due, both as the app passes it around and as the database stores it.
 * `addBill` writes the stored form, the payment methods of the bill's activity and the club's
 * charge straight into the memory database, so its simulated failures don't apply to them.
 */
import type { OpenBill } from '../club/billing/bill-record.ts';
import type { PayingFamily } from './paying-family.ts';

export const billPath = 'Billing/pc/riverside/sam/shirt';

/** Sam's bill, as the home screen passes it to its payment. */
export const samsBill: OpenBill = {
  MemberName: 'Sam Hartley',
  SelectedBillType: 'Club shirt',
  BillAmount: '25',
  Quantity: 1,
  TotalAmount: '25',
  BillDate: '2027-03-05',
  IsPaid: 'Due',
  IsActive: true,
  IsChild: false,
  ActivityKey: 'shop',
  TournamentKey: 'desk',
  Key: 'shirt',
  Date: '05 Mar',
  ClubKey: 'riverside',
  ParentClubKey: 'pc',
};

/** A child's bill. It is stored with the parent. */
export const miasBill = { ...samsBill, MemberName: 'Mia Hartley', IsChild: true, ParentKey: 'sam' };

/** Adds the bill and its payment methods to the club's records. */
export function addBill({ database }: PayingFamily, bill = samsBill): void {
  // The stored record leaves these out. The path already has the three keys: `pc`, `riverside` and
  // `shirt`.
  const { Key: _key, Date: _date, ClubKey: _club, ParentClubKey: _parent, ...record } = bill;
  database.records.write(billPath, record);
  const type = (code: string) => ({
    PaymentGatewaySubCategoryCode: code,
    PaymentGatewaySubCategoryName: `Card ${code}`,
  });
  const account = { SharedSecret: 'key', MerchantID: 'our shop', Currency: 'GBP' };
  // Stripe is here twice. The inactive entry comes first and has an older secret, and only `zero`
  // has the full account.
  database.records.write('Activity/pc/riverside/shop/PaymentSetup', {
    one: {
      PaymentGatewayName: 'Stripe',
      IsActive: false,
      PaymentSubCategory: { one: type('5001'), two: type('5000') },
      Properties: { one: { SharedSecret: 'older' } },
    },
    three: { PaymentGatewayName: 'BACS' },
    two: { PaymentGatewayName: 'PayPal' },
    zero: { PaymentGatewayName: 'Stripe', Properties: { one: account } },
  });
  database.records.write('Club/Type2/pc/riverside/Charges', {
    one: { ChargeCode: 20002, AbsoluteValue: '0.20', PercentageValue: 2 },
  });
}
