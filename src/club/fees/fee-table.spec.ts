/*
 * Checks how a club's fee record becomes a table that is three columns wide.
 */
import { feeTable } from './fee-table.ts';

/**
 * Keys the cells k0, k1 and so on, as the children of a column. `cells('£4', 6)` gives two rows,
 * the second from a number that the table turns into text.
 */
const cells = (...values: (string | number)[]) =>
  Object.fromEntries(values.map((value, index) => [`k${index}`, { value }]));

const Adult = cells('£8', 12, '£20\na month');
const Junior = cells('£4', 6);
const fees = {
  RecordFeesName: 'Court hire',
  Adult,
  Junior,
  ' Guest': cells('£10'),
  Old: cells('£1'),
};

// Flags pair with names by position and must be exactly "true": "True" hides Old, and a fifth flag
// without a name has no effect. The first visible column sets the number of rows, so Adult loses
// its third cell when Junior comes first, and nothing is left below an empty first column.
it.each([
  {
    columns: 'Adult,Junior, Guest',
    shown: 'true,true,true',
    heads: ['Adult', 'Junior', ' Guest'],
    rows: [
      ['£8', '£4', '£10'],
      ['12', '6', ''],
      ['£20\na month', '', ''],
    ],
  },
  {
    columns: 'Junior,Adult, Guest',
    shown: 'true,false,true',
    heads: ['Junior', ' Guest', ''],
    rows: [
      ['£4', '£10', ''],
      ['6', '', ''],
    ],
  },
  {
    columns: 'Junior,Old,Empty,Adult',
    shown: 'true,True,true,true,true',
    heads: ['Junior', 'Empty', 'Adult'],
    rows: [
      ['£4', '', '£8'],
      ['6', '', '12'],
    ],
  },
  {
    columns: 'Junior,Adult, Guest,Old',
    shown: 'true,true,true,true',
    heads: ['Junior', 'Adult', ' Guest'],
    rows: [
      ['£4', '£8', '£10'],
      ['6', '12', ''],
    ],
  },
  { columns: 'Empty,Adult', shown: 'true,true', heads: ['Empty', 'Adult', ''], rows: [] },
  { columns: 'Adult,Junior', shown: ' true', heads: ['', '', ''], rows: [] },
])(
  'has the columns $heads if the club names "$columns" and shows "$shown"',
  ({ columns, shown, heads, rows }) => {
    const table = feeTable({ ...fees, Properties: columns, IsShowOnline: shown });
    expect(table).toEqual({ name: 'Court hire', description: '', heads, rows });
  },
);

it('reads cells from a list, and has no columns if the club names none', () => {
  // The gap at index 0 is skipped, so £8 lands in the first row.
  const listed = { Adult: [null, { value: '£8' }], Properties: 'Adult', IsShowOnline: 'true' };
  expect(feeTable(listed as object).rows).toEqual([['£8', '', '']]);
  expect(feeTable({ RecordFeesName: 'Soon', Description: 'Ask us', Properties: 'Adult' })).toEqual({
    name: 'Soon',
    description: 'Ask us',
    rows: [],
  });
});
