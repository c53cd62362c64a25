/*
 * Checks the request that turns loyalty points into wallet money, down to the names and order of
 * its encoded fields.
 */
import { formEncoded } from '../../services/web/form-encoding.ts';
import { conversionToCash } from './points-to-cash.ts';

const sam = { kind: 'member', parentClubKey: 'pc', clubKey: 'rs', memberKey: 'sam' } as const;

it("builds the request in the platform's format", () => {
  const setup = { LoyaltyPointName: 'Stars', PointConversionFactor: 100 };
  // At 100 points to one unit of currency, 250 points come to 2.50. The fixed time makes the
  // transaction date predictable; month 2 is March.
  const request = conversionToCash(250, setup, sam, 'GBP', new Date(Date.UTC(2027, 2, 5, 9, 30)));
  // Decoding restores the brackets in the field names but leaves each plus sign that stands for a
  // space, hence "Loyalty+Conversion+to+Cash".
  expect(decodeURIComponent(formEncoded(request!)).split('&')).toEqual([
    'loyaltyDetails[TotalPoints]=250',
    'loyaltyDetails[BonusPoints]=0',
    'loyaltyDetails[BonusType]=',
    'loyaltyDetails[ActualAmount]=2.50',
    'loyaltyDetails[TypeCode]=110',
    'loyaltyDetails[TypeName]=LoyaltyConversion',
    'loyaltyDetails[MemberKeys]=sam',
    'loyaltyDetails[Comments]=Loyalty+Conversion+to+Cash',
    'loyaltyDetails[PaymentTrainsactionID]=',
    'loyaltyDetails[Refference]=',
    'loyaltyDetails[PrimaryMemberKey]=sam',
    'loyaltyDetails[ParentClubKey]=pc',
    'loyaltyDetails[ClubKey]=rs',
    'loyaltyDetails[TransactionDate]=2027-03-05T09:30:00.000Z',
    'loyaltyDetails[TransationStatus]=',
    'loyaltyDetails[Transactionby]=',
    'currency=GBP',
  ]);
  // Without a conversion factor the points have no value in money, so there is no request to send.
  expect(conversionToCash(250, { LoyaltyPointName: 'Stars' }, sam, 'GBP')).toBeUndefined();
});
