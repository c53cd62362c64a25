import { type Amount, asMoney, moneyText } from '../money/money.ts';
import type { LoyaltySetup } from './loyalty-setup.ts';

/** "2.50". Undefined if the venue hasn't set what its points are worth. */
export function pointsValue(
  points: Amount,
  { PointConversionFactor }: Pick<LoyaltySetup, 'PointConversionFactor'>,
): string | undefined {
  const factor = asMoney(PointConversionFactor);
  return factor?.gt(0) ? moneyText(asMoney(points)?.div(factor)) : undefined;
}
