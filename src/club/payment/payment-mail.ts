import { today } from '../../services/calendar/calendar-day.ts';
import { unpaddedDate } from '../../services/calendar/date-text.ts';
import type { PaymentMailBody } from '../../services/web/payment-requests.ts';
import { fullName } from '../member/full-name.ts';
import type { Person } from '../member/person-record.ts';

export type { PaymentMailBody };

/** The details of a payment for the receipt email. */
export interface Receipt {
  readonly parentClubKey: string;
  /** The payer can quote this to the club. */
  readonly reference: string;
  readonly method: string;
  /** Before discounts and card charges. */
  readonly subtotal: string;
  readonly discount: string;
  readonly charges: string;
  readonly total: string;
  readonly lines: readonly string[];
  /** The club's addresses, which get a copy. */
  readonly copyTo?: string;
}

/** Never rejects: the payment is valid even if the receipt can't be sent. */
export async function waitForReceiptMail(mail: Promise<unknown>): Promise<void> {
  try {
    await mail;
  } catch (failure) {
    console.error('The receipt was not emailed', failure);
  }
}

export function paymentMail(payer: Partial<Person> = {}, receipt: Receipt): PaymentMailBody {
  const addresses = [payer.EmailID ?? '', receipt.copyTo];
  return {
    CUSTOMER_NAME: fullName(payer),
    PAYMENT_REF_NUMBER: receipt.reference,
    PAYMENT_DATE: unpaddedDate(today()),
    SUB_TOTAL_AMOUNT: receipt.subtotal,
    TOTAL_DISCOUNT_AMOUNT: receipt.discount,
    TOTAL_CHARGES_AMOUNT: receipt.charges,
    TOTAL_AMOUNT: receipt.total,
    PAYMENT_METHOD: receipt.method,
    CUSTOMER_EMAIL: addresses.filter((address) => address !== undefined).join(','),
    CLUB_OR_PARENT_CLUB_ID: receipt.parentClubKey,
    TYPE_OF_ENTITY: 0,
    SESSION_DETAILS_FROM_ClIENT_SIDE: receipt.lines.map((SessionName) => ({ SessionName })),
  };
}
