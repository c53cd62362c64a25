/*
 * Checks the dates that `meetingDays` finds for a session, and the state that attendance entries
 * give to a date. The dates are tested in three time zones by changing the process's `TZ`, which
 * is put back after each test. The states are tested on a single date in the machine's own zone.
 */
import { type AttendedSession, meetingDays } from './attendance.ts';

const phoneZone = process.env['TZ'];
afterEach(() => {
  process.env['TZ'] = phoneZone;
});

/** From a Monday to the Monday two weeks later. */
const session = {
  SessionName: 'Junior Tennis',
  Days: 'Mon,Wed',
  StartDate: '2021-03-01',
  EndDate: '2021-03-15',
};

// The end date itself is excluded: 15 March 2021 is a Monday but isn't listed, and a session that
// ends on its first day never meets. Weekdays must match exactly, so " Wed" with its space is
// skipped. With an end in 9999, the search must stop after nine dates, and must also end if no
// weekday matches.
it.each<{ when: string; given: AttendedSession; days: string[] }>([
  {
    when: 'it runs for two weeks',
    given: session,
    days: ['1-Mar-2021', '3-Mar-2021', '8-Mar-2021', '10-Mar-2021'],
  },
  {
    when: 'the clocks change in between',
    given: { ...session, Days: 'Sun,Mon', StartDate: '2021-03-27', EndDate: '2021-03-30' },
    days: ['28-Mar-2021', '29-Mar-2021'],
  },
  {
    when: 'a day starts with a space',
    given: { ...session, Days: 'Mon, Wed' },
    days: ['1-Mar-2021', '8-Mar-2021'],
  },
  {
    when: 'it has no end, and only the first nine are needed',
    given: { ...session, Days: 'Mon', EndDate: '9999-12-31' },
    days: [
      ...['1-Mar-2021', '8-Mar-2021', '15-Mar-2021', '22-Mar-2021', '29-Mar-2021'],
      ...['5-Apr-2021', '12-Apr-2021', '19-Apr-2021', '26-Apr-2021'],
    ],
  },
  {
    when: 'it has no end and no weekdays',
    given: { ...session, Days: 'daily', EndDate: '9999-12-31' },
    days: [],
  },
  { when: 'it ends on its first day', given: { ...session, EndDate: '2021-03-01' }, days: [] },
  { when: 'its end is before its start', given: { ...session, EndDate: '2021-02-01' }, days: [] },
  { when: 'a date is unreadable', given: { ...session, EndDate: 'soon' }, days: [] },
  { when: 'the session has no fields', given: {}, days: [] },
])('a session meets on $days when $when', ({ given, days }) => {
  // These zones lie on both sides of UTC. A date read as midnight UTC would fall on the previous
  // day in Honolulu.
  for (const zone of ['Pacific/Honolulu', 'Europe/London', 'Pacific/Auckland']) {
    process.env['TZ'] = zone;
    expect(meetingDays(given, 9).map(({ on }) => on)).toEqual(days);
  }
});

const came = { AttendanceOn: '2021-03-03', AttendanceStatus: 'Done', IsPresent: true };
/**
 * The date has no leading zeros, yet must match the same day as "2021-03-03".
 */
const cancelled = {
  AttendanceOn: '2021-3-3',
  AttendanceStatus: 'Canceled',
  CanceledReason: 'Rain',
};

// A "Done" entry without `IsPresent` counts as absent. An entry without a status gives no state at
// all, and `toEqual` accepts that as an empty object because it ignores undefined fields.
it.each<{ when: string; entries: AttendedSession['Attendance']; expected: object }>([
  { when: 'nothing is recorded', entries: {}, expected: { state: 'pending' } },
  { when: 'the person came', entries: { a: came }, expected: { state: 'present' } },
  {
    when: 'nobody recorded who came',
    entries: { a: { ...came, IsPresent: undefined } },
    expected: { state: 'absent' },
  },
  {
    when: 'it was cancelled',
    entries: { a: cancelled },
    expected: { state: 'cancelled', reason: 'Rain' },
  },
  {
    when: 'it was cancelled, then took place',
    entries: { a: cancelled, b: came },
    expected: { state: 'present' },
  },
  { when: 'the entries are a list', entries: [came], expected: { state: 'present' } },
  {
    when: 'the entry has a timestamp',
    entries: { a: { ...came, AttendanceOn: new Date(2021, 2, 3, 23, 30).getTime() } },
    expected: { state: 'present' },
  },
  { when: 'the entry has no status', entries: { a: { AttendanceOn: '2021-03-03' } }, expected: {} },
  {
    when: 'only another day has an entry',
    entries: { a: { ...came, AttendanceOn: '2021-03-02' }, b: { AttendanceStatus: 'Done' } },
    expected: { state: 'pending' },
  },
])('shows 3 March as $expected when $when', ({ entries, expected }) => {
  // The session first meets on 1 March, so 3 March is at index 1 and a limit of two is enough.
  expect(meetingDays({ ...session, Attendance: entries }, 2)[1]).toEqual({
    on: '3-Mar-2021',
    ...expected,
  });
});
