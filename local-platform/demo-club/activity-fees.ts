/*
 * Builds the fee tables for two activities, tennis at two venues and badminton at one, and stores
 * them as one list under a single path. Each table is written as columns of cells, which a helper
 * turns into fields that are spread into the record. Columns may differ in length: 'Non-member'
 * has three prices for four courts, so the ball machine has none.
 */
import { type ActivityFees, feesPath } from '../../src/club/fees/fee-table.ts';
import { badminton, tennis } from './activities.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

/** Tables with three columns, with a hidden column, and with a single one. */
export function activityFees(): DemoRecords {
  const { riverside, parkLane } = demoKeys;
  return {
    [feesPath]: listOf('Fees', [
      {
        ActivityKey: tennis.key,
        ClubKey: riverside,
        RecordFeesName: 'Tennis at Riverside',
        Description:
          'Book courts by the hour. Evenings, weekends and floodlights cost extra.\nGuests are £5 and must play with a member.',
        ...columns({
          Court: ['Hard court', 'Clay court', 'Indoor court', 'Ball machine'],
          Member: ['£9.00', '£11.00', '£14.00', '£5.00'],
          'Non-member': ['£12.00', '£15.00', '£19.00'],
        }),
      },
      {
        ActivityKey: tennis.key,
        ClubKey: parkLane,
        RecordFeesName: 'Tennis at Park Lane',
        Description: '',
        ...columns(
          {
            Time: ['Before 17:00', 'After 17:00'],
            Cost: ['£1.50', '£2.00'],
            Price: ['£7.00', '£8.00'],
          },
          ['Cost'],
        ),
      },
      {
        ActivityKey: badminton.key,
        ClubKey: riverside,
        RecordFeesName: 'Badminton',
        Description: 'Racket hire is free.',
        ...columns({ 'All courts': ['£6.00 for 45 minutes', '£8.00 in the evening'] }),
      },
    ] satisfies ActivityFees[]),
  };
}

/** The format in which the admin app stores columns. */
function columns(
  cells: Readonly<Record<string, readonly string[]>>,
  hidden: readonly string[] = [],
) {
  // The order of these names is used for both joined strings, so names and flags match by
  // position. For Time, Cost and Price with Cost hidden, they are 'Time,Cost,Price' and
  // 'true,false,true'. A comma in a name would break the match.
  const names = Object.keys(cells);
  // Callers spread this result last, so a column called Description would replace the table's
  // description.
  return {
    Properties: names.join(),
    IsShowOnline: names.map((name) => !hidden.includes(name)).join(),
    ...Object.fromEntries(
      names.map((name) => [
        name,
        listOf(
          'Fee',
          cells[name]!.map((value) => ({ value })),
        ),
      ]),
    ),
  };
}
