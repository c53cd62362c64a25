/*
 * Checks what is selected when the payment page opens, what the member can change, and what the
 * selection then costs. Rows go through `initialCheckoutItems`, some are then toggled, and
 * `checkoutTotals` adds up the result. Months and installments have rules of their own, so each
 * has separate cases.
 */
import { describe, expect, it } from 'vitest';
import { toggled, withInstallmentToggled } from './checkout-items.ts';
import { checkoutTotals } from './checkout-totals.ts';
import { initialCheckoutItems } from './initial-checkout-items.ts';
import type { PaymentRow } from './payment-rows.ts';

const term = (SessionKey: string, PayByDate = '') =>
  ({ PaymentOption: 100, SessionKey, PayByDate, Fee: '40.00' }) as PaymentRow;
const date = { PaymentOption: 102, SessionKey: 'weekly', Fee: '8.50' } as PaymentRow;

// Rows with equal pay-by dates keep their order, so b stays before c. A single row is only fixed
// if the tapped option is a term, which is why the same row is optional for an installment
// session.
it.each([
  {
    when: 'there is one term to pay',
    PaymentOption: undefined,
    rows: [term('a')],
    chosen: ['a (fixed)'],
  },
  {
    when: 'there are several terms, sorted by pay-by date',
    PaymentOption: 100,
    rows: [term('a', '2025-04-01'), term('b', '2025-03-01'), term('c', '2025-03-01')],
    chosen: ['b (optional)', 'c (optional)', 'a (optional)'],
  },
  {
    when: 'the member tapped an installment session',
    PaymentOption: 104,
    rows: [term('a')],
    chosen: ['a (optional)'],
  },
  {
    when: 'dates are booked',
    PaymentOption: 102,
    rows: [date, date],
    chosen: ['weekly (fixed)', 'weekly (fixed)'],
  },
])('starts with $chosen when $when', ({ PaymentOption, rows, chosen }) => {
  const items = initialCheckoutItems(rows, {
    PaymentOption,
    paysMonths: false,
    today: '2025-03-07',
  });
  const isFixed = (item: (typeof items)[number]) => item.IsSelected && item.IsDisabled;
  expect(
    items.map((item) => item.SessionKey + (isFixed(item) ? ' (fixed)' : ' (optional)')),
  ).toEqual(chosen);
});

it('selects what the member has tapped, and lets them deselect it', () => {
  const tapped = { ...term('b'), IsSelected: true };
  const items = initialCheckoutItems([term('a'), tapped], {
    paysMonths: false,
    today: '2025-03-07',
  });
  expect(items.map(({ IsSelected }) => IsSelected)).toEqual([false, true]);
  // `toggled` returns a disabled item unchanged, so this also proves that the item isn't fixed.
  expect(toggled(items[1]!).IsSelected).toBe(false);
});

// Months count from their first day: on 7 March, March is selected because 2025-03-01 has passed.
// On 2024-12-31 all months lie ahead, so the limit moves to the earliest one, January.
it.each([
  { today: '2025-03-07', chosen: ['Jan-2025', 'Mar-2025'] },
  { today: '2024-12-31', chosen: ['Jan-2025'] },
  { today: '2026-01-01', chosen: ['Jan-2025', 'Mar-2025', 'Apr-2025'] },
])('selects the months $chosen on $today', ({ today, chosen }) => {
  // The months are listed backwards, so the expected order depends on sorting by pay-by date.
  // February is inactive and must be dropped altogether, not just left deselected.
  const months = ['Apr-2025', 'Mar-2025', 'Feb-2025', 'Jan-2025'].map((MonthlySessionKey) => ({
    PaymentOption: 101,
    MonthlySessionKey,
    IsActive: MonthlySessionKey !== 'Feb-2025',
    PayByDate: `2025-${{ Apr: '04', Mar: '03', Feb: '02', Jan: '01' }[MonthlySessionKey.slice(0, 3)]}-1`,
  })) as PaymentRow[];
  const items = initialCheckoutItems(months, { PaymentOption: 101, paysMonths: true, today });
  expect(items).toHaveLength(3);
  expect(
    items.flatMap((item) =>
      item.PaymentOption === 101 && item.IsSelected ? item.MonthlySessionKey : [],
    ),
  ).toEqual(chosen);
});

describe('an installment session', () => {
  const open = { IsActive: true, IsAvailable: true, AmountPayStatus: 'Due' as const };
  // The session costs 90.00 as a whole, but its installments add up to 100.00 in full and 90.00 as
  // due. `changes` only affects the first installment.
  const session = (changes: object = {}) => {
    const row = {
      PaymentOption: 104,
      Fee: '90.00',
      Installment: [
        { ...open, Key: 'one', TotalFeesAmount: '50.00', AmountDue: '45.00', ...changes },
        { ...open, Key: 'two', TotalFeesAmount: '50.00', AmountDue: '45.00' },
      ],
    } as unknown as PaymentRow;
    return initialCheckoutItems([row], {
      PaymentOption: 104,
      paysMonths: false,
      today: '2025-03-07',
    })[0]!;
  };

  it('costs nothing until it is tapped, and then its full price', () => {
    // The installments inside are already marked as selected, but the totals skip the item while
    // its own `IsSelected` is false.
    expect(checkoutTotals([session()])).toEqual({
      full: '0.00',
      discount: '0.00',
      payable: '0.00',
    });
    const whole = toggled(session());
    expect(checkoutTotals([whole])).toEqual({ full: '90.00', discount: '0.00', payable: '90.00' });
    expect(checkoutTotals([toggled(whole)]).payable).toBe('0.00');
  });

  it('costs the sum of its installments if some are deselected or already paid', () => {
    const part = withInstallmentToggled(toggled(session()), 'one');
    const rest = toggled(session({ AmountPayStatus: 'Paid' }));
    // Both ways leave one chosen installment of two active ones, so the session's own price no
    // longer applies. The remaining installment counts with 50.00 in full and 45.00 to pay.
    for (const item of [part, rest]) {
      expect(checkoutTotals([item])).toEqual({ full: '50.00', discount: '5.00', payable: '45.00' });
    }
    // Deselecting the last chosen installment deselects the item too.
    expect(withInstallmentToggled(part, 'two').IsSelected).toBe(false);
  });
});
