import { demoKeys } from './keys.ts';
import type { DemoRecords } from './records.ts';

const { parentClub, riverside, parkLane, sam, priya } = demoKeys;

/** The points that each venue gives, and what members have collected. */
export function loyalty(): DemoRecords {
  const points = { LoyaltyPointName: 'Points', PointConversionFactor: 100 };
  return {
    [`StandardCode/Wallet/LoyaltyPoint/${parentClub}`]: {
      [riverside]: { ...points, DisplayPointsonLoyaltyCard: 2, ShowMemberDashboard: 1 },
      [parkLane]: { ...points, DisplayPointsonLoyaltyCard: 1, ShowMemberDashboard: 2 },
    },
    [`LocalPlatform/LoyaltyBalance`]: { [sam]: 640, [priya]: 125 },
  };
}
