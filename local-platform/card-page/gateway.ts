import { escapeHtml } from '../html.ts';
import { chargeCard } from '../services/cards/charge.ts';
import type { Endpoint, Endpoints, ServiceContext, ServiceRequest } from '../services/endpoint.ts';
import { type Feature, paymentHandlers } from '../services/payments/payment-handlers.ts';
import { clubCurrency, price } from '../services/payments/price.ts';
import { clubName } from '../services/people.ts';
import { redirect } from './card-page.ts';
import { openCheckout } from './checkout.ts';
import { invoiceHtml, messageHtml, paymentPage } from './payment-page.ts';

/** Opens the acquirer's page for a payment request. The app watches for the address at the end. */
function acquirerPage(feature: Feature, finished: string): Endpoint {
  return ({ query }, context) => {
    const found = findRequest(feature, query, context);
    if (typeof found === 'string') return nothingToPay(found);
    const id = openCheckout(context.database, {
      Feature: feature,
      Order: found.order,
      Amount: found.invoice.total,
      Currency: found.currency,
      Ends: { Paid: `/gateway/${finished}`, GivenUp: '/gateway/info.jsp' },
    });
    return redirect(`/card-payment/stripe/${id}`);
  };
}

/** The Paytm page for a payment request. It records nothing, because the app does that itself. */
function paytmPage(feature: Feature): Endpoint {
  return ({ query }, context) => {
    const found = findRequest(feature, query, context);
    if (typeof found === 'string') return nothingToPay(found);
    const { invoice, currency } = found;
    const club = clubName(context.database, invoice.parentClub);
    return paymentPage(`Pay ${club}`, [
      invoiceHtml(invoice, club, invoice.total, currency),
      `<section class="pay">
<h2>Pay with Paytm</h2>
<a class="button" href="/gateway/paytmsuccessresponse">Pay ${escapeHtml(price(invoice.total, currency))}</a>
<a class="button" href="/gateway/paytmfailureresponse">Make the payment fail</a>
</section>`,
    ]);
  };
}

/** Returns the payment request's invoice or, if it can't be paid, the error message. */
function findRequest(feature: Feature, query: URLSearchParams, context: ServiceContext) {
  const key = query.get('key') ?? '';
  // Features spell this field differently.
  const order = { paymentGatewayKey: key, paymentGatewayyKey: key };
  const error = paymentHandlers[feature].validate(order, context);
  if (error) return error;
  const invoice = paymentHandlers[feature].invoice(order, context);
  return { order, invoice, currency: clubCurrency(context.database, invoice.parentClub) };
}

function nothingToPay(error: string): Response {
  const text = 'Close this page and start again in the app.';
  return paymentPage('Payment', [messageHtml(error, text, false)], 404);
}

function resultPage(heading: string, isSuccess: boolean): Endpoint {
  return () =>
    paymentPage(heading, [messageHtml(heading, 'Taking you back to the app…', isSuccess)]);
}

/** The acquirer's sandbox. It shows what the app's test page has sent. */
function testPayment({ body }: ServiceRequest): Response {
  const { MERCHANT_ID, ACCOUNT, TIMESTAMP } = body as Record<string, string>;
  const text = `${MERCHANT_ID}, ${ACCOUNT}, ${TIMESTAMP}`;
  return paymentPage('Test payment', [messageHtml('Test payment received', text)]);
}

/** The payment gateway: pages to pay on, pages that show the result, and card charges. */
export const gateway: Endpoints = {
  'GET /api/makePaymentUrl': acquirerPage('sessions', 'response.jsp'),
  'GET /api/makeSchoolSessionPaymentUrl': acquirerPage('schools', 'ssresponse.jsp'),
  'GET /api/makeHolidayCampPaymentUrl': acquirerPage('camps', 'hcresponse.jsp'),
  'GET /paymentapi/makeSessionPaymentUrl': paytmPage('sessions'),
  'POST /stripepayment/charge/*': chargeCard,
  'POST /test-payment': testPayment,
  'GET /info.jsp': resultPage('Payment cancelled', false),
  'GET /response.jsp': resultPage('Payment complete', true),
  'GET /ssresponse.jsp': resultPage('Payment complete', true),
  'GET /hcresponse.jsp': resultPage('Payment complete', true),
  'GET /paytmsuccessresponse': resultPage('Payment complete', true),
  'GET /paytmfailureresponse': resultPage('Payment failed', false),
};
