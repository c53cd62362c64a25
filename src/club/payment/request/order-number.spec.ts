/*
 * Checks the prefix and date at the start of the order number.
 */
import { expect, it } from 'vitest';
import { orderNumber } from './order-number.ts';

// Months count from 0, so `2, 7` is 7 March: "7", "03", "25". The day isn't padded.
it.each([
  { prefix: 'ABC', day: new Date(2025, 2, 7, 9, 30), start: 'ABC70325' },
  { prefix: 'ABC', day: new Date(2025, 9, 15), start: 'ABC151025' },
  { prefix: undefined, day: new Date(2025, 11, 1), start: '11225' },
])('creates an order number that starts with $start', ({ prefix, day, start }) => {
  expect(orderNumber(prefix, day)).toBe(`${start}${day.getTime()}`);
});
