import { sortedByField, sortedByFirstDay } from './sorting.ts';

it.each([
  { when: 'numbers', values: [10, 9, 100], sorted: [9, 10, 100] },
  { when: 'numbers as text', values: ['10', '9', '100'], sorted: ['10', '100', '9'] },
  {
    when: 'names',
    values: ['cherry', 'Banana', 'apple'],
    sorted: ['apple', 'Banana', 'cherry'],
  },
  {
    when: 'dates',
    values: ['2021-05-01', '2020-12-31', '2021-01-15'],
    sorted: ['2020-12-31', '2021-01-15', '2021-05-01'],
  },
])('sorts $when', ({ values, sorted }) => {
  const records = (values as unknown[]).map((Sequence) => ({ Sequence }));
  expect(sortedByField(records, 'Sequence').map(({ Sequence }) => Sequence)).toEqual(sorted);
});

it('keeps the order of equal records', () => {
  const records = [2, 1, 2, 1].map((Sequence, index) => ({ Sequence, place: index }));
  expect(sortedByField(records, 'Sequence').map(({ place }) => place)).toEqual([1, 3, 0, 2]);
});

it('puts records in the order of their first week day and drops those of unknown days', () => {
  const records = ['Wed,Fri', 'Mon', 'Monday', ' Tue', 'Sun', 'Mon,Tue'].map((Days) => ({ Days }));
  expect(sortedByFirstDay(records).map(({ Days }) => Days)).toEqual([
    'Mon',
    'Mon,Tue',
    'Wed,Fri',
    'Sun',
  ]);
});
