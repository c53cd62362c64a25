import { difference, moneyText, sumOf } from '../../src/club/money/money.ts';
import { escapeHtml, htmlResponse } from '../html.ts';
import type { Invoice } from '../services/payments/payment-handler.ts';
import { price } from '../services/payments/price.ts';
import { styles } from './styles.ts';

/** The parts are HTML and aren't escaped. */
export function paymentPage(title: string, parts: readonly string[], status = 200): Response {
  const body = `<main>
${parts.join('\n')}
</main>
<footer>Copperlane Payments · This is a demo. No money is taken.</footer>`;
  return htmlResponse(title, styles, body, status);
}

export function invoiceHtml(
  invoice: Invoice,
  club: string,
  amount: string,
  currency: string,
): string {
  const lines = invoice.lines.map((line) =>
    invoiceLine(line.description, line.forMember, line.amount, currency),
  );
  if (Number(invoice.charge)) lines.push(invoiceLine('Card charge', '', invoice.charge, currency));
  const full = sumOf([...invoice.lines.map((line) => line.amount), invoice.charge]);
  const discount = difference(full, amount);
  if (discount.gt(0)) {
    lines.push(invoiceLine('Discount', '', `-${moneyText(discount)}`, currency));
  }
  return `<section class="bill">
<h1>Pay ${escapeHtml(club)}</h1>
<p class="total">${escapeHtml(price(amount, currency))}</p>
<ul>
${lines.join('\n')}
</ul>
</section>`;
}

function invoiceLine(
  description: string,
  forMember: string,
  amount: string,
  currency: string,
): string {
  return `<li><span><b>${escapeHtml(description)}</b>${escapeHtml(forMember)}</span><span>${escapeHtml(price(amount, currency))}</span></li>`;
}

/** The message at the end of a payment, or why there is nothing to pay. */
export function messageHtml(heading: string, text: string, isSuccess = true): string {
  return `<section class="end${isSuccess ? ' good' : ''}">
<svg viewBox="0 0 24 24" aria-hidden="true"><path d="${isSuccess ? 'M5 12.5l4.5 4.5L19 7.5' : 'M12 6v8M12 17.5v.5'}"/></svg>
<h1>${escapeHtml(heading)}</h1>
<p>${escapeHtml(text)}</p>
</section>`;
}
