/** What the field for a card's number keeps of what has been typed. */
export function cardNumberEntry(typed: string): string {
  return typed.slice(0, 16);
}

/**
 * The expiry as "MM/YYYY": the slash comes by itself after the month. A character that can't stand
 * in its place empties the field.
 */
export function monthYearEntry(typed: string): string {
  if (!/^\d{0,2}$|^\d\d.\d*$/s.test(typed)) return '';
  const hasSlash = typed.length <= 2 || typed.includes('/');
  const expiry = hasSlash ? typed : `${typed.slice(0, 2)}/${typed.slice(2)}`;
  return expiry.slice(0, 7);
}
