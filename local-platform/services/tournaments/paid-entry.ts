import type { EntryToPay } from '../../../src/club/tournament/entry-record.ts';

interface CardPayment {
  readonly key: string;
  readonly orderNumber: string;
  /** Includes the charge for card payments, if there is one. */
  readonly total?: string;
}

/** The entry after a card payment, with the record of that payment. */
export function paidEntry(entry: EntryToPay, { key, orderNumber, total }: CardPayment) {
  const fee = `${entry.TotalAmount ?? ''}`;
  return {
    ...entry,
    AmountPayStatus: 'Paid',
    TransactionNo: key,
    PaymentGatewayInfo: {
      TotalAmount: total ?? fee,
      SubTotalAmount: fee,
      IsPaid: true,
      TransactionNo: key,
      PaymentMode: 'Online',
      OrderNo: orderNumber,
    },
  } as const;
}
