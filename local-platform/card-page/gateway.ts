import { escapeHtml } from '../html.ts';
import { chargeCard } from '../services/cards/charge.ts';
import type { Endpoint, Endpoints, ServiceContext, ServiceRequest } from '../services/endpoint.ts';
import { type Feature, paymentHandlers } from '../services/payments/payment-handlers.ts';
import { clubCurrency, price } from '../services/payments/price.ts';
import { clubName } from '../services/people.ts';
import { redirect } from './card-page.ts';
import { openCheckout } from './checkout.ts';
import { endPart, invoiceHtml, paymentPage } from './payment-page.ts';

/** The acquirer's page for a payment request. The app waits for the addresses on which it ends. */
function acquirerPage(feature: Feature, finished: string): Endpoint {
  return ({ query }, context) => {
    const found = requested(feature, query, context);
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

/** The Paytm page for a payment request. The app itself notes the payment when it sees how it ended. */
function paytmPage(feature: Feature): Endpoint {
  return ({ query }, context) => {
    const found = requested(feature, query, context);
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

/** What a payment request asks for, or why it can't be paid. */
function requested(feature: Feature, query: URLSearchParams, context: ServiceContext) {
  const key = query.get('key') ?? '';
  // Each feature has its own spelling.
  const order = { paymentGatewayKey: key, paymentGatewayyKey: key };
  const error = paymentHandlers[feature].validate(order, context);
  if (error) return error;
  const invoice = paymentHandlers[feature].invoice(order, context);
  return { order, invoice, currency: clubCurrency(context.database, invoice.parentClub) };
}

function nothingToPay(error: string): Response {
  const text = 'Close this page and start again in the app.';
  return paymentPage('Payment', [endPart(error, text, false)], 404);
}

function endPage(heading: string, isGood: boolean): Endpoint {
  return () => paymentPage(heading, [endPart(heading, 'Taking you back to the app…', isGood)]);
}

/** The acquirer's sandbox: shows what the app's test page has sent. */
function testPayment({ body }: ServiceRequest): Response {
  const { MERCHANT_ID, ACCOUNT, TIMESTAMP } = body as Record<string, string>;
  const text = `${MERCHANT_ID}, ${ACCOUNT}, ${TIMESTAMP}`;
  return paymentPage('Test payment', [endPart('Test payment received', text)]);
}

/** The payment-gateway service: pages that a member pays on, those on which they end, and charges. */
export const gateway: Endpoints = {
  'GET /api/makePaymentUrl': acquirerPage('sessions', 'response.jsp'),
  'GET /api/makeSchoolSessionPaymentUrl': acquirerPage('schools', 'ssresponse.jsp'),
  'GET /api/makeHolidayCampPaymentUrl': acquirerPage('camps', 'hcresponse.jsp'),
  'GET /paymentapi/makeSessionPaymentUrl': paytmPage('sessions'),
  'POST /stripepayment/charge/*': chargeCard,
  'POST /test-payment': testPayment,
  'GET /info.jsp': endPage('Payment cancelled', false),
  'GET /response.jsp': endPage('Payment complete', true),
  'GET /ssresponse.jsp': endPage('Payment complete', true),
  'GET /hcresponse.jsp': endPage('Payment complete', true),
  'GET /paytmsuccessresponse': endPage('Payment complete', true),
  'GET /paytmfailureresponse': endPage('Payment failed', false),
};
