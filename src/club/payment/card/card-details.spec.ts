/*
 * Checks how a typed card is converted for the card service and which missing field is reported
 * first. The tests vary one complete card, so a failing row points to the field it changes.
 */
import { firstError } from '../../../services/forms/checks.ts';
import { cardChecks, cardForService, emptyCard } from './card-details.ts';

const card = {
  AccountHolderName: 'Sam Hartley',
  CardNumber: '4242424242424242',
  ExpiryMonth_Year: '07/2031',
  CVC: '012',
  Currency: 'GBP',
};

// The month is read from the first two characters and the year from the fourth onwards, so "12/27"
// gives 27, not 2027.
it.each([
  { expiry: '07/2031', month: 7, year: 2031 },
  { expiry: '12/2027', month: 12, year: 2027 },
  { expiry: '12/27', month: 12, year: 27 },
])('reads month $month and year $year from $expiry', ({ expiry, month, year }) => {
  // The account's EUR replaces the card's GBP. The security code stays text, as a number would
  // lose the zero of "012".
  expect(cardForService({ ...card, ExpiryMonth_Year: expiry }, 'EUR')).toEqual({
    number: '4242424242424242',
    expMonth: month,
    expYear: year,
    cvc: '012',
    name: 'Sam Hartley',
    currency: 'EUR',
  });
});

// Checks run in form order, so an empty card reports the name first. "12/" fails because two
// digits must follow the separator.
it.each([
  { when: 'everything is filled in', change: {}, field: undefined },
  { when: 'everything is empty', change: emptyCard, field: 'AccountHolderName' },
  { when: 'the card number is missing', change: { CardNumber: '' }, field: 'CardNumber' },
  {
    when: 'the expiry year is missing',
    change: { ExpiryMonth_Year: '12/' },
    field: 'ExpiryMonth_Year',
  },
  {
    when: 'the expiry year has two digits',
    change: { ExpiryMonth_Year: '12/27' },
    field: undefined,
  },
  { when: 'the security code is missing', change: { CVC: '' }, field: 'CVC' },
])('finds the first missing field when $when: $field', async ({ change, field }) => {
  expect((await firstError(cardChecks({ ...card, ...change })))?.field).toBe(field);
});
