/*
 * Checks the text that `pointsValue` gives for pairs of points and factor.
 */
import { pointsValue } from './points-value.ts';

// Halves round up: 1005 / 1000 = 1.005 must give "1.01", where `toFixed(2)` on a plain number
// gives "1.00".
it.each([
  { points: 250, factor: 100, value: '2.50' },
  { points: 10, factor: 3, value: '3.33' },
  { points: 10, factor: '4', value: '2.50' },
  { points: 1, factor: 8, value: '0.13' },
  { points: 0, factor: 100, value: '0.00' },
  { points: 1005, factor: 1000, value: '1.01' },
  { points: 10, factor: 0, value: undefined },
  { points: 10, factor: undefined, value: undefined },
])('$points points are worth $value if the factor is $factor', ({ points, factor, value }) => {
  expect(pointsValue(points, { PointConversionFactor: factor })).toBe(value);
});
