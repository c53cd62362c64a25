/*
 * Builds the request that turns a number of points into money. `pointsValue` prices the points,
 * and the request carries that price beside the unchanged number of points; nothing is sent from
 * here.
 */
import type { LoyaltyConversionRequest } from '../../services/web/nest/nest-loyalty.ts';
import type { PersonKeys } from '../member/person-record.ts';
import type { LoyaltySetup } from './loyalty-setup.ts';
import { pointsValue } from './points-value.ts';

/** The request to convert all points into money. Undefined if the venue hasn't set their value. */
export function conversionToCash(
  points: number,
  setup: Partial<LoyaltySetup>,
  { parentClubKey, clubKey, memberKey }: PersonKeys,
  currency: string,
  now = new Date(),
): LoyaltyConversionRequest | undefined {
  const ActualAmount = pointsValue(points, setup);
  // Zero points don't end here: with a factor of 100 they are worth "0.00", so a request is still
  // built.
  if (ActualAmount === undefined) return undefined;
  // With 250 points and a factor of 100, `TotalPoints` is 250 and `ActualAmount` is "2.50".
  return {
    loyaltyDetails: {
      TotalPoints: points,
      BonusPoints: 0,
      BonusType: '',
      ActualAmount,
      TypeCode: 110,
      TypeName: 'LoyaltyConversion',
      MemberKeys: memberKey,
      Comments: 'Loyalty Conversion to Cash',
      PaymentTrainsactionID: '',
      Refference: '',
      PrimaryMemberKey: memberKey,
      ParentClubKey: parentClubKey,
      ClubKey: clubKey,
      TransactionDate: now.toISOString(),
      TransationStatus: '',
      Transactionby: '',
    },
    currency,
  };
}
