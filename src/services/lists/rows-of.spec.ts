/*
 * Checks that a record which can't be read costs only its own rows.
 */
import { failureLogged } from '../../testing/failures.ts';
import { rowsOf } from './rows-of.ts';

it('leaves out a record without a row and one that can’t be read, and keeps the others', async () => {
  const sessions: { Days?: string }[] = [
    { Days: 'Tue,Thu' },
    {},
    { Days: 5 as never },
    { Days: 'Sat' },
  ];
  // `{}` gives an empty list, but the number 5 has no `split`, so its callback throws.
  const rows = rowsOf(sessions, ({ Days }) =>
    Days ? Days.split(',').map((day) => ({ day })) : [],
  );
  expect(rows).toEqual([{ day: 'Tue' }, { day: 'Thu' }, { day: 'Sat' }]);
  await failureLogged('A record is left out');
});
