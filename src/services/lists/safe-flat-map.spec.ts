/*
 * Checks that rows are flattened into one list and that a throwing callback doesn't stop it.
 */
import { waitForLoggedError } from '../../testing/logged-errors.ts';
import { safeFlatMap } from './safe-flat-map.ts';

it('skips records without a row and records that can’t be read', async () => {
  const sessions: { Days?: string }[] = [
    { Days: 'Tue,Thu' },
    {},
    { Days: 5 as never },
    { Days: 'Sat' },
  ];
  // Two rows come from "Tue,Thu", none from `{}`, and 5 throws for lack of `split`.
  const rows = safeFlatMap(sessions, ({ Days }) =>
    Days ? Days.split(',').map((day) => ({ day })) : [],
  );
  expect(rows).toEqual([{ day: 'Tue' }, { day: 'Thu' }, { day: 'Sat' }]);
  await waitForLoggedError('A record is left out');
});
