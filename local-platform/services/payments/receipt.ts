import type { PaymentMailBody } from '../../../src/club/payment/payment-mail.ts';
import type { OfflineMode } from '../../../src/club/payment/request/payment-request.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { unpadded } from '../../../src/services/calendar/date-text.ts';
import { addresses } from '../mail-addresses.ts';
import type { Endpoint, Platform } from '../endpoint.ts';
import { fieldsOf, textOf, type Fields } from '../fields.ts';
import { done, refused } from '../nest/answer.ts';
import { clubName } from '../people.ts';
import type { Bill } from './bill.ts';
import { clubCurrency, price } from './price.ts';

/** Mails the receipt that the app has written. */
export const mailReceipt: Endpoint = ({ body }, platform) =>
  sendReceipt(fieldsOf(body), platform) ? done(true) : refused('CUSTOMER_EMAIL is needed');

/** False without an address to send it to. */
export function sendReceipt(receipt: Fields, { database, mailbox }: Platform): boolean {
  const to = addresses(receipt['CUSTOMER_EMAIL']);
  if (!to) return false;
  const parentClub = textOf(receipt['CLUB_OR_PARENT_CLUB_ID']);
  const club = clubName(database, parentClub);
  const currency = clubCurrency(database, parentClub);
  const paidFor = Object.values(fieldsOf(receipt['SESSION_DETAILS_FROM_ClIENT_SIDE']));
  const amounts = Object.entries(labels)
    .filter(([field]) => Number(receipt[field]))
    .map(([field, label]) => `${label}: ${price(textOf(receipt[field]), currency)}`);
  const method = textOf(receipt['PAYMENT_METHOD']);
  const reference = textOf(receipt['PAYMENT_REF_NUMBER']);
  const text = [
    `Hello ${textOf(receipt['CUSTOMER_NAME'])},`,
    checkedModes.includes(method)
      ? `Thank you. We have noted your payment (${method}) and confirm it when the money is there.`
      : 'Thank you for your payment.',
    paidFor.map((line) => textOf(fieldsOf(line)['SessionName'])).join('\n'),
    amounts.join('\n'),
    reference && `Reference: ${reference}`,
    club,
  ];
  mailbox.mail({ to, subject: `Your payment to ${club}`, text: text.filter(Boolean).join('\n\n') });
  return true;
}

const labels = {
  SUB_TOTAL_AMOUNT: 'Amount',
  TOTAL_DISCOUNT_AMOUNT: 'Discount',
  TOTAL_CHARGES_AMOUNT: 'Card charge',
  TOTAL_AMOUNT: 'Total',
} satisfies Partial<Record<keyof PaymentMailBody, string>>;

const checkedModes: readonly string[] = ['Cash', 'BACS', 'Childcare'] satisfies OfflineMode[];

/** The receipt of a payment that the app doesn't write one for. */
export function receiptOf(bill: Bill, method: string): PaymentMailBody {
  return {
    CUSTOMER_NAME: bill.payer.name,
    PAYMENT_REF_NUMBER: bill.orderNumber,
    PAYMENT_DATE: unpadded(today()),
    SUB_TOTAL_AMOUNT: '',
    TOTAL_DISCOUNT_AMOUNT: '0',
    TOTAL_CHARGES_AMOUNT: bill.charge,
    TOTAL_AMOUNT: bill.total,
    PAYMENT_METHOD: method,
    CUSTOMER_EMAIL: bill.payer.email,
    CLUB_OR_PARENT_CLUB_ID: bill.parentClub,
    TYPE_OF_ENTITY: 0,
    SESSION_DETAILS_FROM_ClIENT_SIDE: bill.lines.map(({ whose, what }) => ({
      SessionName: `${whose}: ${what}`,
    })),
  };
}
