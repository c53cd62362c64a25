/*
 * Compares a nested record with altered copies of it.
 */
import { deepEqual } from './deep-equal.ts';

const record = { Name: 'Juniors', Days: ['Mon', 'Tue'], Member: { ann: { Paid: true } } };

it.each([
  {
    other: 'in a different order',
    value: { Member: record.Member, Days: record.Days, Name: record.Name },
    same: true,
  },
  { other: 'with an extra undefined field', value: { ...record, Fee: undefined }, same: true },
  { other: 'with an extra field', value: { ...record, Fee: 0 }, same: false },
  { other: 'with a missing field', value: { Name: 'Juniors', Days: record.Days }, same: false },
  {
    other: 'with a nested change',
    value: { ...record, Member: { ann: { Paid: false } } },
    same: false,
  },
  { other: 'that is null', value: null, same: false },
])('returns $same for a copy $other', ({ value, same }) => {
  // Swapping the arguments tests both key loops of `deepEqual`. The extra `Fee: 0` is found by the
  // loop over the second record's keys in one call, and by the loop over the first's in the other.
  expect([deepEqual(record, value), deepEqual(value, record)]).toEqual([same, same]);
});
