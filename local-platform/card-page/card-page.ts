import type { Endpoint, Endpoints, Platform } from '../services/endpoint.ts';
import { fieldsOf, textOf } from '../services/fields.ts';
import { clubName } from '../services/people.ts';
import { payables } from '../services/payments/payables.ts';
import { price } from '../services/payments/price.ts';
import { receiptOf, sendReceipt } from '../services/payments/receipt.ts';
import { cardFormPart, type TypedCard } from './card-form.ts';
import { checkoutAt, noteOnCheckout, type Checkout } from './checkout.ts';
import { billPart, endPart, paymentPage } from './payment-page.ts';
import { cardNumber, refusalOf } from './test-cards.ts';

/** Apps name the checkout behind a "#", which a browser keeps to itself: the page sends it on. */
const entrance: Endpoint = () =>
  paymentPage('Payment', [
    "<script>location.replace('/card-payment' + (location.hash.slice(1) || '/stripe/none'))</script>",
  ]);

const show: Endpoint = ({ path, stars: [id = ''] }, platform) => {
  const checkout = checkoutAt(platform.database, id);
  if (!checkout) return ended();
  return checkout.IsPaid ? received(checkout, platform) : form(path, checkout, platform);
};

const pay: Endpoint = ({ path, stars: [id = ''], body }, platform) => {
  const { database } = platform;
  const checkout = checkoutAt(database, id);
  if (!checkout) return ended();
  if (!checkout.IsPaid) {
    const card: TypedCard = fieldsOf(body);
    const number = cardNumber(textOf(card.number));
    const refusal =
      payables[checkout.Feature].refusal(checkout.Order, platform) ??
      refusalOf(number, checkout.IsTried === true);
    if (refusal) {
      noteOnCheckout(database, id, { IsTried: true });
      return form(path, checkout, platform, { ...card, number }, refusal);
    }
    noteOnCheckout(database, id, { IsPaid: true });
    settle(checkout, platform);
  }
  return goTo(checkout.Ends?.Paid ?? `/card-payment${path}`);
};

function settle({ Feature, Order, Amount, Ends }: Checkout, platform: Platform): void {
  const payable = payables[Feature];
  payable.settle(Order, platform, Amount);
  // After a gateway's page the app asks for the receipt itself.
  if (!Ends) sendReceipt({ ...receiptOf(payable.bill(Order, platform), 'Online') }, platform);
}

function form(
  path: string,
  { Feature, Order, Amount, Currency, Ends }: Checkout,
  platform: Platform,
  card: TypedCard = {},
  refusal?: string,
): Response {
  const bill = payables[Feature].bill(Order, platform);
  const club = clubName(platform.database, bill.parentClub);
  return paymentPage(`Pay ${club}`, [
    billPart(bill, club, Amount, Currency),
    cardFormPart(card, {
      pay: `Pay ${price(Amount, Currency)}`,
      refusal,
      note: path.startsWith('/subscription/')
        ? 'This card also pays the months to come, each when it is due, until you cancel.'
        : undefined,
      giveUp: Ends?.GivenUp,
    }),
  ]);
}

function received({ Feature, Order, Amount, Currency }: Checkout, platform: Platform): Response {
  const { payer } = payables[Feature].bill(Order, platform);
  const receipt = payer.email ? ` The receipt is on its way to ${payer.email}.` : '';
  const text = `Thank you.${receipt} Close this page to go back to the app.`;
  return paymentPage('Paid', [endPart(`${price(Amount, Currency)} paid`, text)]);
}

function ended(): Response {
  const text = 'Close this page and begin again in the app.';
  return paymentPage('Payment', [endPart('There is nothing to pay here', text, false)], 404);
}

export function goTo(address: string): Response {
  return new Response(null, { status: 303, headers: { Location: address } });
}

/** The page on which members pay by card. */
export const cardPage: Endpoints = {
  'GET /': entrance,
  'GET /stripe/*': show,
  'POST /stripe/*': pay,
  'GET /subscription/*': show,
  'POST /subscription/*': pay,
};
