import { firstError } from '../../../services/forms/checks.ts';
import { cardChecks, cardForService, emptyCard } from './card-details.ts';

const card = {
  AccountHolderName: 'Sam Hartley',
  CardNumber: '4242424242424242',
  ExpiryMonth_Year: '07/2031',
  CVC: '012',
  Currency: 'GBP',
};

it.each([
  { expiry: '07/2031', month: 7, year: 2031 },
  { expiry: '12/2027', month: 12, year: 2027 },
  { expiry: '12/27', month: 12, year: 27 },
])('reads month $month and year $year from $expiry', ({ expiry, month, year }) => {
  expect(cardForService({ ...card, ExpiryMonth_Year: expiry }, 'EUR')).toEqual({
    number: '4242424242424242',
    expMonth: month,
    expYear: year,
    cvc: '012',
    name: 'Sam Hartley',
    currency: 'EUR',
  });
});

it.each([
  { when: 'everything is there', change: {}, wrong: undefined },
  { when: 'nothing is there', change: emptyCard, wrong: 'AccountHolderName' },
  { when: 'there is no number', change: { CardNumber: '' }, wrong: 'CardNumber' },
  { when: 'there is no year', change: { ExpiryMonth_Year: '12/' }, wrong: 'ExpiryMonth_Year' },
  { when: 'the year is short', change: { ExpiryMonth_Year: '12/27' }, wrong: undefined },
  { when: 'there is no code', change: { CVC: '' }, wrong: 'CVC' },
])('finds $wrong missing when $when', async ({ change, wrong }) => {
  expect((await firstError(cardChecks({ ...card, ...change })))?.field).toBe(wrong);
});
