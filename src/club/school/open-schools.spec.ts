/*
 * Checks the order of the schools: first by the number of open sessions, then by name.
 */
import type { WithKey } from '../../services/cloud/database.ts';
import { openSessions, sortedSchools } from './open-schools.ts';
import type { SchoolSession } from './school-session-record.ts';
import type { School } from './school.ts';

const school = ($key: string, SchoolName?: string) => ({ $key, SchoolName }) as WithKey<School>;
/**
 * The missing name sorts as empty text, so "e" leads. "Élan" must come before "Elm Road", which a
 * plain comparison of character codes would reverse. The two Oakfields keep their given order.
 */
const schools = [
  school('a', 'Oakfield'),
  school('b', 'Élan'),
  school('c', 'Elm Road'),
  school('d', 'Oakfield'),
  school('e'),
];
const session = ($key: string, SchoolKey: string, EndDate = '2025-03-05') =>
  ({ $key, SchoolKey, EndDate, IsActive: true }) as WithKey<SchoolSession>;

// In the last case the only session of "d" has ended, so "d" counts 0 and falls back to its place
// by name.
it.each([
  { when: 'there are no sessions', sessions: [], order: 'ebcad' },
  {
    when: 'one has two sessions and two have one',
    sessions: [session('1', 'd'), session('2', 'd'), session('3', 'c'), session('4', 'a')],
    order: 'dcaeb',
  },
  {
    when: 'some sessions have ended',
    sessions: [session('1', 'd', '2025-03-04'), session('2', 'a')],
    order: 'aebcd',
  },
])('lists the schools as "$order" when $when', ({ sessions, order }) => {
  const open = openSessions(sessions, '2025-03-05');
  expect(
    sortedSchools(schools, open)
      .map(({ $key }) => $key)
      .join(''),
  ).toBe(order);
});
