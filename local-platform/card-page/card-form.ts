/*
 * Builds the HTML of a card form for test payments, with a button for each test card.
 * `cardFormHtml` fills in what the member typed before, so a refused payment can be corrected, and
 * adds `script`, which formats the fields in the browser.
 */
import { escapeHtml } from '../html.ts';
import { testCards } from './test-cards.ts';

/** The form's fields, as the member has typed them. */
export interface TypedCard {
  readonly number?: string;
  readonly expiry?: string;
  readonly code?: string;
  readonly name?: string;
}

interface CardFormTexts {
  /** The button's text, such as "Pay £12.50". */
  readonly pay: string;
  /** Why the last payment failed. */
  readonly error?: string | undefined;
  readonly note?: string | undefined;
  /** Where the Cancel link leads. */
  readonly giveUp?: string | undefined;
}

/**
 * The error, note and Cancel link are left out if they are missing or empty.
 */
export function cardFormHtml(card: TypedCard, { pay, error, note, giveUp }: CardFormTexts): string {
  return `<section class="pay">
<h2>Pay by card</h2>
<div class="cards" role="group" aria-label="Test cards">
<span>Fill in a test card that</span>
${testCards.map(({ number, does }) => `<button type="button" data-number="${number}">${does}</button>`).join('\n')}
</div>
<form method="post">
${error ? `<p class="refusal" role="alert">${escapeHtml(error)}</p>` : ''}
${field('number', 'Card number', card.number, 'inputmode="numeric" maxlength="19"')}
<div class="row">
${field('expiry', 'Expiry date', card.expiry, 'placeholder="MM/YY" inputmode="numeric" maxlength="5" pattern="(0[1-9]|1[0-2])/\\d\\d"')}
${field('code', 'Security code', card.code, 'inputmode="numeric" maxlength="4" pattern="\\d{3,4}"')}
</div>
${field('name', 'Name on the card', card.name)}
${note ? `<p class="note">${escapeHtml(note)}</p>` : ''}
<button type="submit">${escapeHtml(pay)}</button>
${giveUp ? `<a class="give-up" href="${escapeHtml(giveUp)}">Cancel</a>` : ''}
</form>
<script>${script}</script>
</section>`;
}

/**
 * Only `value` is escaped, as it comes from the member. The label and attributes go in as they
 * are, so they must be fixed texts.
 */
function field(name: keyof TypedCard, label: string, value = '', attributes = ''): string {
  return `<label>${label}<input name="${name}" value="${escapeHtml(value)}" required autocomplete="off" ${attributes}></label>`;
}

/**
 * Backslashes are doubled because this is a template string. Card digits are grouped in fours, so
 * 42424 becomes "4242 4", and 16 digits with three spaces fill the 19 characters allowed. The
 * expiry date gets its slash after two digits: 1227 becomes "12/27". Deleting skips this, or the
 * slash would come back at once. A test card keeps a name already typed. Disabling the button on
 * submit prevents a second payment by double click.
 */
const script = `
const form = document.querySelector('form');
const pay = form.querySelector('[type=submit]');
const { number, expiry, code, name: holder } = form.elements;
number.addEventListener('input', () => {
  number.value = number.value.replace(/\\D/g, '').replace(/(\\d{4})(?=\\d)/g, '$1 ');
});
expiry.addEventListener('input', ({ inputType }) => {
  if (!inputType.startsWith('delete')) {
    expiry.value = expiry.value.replace(/\\D/g, '').replace(/^(\\d\\d)/, '$1/');
  }
});
for (const card of document.querySelectorAll('[data-number]')) {
  card.addEventListener('click', () => {
    number.value = card.dataset.number;
    expiry.value = '12/' + String(new Date().getFullYear() + 2).slice(-2);
    code.value = '123';
    holder.value ||= 'Test Card';
    pay.focus();
  });
}
form.addEventListener('submit', () => {
  pay.disabled = true;
  pay.textContent = 'Paying…';
});
`;
