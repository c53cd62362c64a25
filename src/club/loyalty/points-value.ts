import { type Amount, decimal, moneyText } from '../money/money.ts';
import type { LoyaltySetup } from './loyalty-setup.ts';

/** What the points are worth, "2.50"; no value where the club has not said. */
export function pointsValue(
  points: Amount,
  { PointConversionFactor }: Pick<LoyaltySetup, 'PointConversionFactor'>,
): string | undefined {
  const factor = decimal(PointConversionFactor);
  return factor?.gt(0) ? moneyText(decimal(points)?.div(factor)) : undefined;
}
