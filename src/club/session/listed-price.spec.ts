/*
 * Checks which amount and period the list shows for each kind of payment, using fees that differ
 * by kind and by membership so that a mix-up shows.
 */
import type { ListedSession } from './listed-session.ts';
import { listedPrice } from './listed-price.ts';

const fees: Partial<ListedSession> = {
  TermName: 'Spring',
  SessionFee: 84,
  SessionFeeForNonMember: '98',
  AmountForOneDayPerWeekForMember: '32',
  AmountForOneDayPerWeekForNonMember: '38.5',
  FeesPerDayForMember: '8.50',
  FeesPerDayForNonMember: '10.00',
};

// A missing option and 100 both reach the default branch, which shows the term's name. Options may
// be numbers or text, and '38.5' is padded to '38.50'.
it.each([
  { option: undefined, isMember: true, price: { amount: '84.00', period: 'Spring' } },
  { option: 100, isMember: false, price: { amount: '98.00', period: 'Spring' } },
  { option: 101, isMember: true, price: { amount: '32.00', period: 'Monthly' } },
  { option: '101', isMember: false, price: { amount: '38.50', period: 'Monthly' } },
  { option: '102', isMember: true, price: { amount: '8.50', period: 'Weekly' } },
  { option: 102, isMember: false, price: { amount: '10.00', period: 'Weekly' } },
])('lists $price for payment option $option, member: $isMember', ({ option, isMember, price }) => {
  const session = { ...fees, PaymentOption: option } as ListedSession;
  expect(listedPrice(session, { IsEnable: isMember })).toEqual(price);
});

it('lists installments without a period', () => {
  const { TermName: _, ...session } = { ...fees, PaymentOption: 104 };
  // toEqual ignores undefined properties, so the period that listedPrice takes from the removed
  // TermName needn't be listed.
  expect(listedPrice(session as ListedSession, { IsEnable: true })).toEqual({ amount: '84.00' });
});
