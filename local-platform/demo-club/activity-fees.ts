import { type ActivityFees, feesPath } from '../../src/club/fees/fee-table.ts';
import { badminton, tennis } from './activities.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

/** Tables with three columns, with two besides one that members don't see, and with one. */
export function activityFees(): DemoRecords {
  const { riverside, parkLane } = demoKeys;
  return {
    [feesPath]: listOf('Fees', [
      {
        ActivityKey: tennis.key,
        ClubKey: riverside,
        RecordFeesName: 'Tennis at Riverside',
        Description:
          'Book courts by the hour. Floodlights are £2 extra.\nGuests must play with a member.',
        ...columns({
          Court: ['Hard court', 'Clay court', 'Indoor court', 'Ball machine'],
          Member: ['£8.00', '£10.00', '£16.00', '£5.00'],
          Guest: ['£12.00', '£14.00', '£22.00'],
        }),
      },
      {
        ActivityKey: tennis.key,
        ClubKey: parkLane,
        RecordFeesName: 'Tennis at Park Lane',
        Description: '',
        ...columns(
          {
            Time: ['Before 16:00', 'After 16:00'],
            Cost: ['£1.50', '£2.00'],
            Price: ['£6.00', '£9.00'],
          },
          ['Cost'],
        ),
      },
      {
        ActivityKey: badminton.key,
        ClubKey: riverside,
        RecordFeesName: 'Badminton',
        Description: 'Racket hire is free.',
        ...columns({ 'All courts': ['£7.00 an hour', '£60.00 for ten hours'] }),
      },
    ] satisfies ActivityFees[]),
  };
}

/** As the club's administration stores them. */
function columns(
  cells: Readonly<Record<string, readonly string[]>>,
  hidden: readonly string[] = [],
) {
  const names = Object.keys(cells);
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
