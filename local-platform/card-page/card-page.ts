import type { Endpoint, Endpoints, ServiceContext } from '../services/endpoint.ts';
import { fieldsOf, textOf } from '../services/fields.ts';
import { paymentHandlers } from '../services/payments/payment-handlers.ts';
import { price } from '../services/payments/price.ts';
import { receiptOf, sendReceipt } from '../services/payments/receipt.ts';
import { clubName } from '../services/people.ts';
import { cardFormHtml, type TypedCard } from './card-form.ts';
import { type Checkout, getCheckout, updateCheckout } from './checkout.ts';
import { invoiceHtml, messageHtml, paymentPage } from './payment-page.ts';
import { declineReason, formatCardNumber } from './test-cards.ts';

/** The app puts the checkout's path after a "#". Browsers don't send it, so a script redirects. */
const redirectFromHash: Endpoint = () =>
  paymentPage('Payment', [
    "<script>location.replace('/card-payment' + (location.hash.slice(1) || '/stripe/none'))</script>",
  ]);

const showPage: Endpoint = ({ path, pathParams: [id = ''] }, context) => {
  const checkout = getCheckout(context.database, id);
  if (!checkout) return nothingToPay();
  return checkout.IsPaid ? paidPage(checkout, context) : payPage(path, checkout, context);
};

const pay: Endpoint = ({ path, pathParams: [id = ''], body }, context) => {
  const { database } = context;
  const checkout = getCheckout(database, id);
  if (!checkout) return nothingToPay();
  if (!checkout.IsPaid) {
    const card: TypedCard = fieldsOf(body);
    const number = formatCardNumber(textOf(card.number));
    const error =
      paymentHandlers[checkout.Feature].validate(checkout.Order, context) ??
      declineReason(number, checkout.IsTried === true);
    if (error) {
      updateCheckout(database, id, { IsTried: true });
      return payPage(path, checkout, context, { ...card, number }, error);
    }
    updateCheckout(database, id, { IsPaid: true });
    settle(checkout, context);
  }
  return redirect(checkout.Ends?.Paid ?? `/card-payment${path}`);
};

function settle({ Feature, Order, Amount, Ends }: Checkout, context: ServiceContext): void {
  const handler = paymentHandlers[Feature];
  handler.settle(Order, context, Amount);
  // After a gateway's page, the app requests the receipt itself.
  if (!Ends) sendReceipt({ ...receiptOf(handler.invoice(Order, context), 'Online') }, context);
}

function payPage(
  path: string,
  { Feature, Order, Amount, Currency, Ends }: Checkout,
  context: ServiceContext,
  card: TypedCard = {},
  error?: string,
): Response {
  const invoice = paymentHandlers[Feature].invoice(Order, context);
  const club = clubName(context.database, invoice.parentClub);
  return paymentPage(`Pay ${club}`, [
    invoiceHtml(invoice, club, Amount, Currency),
    cardFormHtml(card, {
      pay: `Pay ${price(Amount, Currency)}`,
      error,
      note: path.startsWith('/subscription/')
        ? "We'll charge this card every month until you cancel."
        : undefined,
      giveUp: Ends?.GivenUp,
    }),
  ]);
}

function paidPage(
  { Feature, Order, Amount, Currency }: Checkout,
  context: ServiceContext,
): Response {
  const { payer } = paymentHandlers[Feature].invoice(Order, context);
  const receipt = payer.email ? ` We've emailed your receipt to ${payer.email}.` : '';
  const text = `Thank you.${receipt} Close this page to go back to the app.`;
  return paymentPage('Paid', [messageHtml(`${price(Amount, Currency)} paid`, text)]);
}

function nothingToPay(): Response {
  const text = 'Close this page and start again in the app.';
  return paymentPage('Payment', [messageHtml("There's nothing to pay here", text, false)], 404);
}

export function redirect(address: string): Response {
  return new Response(null, { status: 303, headers: { Location: address } });
}

export const cardPage: Endpoints = {
  'GET /': redirectFromHash,
  'GET /stripe/*': showPage,
  'POST /stripe/*': pay,
  'GET /subscription/*': showPage,
  'POST /subscription/*': pay,
};
