import type { Dues } from './dues.ts';
import type { Amount } from '../../money/money.ts';

/** What a list says about the payment of one thing. */
export type PaymentState =
  | {
      /** "scheduled": the card subscription will pay it. */
      readonly kind: 'due' | 'scheduled';
      readonly amount: Amount;
    }
  | {
      readonly kind: 'paid';
      /** "05-Mar" */
      readonly on?: string;
    };

/** No value where nothing is owed or paid. A payment that the club has still to check counts as paid. */
export function paymentState({
  AmountPayStatus,
  AmountDue,
}: Pick<Dues, 'AmountPayStatus' | 'AmountDue'>): PaymentState | undefined {
  switch (AmountPayStatus) {
    case 'Due':
      return { kind: 'due', amount: AmountDue };
    case 'Pending Verification':
    case 'Paid':
      return { kind: 'paid' };
    default:
      return undefined;
  }
}
