import type { EntryToPay } from '../../../src/club/tournament/entry-record.ts';

interface CardPayment {
  readonly key: string;
  readonly orderNumber: string;
  /** With what the club adds for the card, if anything. */
  readonly total?: string;
}

/** An entry as it stands once a card has paid it, with its payment. */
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
