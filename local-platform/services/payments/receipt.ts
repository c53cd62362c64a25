/*
 * Turns the fields of a receipt into a plain text email. The fields come either from the app,
 * through mailReceipt, or from receiptOf, which fills in the same ones from an invoice.
 * sendReceipt treats both alike: it reads every field as untyped data and looks up the club's name
 * and currency by the club's key.
 */
import type { PaymentMailBody } from '../../../src/club/payment/payment-mail.ts';
import type { OfflinePaymentMode } from '../../../src/club/payment/request/payment-request.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { unpaddedDate } from '../../../src/services/calendar/date-text.ts';
import type { Endpoint, ServiceContext } from '../endpoint.ts';
import { type Fields, fieldsOf, textOf } from '../fields.ts';
import { addresses } from '../mail-addresses.ts';
import { badRequest, ok } from '../nest/responses.ts';
import { clubName } from '../people.ts';
import type { Invoice } from './payment-handler.ts';
import { clubCurrency, price } from './price.ts';

/** Emails a receipt that the app has written. */
export const mailReceipt: Endpoint = ({ body }, context) =>
  sendReceipt(fieldsOf(body), context) ? ok(true) : badRequest('CUSTOMER_EMAIL is required');

/** Returns false if there's no email address. */
export function sendReceipt(receipt: Fields, { database, mailbox }: ServiceContext): boolean {
  const to = addresses(receipt['CUSTOMER_EMAIL']);
  if (!to) return false;
  const parentClub = textOf(receipt['CLUB_OR_PARENT_CLUB_ID']);
  const club = clubName(database, parentClub);
  const currency = clubCurrency(database, parentClub);
  // The key has a lower-case l in "ClIENT" and must stay the same as in receiptOf.
  const paidFor = Object.values(fieldsOf(receipt['SESSION_DETAILS_FROM_ClIENT_SIDE']));
  // Amounts that are empty, zero or not a plain number get no line. A charge of 0.65, a discount
  // of 0 and a total of 65.65 give two lines.
  const amounts = Object.entries(labels)
    .filter(([field]) => Number(receipt[field]))
    .map(([field, label]) => `${label}: ${price(textOf(receipt[field]), currency)}`);
  const method = textOf(receipt['PAYMENT_METHOD']);
  const reference = textOf(receipt['PAYMENT_REF_NUMBER']);
  const text = [
    `Hello ${textOf(receipt['CUSTOMER_NAME'])},`,
    methodsToVerify.includes(method)
      ? `Thank you. We've noted your payment (${method}) and will confirm it when the money arrives.`
      : 'Thank you for your payment.',
    paidFor.map((line) => textOf(fieldsOf(line)['SessionName'])).join('\n'),
    amounts.join('\n'),
    reference && `Reference: ${reference}`,
    club,
  ];
  // Empty blocks, such as a missing reference, are removed first so that they leave no gaps
  // between the paragraphs.
  mailbox.mail({ to, subject: `Your payment to ${club}`, text: text.filter(Boolean).join('\n\n') });
  return true;
}

/**
 * The order here is the order of the lines in the email.
 */
const labels = {
  SUB_TOTAL_AMOUNT: 'Amount',
  TOTAL_DISCOUNT_AMOUNT: 'Discount',
  TOTAL_CHARGES_AMOUNT: 'Card charge',
  TOTAL_AMOUNT: 'Total',
} satisfies Partial<Record<keyof PaymentMailBody, string>>;

/**
 * The wider type lets includes take any text, while satisfies still checks the spelling of each
 * method.
 */
const methodsToVerify: readonly string[] = [
  'Cash',
  'BACS',
  'Childcare',
] satisfies OfflinePaymentMode[];

/** A receipt for payments where the app doesn't write one. */
export function receiptOf(invoice: Invoice, method: string): PaymentMailBody {
  // The empty subtotal and the zero discount keep those two lines out of the email, which leaves
  // the card charge and the total.
  return {
    CUSTOMER_NAME: invoice.payer.name,
    PAYMENT_REF_NUMBER: invoice.orderNumber,
    PAYMENT_DATE: unpaddedDate(today()),
    SUB_TOTAL_AMOUNT: '',
    TOTAL_DISCOUNT_AMOUNT: '0',
    TOTAL_CHARGES_AMOUNT: invoice.charge,
    TOTAL_AMOUNT: invoice.total,
    PAYMENT_METHOD: method,
    CUSTOMER_EMAIL: invoice.payer.email,
    CLUB_OR_PARENT_CLUB_ID: invoice.parentClub,
    TYPE_OF_ENTITY: 0,
    SESSION_DETAILS_FROM_ClIENT_SIDE: invoice.lines.map(({ forMember, description }) => ({
      SessionName: `${forMember}: ${description}`,
    })),
  };
}
