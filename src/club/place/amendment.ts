import { type Amount, decimal } from '../money/money.ts';
import type { BookedPlace } from './booked-place.ts';

/** Why members change what they have to pay. The codes are those of the platform. */
export const amendmentReasons = [
  { value: '101', label: 'Joining Late' },
  { value: '102', label: 'Previous Term Adjustment' },
  { value: '103', label: 'Additional Discount' },
  { value: '104', label: 'Agreed with Club/Coach' },
  { value: '105', label: 'Others' },
] as const;

/** What is to be paid now. A place that is paid in installments keeps its own amounts on them. */
export function payableAmount({ AmountDue, FullInstallmentAmount }: BookedPlace): Amount {
  return decimal(AmountDue) ? AmountDue : FullInstallmentAmount;
}

/** Why an amendment can't be saved, for the member to read. */
export function amendmentFault(
  place: BookedPlace,
  amount: string,
  reason: string,
): string | undefined {
  if (!reason) return 'Please select a reason.';
  const entered = decimal(amount);
  if (!entered || entered.lt(0)) return 'Please enter an amount.';
  const fee = decimal(place.SessionFee ?? place.FullInstallmentAmount);
  return fee?.eq(entered) ? 'You are trying to update same amount.' : undefined;
}
