/*
 * Checks the arithmetic of a basket: the price of a row after its discounts, the totals of all
 * rows, and the admin fee on top. Prices and discounts come in as numbers or as text.
 */
import { basketRow, basketTotals, totalWithFee } from './basket.ts';
import type { MembershipPurchase } from './membership-purchase.ts';

const purchase = (Price: number | string) => ({ Price }) as MembershipPurchase;
const off = (...values: (number | string)[]) => values.map((value) => ({ name: 'Less', value }));

it.each([
  { price: 30, discounts: off(5, 2.5), formatted: '30.00', final: 22.5 },
  { price: 24, discounts: [], formatted: '24.00', final: 24 },
  { price: 24.9, discounts: off(2.49), formatted: '24.90', final: 22.41 },
  { price: '24.9', discounts: off('2.49', ''), formatted: '24.90', final: 22.41 },
  { price: 5, discounts: off(7), formatted: '5.00', final: 0 },
  { price: 'on request', discounts: off(7), formatted: '', final: undefined },
])(
  '$price less $discounts.length discounts is $final',
  ({ price, discounts, formatted, final }) => {
    // A discount of 7 on a price of 5 gives 0, not -2.
    const row = basketRow(purchase(price), discounts);
    expect(row).toMatchObject({ Price: formatted, FinalPrice: final });
    expect(row.Discounts).toEqual(discounts.length ? discounts : undefined);
  },
);

it('adds up all rows', () => {
  const rows = [
    basketRow(purchase(24.9), off(2.49)),
    basketRow(purchase('0.1'), off(0.2)),
    basketRow(purchase(5)),
  ];
  // The second row costs 0.1 less 0.2, which stops at 0. So `toPay` is 22.41 + 0 + 5 = 27.41, and
  // not 30 - 2.69 = 27.31.
  expect(basketTotals(rows)).toEqual({ Price: 30, discount: 2.69, toPay: 27.41 });
  expect(basketTotals([])).toEqual({ Price: 0, discount: 0, toPay: 0 });
  // One row without a price is enough to leave the whole sum open.
  expect(basketTotals([...rows, basketRow(purchase('on request'))]).toPay).toBeNull();
});

it.each([
  { toPay: 25, fee: '2.50', sum: 27.5 },
  { toPay: 22.41, fee: 0.1, sum: 22.51 },
  { toPay: 25, fee: undefined, sum: 25 },
])('the total is $sum for $toPay with a fee of $fee', ({ toPay, fee, sum }) => {
  expect(totalWithFee(toPay, fee)).toBe(sum);
});
