/*
 * Sets up loyalty points for two venues and gives two members a history of points. The venues
 * share the name and conversion factor but differ in their display settings. Histories are written
 * as short movements relative to today, which one helper turns into stored transactions.
 */
import { loyaltySetupPath, type LoyaltySetup } from '../../src/club/loyalty/loyalty-setup.ts';
import type { LoyaltyTransaction } from '../../src/services/web/nest/nest-loyalty.ts';
import { pointsPath } from '../services/nest/loyalty.ts';
import { daysFrom } from './days.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords, type Stored } from './records.ts';

const { parentClub: parentClubKey, riverside, parkLane, sam, priya } = demoKeys;

/** Each venue's settings for loyalty points, and the points that members have collected. */
export function loyalty(today: Date): DemoRecords {
  const points = { LoyaltyPointName: 'Points', PointConversionFactor: 100 };
  return {
    [loyaltySetupPath({ parentClubKey, clubKey: riverside })]: {
      ...points,
      DisplayPointsonLoyaltyCard: 2,
      ShowMemberDashboard: 1,
    } satisfies Stored<LoyaltySetup>,
    [loyaltySetupPath({ parentClubKey, clubKey: parkLane })]: {
      ...points,
      DisplayPointsonLoyaltyCard: 1,
      ShowMemberDashboard: 2,
    } satisfies Stored<LoyaltySetup>,
    [pointsPath(sam)]: history(today, [
      { day: -70, code: 107, points: 500 },
      { day: -41, code: 100, points: 420, for: 'mia hartley' },
      { day: -23, code: 110, points: 350, isSpent: true },
      { day: -9, code: 102, points: 70 },
    ]),
    [pointsPath(priya)]: history(today, [{ day: -12, code: 111, points: 125 }]),
  };
}

interface Movement {
  /**
   * Negative for a day in the past.
   */
  readonly day: number;
  readonly code: number;
  /**
   * A positive number even when points are spent; isSpent gives the direction.
   */
  readonly points: number;
  readonly for?: string;
  readonly isSpent?: boolean;
}

/**
 * Sam's 350 spent points become type 1 with an amount of 350, while collected points become type
 * 2. Anything that adds up the lines must subtract type 1: 500 + 420 - 350 + 70 leaves 640.
 */
function history(today: Date, movements: readonly Movement[]) {
  const lines = movements.map(
    ({ day, code, points, for: name = '', isSpent = false }) =>
      ({
        UpdatedAt: daysFrom(today, day).toISOString(),
        TransactionType: isSpent ? 1 : 2,
        typeCode: code,
        for_whom_member_name: name,
        actualAmount: points,
      }) satisfies LoyaltyTransaction,
  );
  return listOf('Points', lines);
}
