import type { LoyaltyConversionRequest } from '../../services/web/nest/nest-loyalty.ts';
import type { PersonKeys } from '../member/person-record.ts';
import type { LoyaltySetup } from './loyalty-setup.ts';
import { pointsValue } from './points-value.ts';

/** Asks for money in place of all the points; no request where the venue has not said their worth. */
export function conversionToCash(
  points: number,
  setup: Partial<LoyaltySetup>,
  { parentClubKey, clubKey, memberKey }: PersonKeys,
  currency: string,
  moment = new Date(),
): LoyaltyConversionRequest | undefined {
  const ActualAmount = pointsValue(points, setup);
  if (ActualAmount === undefined) return undefined;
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
      TransactionDate: moment.toISOString(),
      TransationStatus: '',
      Transactionby: '',
    },
    currency,
  };
}
