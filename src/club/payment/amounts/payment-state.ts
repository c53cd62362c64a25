import type { Amount } from '../../money/money.ts';
import type { PaymentFields } from './payment-fields.ts';

/** The payment status that a list shows for one item. */
export type PaymentState =
  | {
      /** "scheduled" means that the card subscription will pay it. */
      readonly kind: 'due' | 'scheduled';
      readonly amount: Amount;
    }
  | {
      readonly kind: 'paid';
      /** "05-Mar" */
      readonly on?: string;
    };

/**
 * Undefined if there is nothing to pay. A payment that the club hasn't verified yet counts as paid.
 */
export function paymentState({
  AmountPayStatus,
  AmountDue,
}: Pick<PaymentFields, 'AmountPayStatus' | 'AmountDue'>): PaymentState | undefined {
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
