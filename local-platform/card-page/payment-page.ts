import { differenceText, totalText } from '../../src/club/money/money.ts';
import { escaped, webPage } from '../html.ts';
import type { Bill } from '../services/payments/bill.ts';
import { price } from '../services/payments/price.ts';
import { styles } from './styles.ts';

/** A page on which a member pays or sees what became of it. The parts are markup. */
export function paymentPage(title: string, parts: readonly string[], status = 200): Response {
  const body = `<main>
${parts.join('\n')}
</main>
<footer>Copperlane Payments · This is a demo, and no money moves</footer>`;
  return webPage(title, styles, body, status);
}

/** Who is paid, how much, and for what. */
export function billPart(bill: Bill, club: string, amount: string, currency: string): string {
  const lines = bill.lines.map((line) => billLine(line.what, line.whose, line.amount, currency));
  if (Number(bill.charge)) lines.push(billLine('Card charge', '', bill.charge, currency));
  const full = totalText([...bill.lines.map((line) => line.amount), bill.charge]);
  const discount = differenceText(full, amount);
  if (Number(discount) > 0) lines.push(billLine('Discount', '', `-${discount}`, currency));
  return `<section class="bill">
<h1>Pay ${escaped(club)}</h1>
<p class="total">${escaped(price(amount, currency))}</p>
<ul>
${lines.join('\n')}
</ul>
</section>`;
}

function billLine(what: string, whose: string, amount: string, currency: string): string {
  return `<li><span><b>${escaped(what)}</b>${escaped(whose)}</span><span>${escaped(price(amount, currency))}</span></li>`;
}

/** What the member reads when there is nothing more to do on the page. */
export function endPart(heading: string, text: string, isGood = true): string {
  return `<section class="end${isGood ? ' good' : ''}">
<svg viewBox="0 0 24 24" aria-hidden="true"><path d="${isGood ? 'M5 12.5l4.5 4.5L19 7.5' : 'M12 6v8M12 17.5v.5'}"/></svg>
<h1>${escaped(heading)}</h1>
<p>${escaped(text)}</p>
</section>`;
}
