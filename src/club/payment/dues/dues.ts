import type { Amount } from '../../money/money.ts';

export type PayStatus = 'Due' | 'Pending Verification' | 'Paid' | '';

/** The classes that give a written status its colour. */
export const payStatusColours: Readonly<Record<PayStatus, string>> = {
  Due: 'due',
  'Pending Verification': 'pending',
  Paid: 'paid',
  '': '',
};

/** What is owed and paid: on somebody's place as on each of its months and installments. */
export interface Dues {
  AmountDue?: Amount;
  AmountPaid?: Amount;
  AmountPayStatus?: PayStatus;
  TotalFeesAmount?: Amount;
  TransactionNo?: string;
  TransactionDate?: string;
  PaidBy?: string;
}

/** A payment that the club has still to check counts. */
export function isPaidOrPending({ AmountPayStatus }: Pick<Dues, 'AmountPayStatus'>): boolean {
  return AmountPayStatus === 'Paid' || AmountPayStatus === 'Pending Verification';
}
