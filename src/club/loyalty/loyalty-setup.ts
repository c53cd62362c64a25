import type { PersonKeys } from '../member/person-record.ts';

/** A venue's settings for loyalty points, as its administrators set them up. */
export interface LoyaltySetup {
  LoyaltyPointName: string;
  /** 0 shows the points, 1 their value in money, 2 both. */
  DisplayPointsonLoyaltyCard?: number | string;
  /** 1 shows the card at the top of the home screen, 2 at the bottom. Other values hide it. */
  ShowMemberDashboard?: number | string;
  /** How many points are worth one unit of the currency. */
  PointConversionFactor?: number | string;
}

export function loyaltySetupPath({
  parentClubKey,
  clubKey,
}: Pick<PersonKeys, 'parentClubKey' | 'clubKey'>): string {
  return `StandardCode/Wallet/LoyaltyPoint/${parentClubKey}/${clubKey}`;
}
