import type { Amount } from '../../money/money.ts';

export type PayStatus = 'Due' | 'Pending Verification' | 'Paid' | '';

/** CSS classes that colour the status. */
export const payStatusColours: Readonly<Record<PayStatus, string>> = {
  Due: 'due',
  'Pending Verification': 'pending',
  Paid: 'paid',
  '': '',
};

/** Payment fields of a place, and of each of its months and installments. */
export interface PaymentFields {
  AmountDue?: Amount;
  AmountPaid?: Amount;
  AmountPayStatus?: PayStatus;
  TotalFeesAmount?: Amount;
  TransactionNo?: string;
  TransactionDate?: string;
  PaidBy?: string;
}

/** Includes payments that the club hasn't verified yet, so that nobody pays twice. */
export function isPaidOrPending({
  AmountPayStatus,
}: Pick<PaymentFields, 'AmountPayStatus'>): boolean {
  return AmountPayStatus === 'Paid' || AmountPayStatus === 'Pending Verification';
}
