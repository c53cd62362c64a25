/*
 * Checks the two formatters for card fields as plain functions, without a component. The expiry
 * date is tested both key by key, where each result becomes the start of the next input, and as a
 * whole text that was pasted or edited. The card number is only tested as a whole text.
 */
import { cardNumberEntry, monthYearEntry } from './card-entries.ts';

/** Returns what the field shows after each key. */
function typing(keys: string): string[] {
  // Feeds the formatted text back in, as a real field does. After "12", the key "2" gives "122",
  // which becomes "12/2", and the next key is added to that.
  let field = '';
  return [...keys].map((key) => (field = monthYearEntry(field + key)));
}

it.each([
  { keys: '1220278', shown: ['1', '12', '12/2', '12/20', '12/202', '12/2027', '12/2027'] },
  { keys: '12/2', shown: ['1', '12', '12/', '12/2'] },
  { keys: '1/', shown: ['1', ''] },
  { keys: '12x4', shown: ['1', '12', '12/x', ''] },
  { keys: 'a', shown: [''] },
])('shows $shown while $keys is typed', ({ keys, shown }) => {
  expect(typing(keys)).toEqual(shown);
});

// Deleting a month digit leaves "1/2027", which no longer starts with two digits, so the field
// clears. The month's range isn't checked here: "13/2027" stays as it is.
it.each([
  { when: 'six digits are pasted', text: '122027', result: '12/2027' },
  { when: 'seven digits are pasted', text: '1220271', result: '12/2027' },
  { when: 'a digit of the month is deleted', text: '1/2027', result: '' },
  { when: 'the last digits are deleted', text: '12/', result: '12/' },
  { when: 'the month does not exist', text: '13/2027', result: '13/2027' },
  { when: 'the year is short', text: '12/27', result: '12/27' },
  { when: 'everything is deleted', text: '', result: '' },
])('changes "$text" to "$result" if $when', ({ text, result }) => {
  expect(monthYearEntry(text)).toBe(result);
});

it.each([
  { when: 'it has 17 digits', text: '42424242424242429' },
  { when: 'it has spaces, as on the card', text: '4242 4242 4242 4242' },
  { when: 'it is pasted with non-breaking spaces', text: '4242\u00a04242\u00a04242\u00a04242' },
  { when: 'it is pasted with hyphens', text: '4242-4242-4242-4242' },
])('keeps the first 16 digits of a card number if $when', ({ text }) => {
  expect(cardNumberEntry(text)).toBe('4242424242424242');
});
