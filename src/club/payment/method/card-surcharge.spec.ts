/*
 * Checks that `cardSurcharge` takes the higher of the fixed and the percentage charge, and gives
 * "0" if no charge matches.
 */
import { describe, expect, it } from 'vitest';
import { cardSurcharge } from './card-surcharge.ts';

/**
 * Mixes numbers, strings, a currency sign and a decimal comma, which must all be read. The second
 * 20002 must lose to the first, or credit cards would cost 9.00.
 */
const charges = [
  { ChargeCode: '20002', AbsoluteValue: '1.50', PercentageValue: '2.5' },
  { ChargeCode: 20001, AbsoluteValue: '£0.50', PercentageValue: '0,5%' },
  { ChargeCode: '20002', AbsoluteValue: '9', PercentageValue: '9' },
];

describe('the surcharge', () => {
  // Of 80.00, 2.5% is 2.00 and beats 1.50, but 0.5% is 0.40 and loses to 0.50.
  it.each([
    { when: 'the percentage gives more', code: '5000', subtotal: '80.00', surcharge: '2.00' },
    { when: 'the fixed amount is higher', code: '5001', subtotal: '80.00', surcharge: '0.50' },
    { when: 'the subtotal is small', code: 5000, subtotal: '10', surcharge: '1.50' },
    {
      when: 'the club has no charge for the card type',
      code: '5003',
      subtotal: '80',
      surcharge: '0',
    },
    { when: 'the card type is unknown', code: '5002', subtotal: '80', surcharge: '0' },
  ])('is $surcharge when $when', ({ code, subtotal, surcharge }) => {
    const card = { PaymentGatewaySubCategoryCode: code, PaymentGatewaySubCategoryName: '' };
    expect(cardSurcharge(card, charges, subtotal)).toBe(surcharge);
  });
});
