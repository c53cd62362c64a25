import { asRecords, asText, parseRecord } from './parse-record.ts';

it.each([
  { stored: 'Tue,Thu', read: 'Tue,Thu' },
  { stored: 1705, read: '1705' },
  { stored: ['Tue', 'Thu'], read: 'Tue,Thu' },
  { stored: { 1: 'Tue', 4: 'Thu' }, read: 'Tue,Thu' },
  { stored: undefined, read: '' },
  { stored: null, read: '' },
])('reads $stored as the text "$read"', ({ stored, read }) => {
  expect(asText(stored)).toBe(read);
});

const paid = { AmountPaid: '12.00' };

it.each([
  { stored: { a: paid, b: 'paid', c: 3 }, read: { a: paid } },
  { stored: [null, paid], read: { 1: paid } },
  { stored: 'paid', read: {} },
  { stored: undefined, read: {} },
])('finds the records $read in $stored', ({ stored, read }) => {
  expect(asRecords(stored)).toEqual(read);
});

it('reads the named fields, and leaves out those that the record lacks', () => {
  const session: { Days?: string; StartTime?: string; Fee: number } = { Days: 5 as never, Fee: 12 };
  expect(parseRecord(session, { Days: asText, StartTime: asText })).toEqual({ Days: '5', Fee: 12 });
});
