/*
 * Checks how loosely typed database values become texts, records and typed fields. Two tables pair
 * stored values with the expected conversion, and the last test applies the text conversion to a
 * whole record.
 */
import { asRecords, asText, parseRecord } from './parse-record.ts';

it.each([
  { stored: 'Tue,Thu', parsed: 'Tue,Thu' },
  { stored: 1705, parsed: '1705' },
  { stored: ['Tue', 'Thu'], parsed: 'Tue,Thu' },
  { stored: { 1: 'Tue', 4: 'Thu' }, parsed: 'Tue,Thu' },
  { stored: undefined, parsed: '' },
  { stored: null, parsed: '' },
])('turns $stored into the text "$parsed"', ({ stored, parsed }) => {
  expect(asText(stored)).toBe(parsed);
});

const paid = { AmountPaid: '12.00' };

// The indexes of a list become keys, so the record after the gap keeps the key 1.
it.each([
  { stored: { a: paid, b: 'paid', c: 3 }, parsed: { a: paid } },
  { stored: [null, paid], parsed: { 1: paid } },
  { stored: 'paid', parsed: {} },
  { stored: undefined, parsed: {} },
])('finds the records $parsed in $stored', ({ stored, parsed }) => {
  expect(asRecords(stored)).toEqual(parsed);
});

it('parses the listed fields, and leaves missing fields out', () => {
  // `StartTime` is listed but missing, so it must not become an empty text. `Fee` isn't listed and
  // stays a number.
  const session: { Days?: string; StartTime?: string; Fee: number } = { Days: 5 as never, Fee: 12 };
  expect(parseRecord(session, { Days: asText, StartTime: asText })).toEqual({ Days: '5', Fee: 12 });
});
