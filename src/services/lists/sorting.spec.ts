/*
 * Checks the order by field values and by weekday, including ties and unknown days.
 */
import { sortedByField, sortedByFirstDay } from './sorting.ts';

// As text, "100" comes before "9" because "1" sorts before "9". The dates sort correctly as text
// because year, month and day have fixed widths.
it.each([
  { what: 'numbers', values: [10, 9, 100], sorted: [9, 10, 100] },
  { what: 'numbers as text', values: ['10', '9', '100'], sorted: ['10', '100', '9'] },
  {
    what: 'names',
    values: ['cherry', 'Banana', 'apple'],
    sorted: ['apple', 'Banana', 'cherry'],
  },
  {
    what: 'dates',
    values: ['2021-05-01', '2020-12-31', '2021-01-15'],
    sorted: ['2020-12-31', '2021-01-15', '2021-05-01'],
  },
])('sorts $what', ({ values, sorted }) => {
  const records = (values as unknown[]).map((Sequence) => ({ Sequence }));
  expect(sortedByField(records, 'Sequence').map(({ Sequence }) => Sequence)).toEqual(sorted);
});

it('keeps the order of equal records', () => {
  const records = [2, 1, 2, 1].map((Sequence, index) => ({ Sequence, index }));
  // The 1s at indexes 1 and 3 come first, then the 2s at 0 and 2.
  expect(sortedByField(records, 'Sequence').map(({ index }) => index)).toEqual([1, 3, 0, 2]);
});

it('sorts records by their first weekday and drops those with an unknown day', () => {
  const records = ['Wed,Fri', 'Mon', 'Monday', ' Tue', 'Sun', 'Mon,Tue'].map((Days) => ({ Days }));
  // "Monday" and " Tue" with its space match no weekday exactly.
  expect(sortedByFirstDay(records).map(({ Days }) => Days)).toEqual([
    'Mon',
    'Mon,Tue',
    'Wed,Fri',
    'Sun',
  ]);
});
