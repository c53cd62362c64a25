import { expect, it } from 'vitest';
import { orderNumber } from './order-number.ts';

it.each([
  { prefix: 'ABC', day: new Date(2025, 2, 7, 9, 30), head: 'ABC70325' },
  { prefix: 'ABC', day: new Date(2025, 9, 15), head: 'ABC151025' },
  { prefix: undefined, day: new Date(2025, 11, 1), head: '11225' },
])('begins with $head', ({ prefix, day, head }) => {
  expect(orderNumber(prefix, day)).toBe(`${head}${day.getTime()}`);
});
