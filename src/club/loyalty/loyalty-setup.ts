import type { PersonKeys } from '../member/person-record.ts';

/** How a venue rewards its members, as its administrators have set it up. */
export interface LoyaltySetup {
  LoyaltyPointName: string;
  /** 0 the points, 1 their value in money, 2 both. */
  DisplayPointsonLoyaltyCard?: number | string;
  /** 1 at the top of the home screen, 2 at its foot; anything else, not at all. */
  ShowMemberDashboard?: number | string;
  /** How many points are worth one unit of the currency. */
  PointConversionFactor?: number | string;
}

/** The setup lies under the member's venue. */
export function loyaltySetupPath({
  parentClubKey,
  clubKey,
}: Pick<PersonKeys, 'parentClubKey' | 'clubKey'>): string {
  return `StandardCode/Wallet/LoyaltyPoint/${parentClubKey}/${clubKey}`;
}
