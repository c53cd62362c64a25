/*
 * Checks which amounts are formatted as money and which are returned unchanged.
 */
import { expect, it } from 'vitest';
import { price } from './price.ts';

// The last two cases fail on the amount and on the currency code respectively.
it.each([
  { amount: '1234.5', currency: 'gbp', text: '£1,234.50' },
  { amount: '65,00 £', currency: 'GBP', text: '£65.00' },
  { amount: 'on request', currency: 'GBP', text: 'on request' },
  { amount: '12', currency: '', text: '12' },
])('shows "$amount" in "$currency" as $text', ({ amount, currency, text }) => {
  expect(price(amount, currency)).toBe(text);
});
