/*
 * Checks the deduction for a single discount first, then the totals over several places. The
 * totals are built from real `discountLines` results instead of hand-written lines, so they
 * include the rounding of each line.
 */
import type { CampDiscount } from '../camp-record.ts';
import { campTotals, discountLines } from './discount-lines.ts';

const discount = (AbsoluteValue?: string, PercentageValue?: string): CampDiscount => ({
  DiscountName: 'Less',
  AbsoluteValue,
  PercentageValue,
});

// `given` holds the fixed amount, then the percentage. For a fee of 50.00, 15 % is 7.50 and beats
// a fixed 10, but 10 % equals a fixed 5, so the fixed amount counts. "0" is a real amount and
// wins, whereas an empty text is ignored. For 1.25, both 0.125 and the remaining 1.125 round up.
it.each([
  { fee: '100.00', given: ['10'], value: '10', off: '10.00', left: '90.00' },
  { fee: '90.00', given: ['', '10'], value: '10 %', off: '9.00', left: '81.00' },
  { fee: '50.00', given: ['10', '15'], value: '15 %', off: '7.50', left: '42.50' },
  { fee: '50.00', given: ['5', '10'], value: '5', off: '5.00', left: '45.00' },
  { fee: '50.00', given: [], value: '0', off: '0.00', left: '50.00' },
  { fee: '50.00', given: ['none', ''], value: '0', off: '0.00', left: '50.00' },
  { fee: '50.00', given: ['0', '10'], value: '0', off: '0.00', left: '50.00' },
  { fee: '50.00', given: ['£10'], value: '10', off: '10.00', left: '40.00' },
  { fee: '50.00', given: ['12,50'], value: '12.50', off: '12.50', left: '37.50' },
  { fee: '50.00', given: ['', '10%'], value: '10 %', off: '5.00', left: '45.00' },
  { fee: '50.00', given: ['.5'], value: '0.5', off: '0.50', left: '49.50' },
  { fee: '1.25', given: ['', '10'], value: '10 %', off: '0.13', left: '1.13' },
  { fee: '8.00', given: ['10'], value: '10', off: '8.00', left: '0.00' },
  { fee: '8.00', given: ['', '150'], value: '150 %', off: '8.00', left: '0.00' },
])('takes $off off $fee for a discount of $given', ({ fee, given, value, off, left }) => {
  expect(discountLines(fee, [discount(...(given as []))])).toEqual([
    {
      Label: 'Less',
      DiscountType: value.endsWith('%') ? 'Percentage' : 'Absolute',
      ValueOfDeduction: value,
      DiscountAmount: off,
      Fee: left,
    },
  ]);
});

const place = (AmountToShow: string, ...discounts: CampDiscount[]) => ({
  AmountToShow,
  DiscountDetails: discountLines(AmountToShow, discounts),
});

// With two discounts, 10 off 100.00 leaves 90.00, and 10 % of that is 9.00, so 19.00 in all. In
// the last case 50 % of 10.01 is 5.005, and the 20 is capped at the other 5.005. Each line shows
// 5.01, which adds up to 10.02, and the price stops at zero.
it.each([
  { when: 'no place is ticked', places: [], totals: ['0.00', '0.00', '0.00'] },
  {
    when: 'there are two discounts',
    places: [place('100.00', discount('10'), discount('', '10'))],
    totals: ['100.00', '19.00', '81.00'],
  },
  {
    when: 'a discount is higher than the price',
    places: [place('8.00', discount('10')), place('5', discount())],
    totals: ['13.00', '8.00', '5.00'],
  },
  {
    when: 'half a penny is rounded twice',
    places: [place('10.01', discount('', '50'), discount('20'))],
    totals: ['10.01', '10.02', '0.00'],
  },
])('calculates the totals when $when', ({ places, totals }) => {
  const { total, discount, toPay } = campTotals(places);
  expect([total, discount, toPay]).toEqual(totals);
});
