/** Keeps the first 16 digits of a card number. Many people enter it with spaces, as on the card. */
export function cardNumberEntry(typed: string): string {
  return typed.replace(/\D/g, '').slice(0, 16);
}

/**
 * Formats an expiry date as "MM/YYYY" while the member types. It adds the slash after the month. An
 * invalid character clears the field.
 */
export function monthYearEntry(typed: string): string {
  if (!/^\d{0,2}$|^\d\d.\d*$/s.test(typed)) return '';
  const hasSlash = typed.length <= 2 || typed.includes('/');
  const expiry = hasSlash ? typed : `${typed.slice(0, 2)}/${typed.slice(2)}`;
  return expiry.slice(0, 7);
}
