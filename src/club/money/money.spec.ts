import { expect, it } from 'vitest';
import { differenceText, totalText } from './money.ts';

it.each([
  { when: 'binary fractions would miss a penny', amounts: ['1.005', '0.10', 0.2], total: '1.31' },
  {
    when: 'each amount is paid in whole pence',
    amounts: ['0.335', '0.335', '0.335'],
    total: '1.02',
  },
  { when: 'one has no amount', amounts: ['5', undefined, null, '', 'free'], total: '5.00' },
  { when: 'there is none', amounts: [], total: '0.00' },
])('adds up to $total when $when', ({ amounts, total }) => {
  expect(totalText(amounts)).toBe(total);
});

it('takes an amount off another, or nothing', () => {
  expect([differenceText('0.3', 0.1), differenceText(12, undefined)]).toEqual(['0.20', '12.00']);
});
