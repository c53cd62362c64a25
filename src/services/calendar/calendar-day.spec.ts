/*
 * Checks the date functions in time zones far behind, near and far ahead of UTC, because a
 * calendar day must not shift with the phone's zone. The zone is switched through `TZ`, which Node
 * reads when it converts a date. Only moments, such as epoch milliseconds or times with a "Z",
 * depend on it.
 */
import {
  addDays,
  ageByMonth,
  calendarDay,
  dateParts,
  daysBetween,
  today,
  weeksSpanned,
} from './calendar-day.ts';

const phoneZone = process.env['TZ'];

afterEach(() => {
  process.env['TZ'] = phoneZone;
});

describe.each(['Pacific/Honolulu', 'Europe/London', 'Pacific/Auckland'])('in %s', (zone) => {
  beforeEach(() => {
    process.env['TZ'] = zone;
  });

  it.each([
    { what: 'a padded date', date: '2021-03-05', day: '2021-03-05' },
    { what: 'a date without leading zeros', date: '2021-3-5', day: '2021-03-05' },
    { what: 'a date with a time', date: '2021-03-05 23:30', day: '2021-03-05' },
    { what: 'a date with the name of the month', date: '5-Mar-2021', day: '2021-03-05' },
    { what: 'a leap day', date: '2024-02-29', day: '2024-02-29' },
    { what: 'a day that does not exist', date: '2021-02-29', day: undefined },
    { what: 'an ambiguous date', date: '05/04/2024', day: undefined },
    { what: 'other text', date: 'soon', day: undefined },
    { what: 'an empty text', date: '', day: undefined },
  ])('parses $what as $day', ({ date, day }) => {
    // 29 February 2021 rolls over to 1 March in `Date.UTC`. The month no longer matches, so the
    // result is undefined.
    expect(calendarDay(date)).toBe(day);
  });

  // In London, the clocks change on 28 March and 31 October 2021, so these spans contain a day of
  // 23 or 25 hours.
  it('counts days and weeks across a clock change', () => {
    expect(daysBetween('2021-03-27', '2021-3-29')).toBe(2);
    expect(addDays('2021-10-30', 2)).toBe('2021-11-01');
    expect(weeksSpanned('2021-03-22', '2021-03-28')).toBe(1);
    // 22 to 29 March are 8 days including both ends, and 8 / 7 is rounded up to 2.
    expect(weeksSpanned('2021-03-22', '2021-03-29')).toBe(2);
  });

  it('uses the local date, even close to midnight', () => {
    // This is local time. In Auckland it's still 4 March in UTC, and at 23:55 in Honolulu it's
    // already 6 March there.
    vi.useFakeTimers({ now: new Date(2021, 2, 5, 0, 5) });
    expect(today()).toBe('2021-03-05');
    vi.setSystemTime(new Date(2021, 2, 5, 23, 55));
    expect(today()).toBe('2021-03-05');
    expect(calendarDay(Date.now())).toBe('2021-03-05');
    expect(calendarDay(`${Date.now()}`)).toBe('2021-03-05');
  });
});

it('converts a time with a time zone to the local date', () => {
  process.env['TZ'] = 'Pacific/Auckland';
  // Auckland is 13 hours ahead in March, so it's 12:30 on the next day.
  expect(calendarDay('2021-03-05T23:30:00Z')).toBe('2021-03-06');
  process.env['TZ'] = 'Pacific/Honolulu';
  expect(calendarDay('2021-03-05T08:30:00.000Z')).toBe('2021-03-04');
});

it('splits a date into its parts, and returns NaN for other text', () => {
  expect(dateParts('2021-03-05')).toEqual({ year: 2021, month: 3, day: 5, monthName: 'Mar' });
  expect(dateParts('soon')).toEqual({ year: NaN, month: NaN, day: NaN, monthName: '' });
});

it.each([
  {
    when: 'the month of the birthday has started',
    now: '2024-05-01',
    birth: '2010-05-31',
    age: 14,
  },
  { when: 'the birthday is next month', now: '2024-04-30', birth: '2010-05', age: 13 },
  { when: 'no date of birth is stored', now: '2024-04-30', birth: '', age: NaN },
])('calculates the age $age if $when', ({ now, birth, age }) => {
  // Without a zone, noon is local time, so `today` returns the date in `now`.
  vi.useFakeTimers({ now: new Date(`${now}T12:00`) });
  expect(ageByMonth(birth)).toBe(age);
});
