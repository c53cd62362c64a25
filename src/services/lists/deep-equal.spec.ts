import { deepEqual } from './deep-equal.ts';

const record = { Name: 'Juniors', Days: ['Mon', 'Tue'], Member: { ann: { Paid: true } } };

it.each([
  {
    other: 'in another order',
    value: { Member: record.Member, Days: record.Days, Name: record.Name },
    same: true,
  },
  { other: 'with an empty field more', value: { ...record, Fee: undefined }, same: true },
  { other: 'with a field more', value: { ...record, Fee: 0 }, same: false },
  { other: 'with a field less', value: { Name: 'Juniors', Days: record.Days }, same: false },
  {
    other: 'changed deep inside',
    value: { ...record, Member: { ann: { Paid: false } } },
    same: false,
  },
  { other: 'gone', value: null, same: false },
])('compares with the same record $other: $same', ({ value, same }) => {
  expect([deepEqual(record, value), deepEqual(value, record)]).toEqual([same, same]);
});
