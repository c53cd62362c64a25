import { describe, expect, it } from 'vitest';
import { cardSurcharge } from './card-surcharge.ts';

const charges = [
  { ChargeCode: '20002', AbsoluteValue: '1.50', PercentageValue: '2.5' },
  { ChargeCode: 20001, AbsoluteValue: '0.50', PercentageValue: '0.5' },
  { ChargeCode: '20002', AbsoluteValue: '9', PercentageValue: '9' },
];

describe('the surcharge', () => {
  it.each([
    { when: 'the share of the dues is larger', code: '5000', dues: '80.00', surcharge: '2.00' },
    { when: 'the fixed sum is larger', code: '5001', dues: '80.00', surcharge: '0.50' },
    { when: 'the dues are small', code: 5000, dues: '10', surcharge: '1.50' },
    { when: 'the club charges nothing for the card', code: '5003', dues: '80', surcharge: '0' },
    { when: 'the card type is unknown', code: '5002', dues: '80', surcharge: '0' },
  ])('is $surcharge when $when', ({ code, dues, surcharge }) => {
    const card = { PaymentGatewaySubCategoryCode: code, PaymentGatewaySubCategoryName: '' };
    expect(cardSurcharge(card, charges, dues)).toBe(surcharge);
  });
});
