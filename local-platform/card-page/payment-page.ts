import { differenceText, totalText } from '../../src/club/money/money.ts';
import { escapeHtml, htmlResponse } from '../html.ts';
import type { Invoice } from '../services/payments/payment-handler.ts';
import { price } from '../services/payments/price.ts';
import { styles } from './styles.ts';

/** A page on which a member pays or sees what became of it. The parts are markup. */
export function paymentPage(title: string, parts: readonly string[], status = 200): Response {
  const body = `<main>
${parts.join('\n')}
</main>
<footer>Copperlane Payments · This is a demo. No money is taken.</footer>`;
  return htmlResponse(title, styles, body, status);
}

/** Who is paid, how much, and for what. */
export function invoiceHtml(
  invoice: Invoice,
  club: string,
  amount: string,
  currency: string,
): string {
  const lines = invoice.lines.map((line) =>
    billLine(line.description, line.forMember, line.amount, currency),
  );
  if (Number(invoice.charge)) lines.push(billLine('Card charge', '', invoice.charge, currency));
  const full = totalText([...invoice.lines.map((line) => line.amount), invoice.charge]);
  const discount = differenceText(full, amount);
  if (Number(discount) > 0) lines.push(billLine('Discount', '', `-${discount}`, currency));
  return `<section class="bill">
<h1>Pay ${escapeHtml(club)}</h1>
<p class="total">${escapeHtml(price(amount, currency))}</p>
<ul>
${lines.join('\n')}
</ul>
</section>`;
}

function billLine(what: string, whose: string, amount: string, currency: string): string {
  return `<li><span><b>${escapeHtml(what)}</b>${escapeHtml(whose)}</span><span>${escapeHtml(price(amount, currency))}</span></li>`;
}

/** What the member reads when there is nothing more to do on the page. */
export function endPart(heading: string, text: string, isGood = true): string {
  return `<section class="end${isGood ? ' good' : ''}">
<svg viewBox="0 0 24 24" aria-hidden="true"><path d="${isGood ? 'M5 12.5l4.5 4.5L19 7.5' : 'M12 6v8M12 17.5v.5'}"/></svg>
<h1>${escapeHtml(heading)}</h1>
<p>${escapeHtml(text)}</p>
</section>`;
}
