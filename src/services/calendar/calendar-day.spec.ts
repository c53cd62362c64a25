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
    { when: 'padded', date: '2021-03-05', day: '2021-03-05' },
    { when: 'without leading zeros', date: '2021-3-5', day: '2021-03-05' },
    { when: 'with a time of the day', date: '2021-03-05 23:30', day: '2021-03-05' },
    { when: 'with the name of its month', date: '5-Mar-2021', day: '2021-03-05' },
    { when: 'the leap day', date: '2024-02-29', day: '2024-02-29' },
    { when: 'a day that the month lacks', date: '2021-02-29', day: undefined },
    { when: 'one of two days', date: '05/04/2024', day: undefined },
    { when: 'no date', date: 'soon', day: undefined },
    { when: 'empty', date: '', day: undefined },
  ])('reads a date that is $when as $day', ({ date, day }) => {
    expect(calendarDay(date)).toBe(day);
  });

  it('counts days and weeks over the change of the clocks', () => {
    expect(daysBetween('2021-03-27', '2021-3-29')).toBe(2);
    expect(addDays('2021-10-30', 2)).toBe('2021-11-01');
    expect(weeksSpanned('2021-03-22', '2021-03-28')).toBe(1);
    expect(weeksSpanned('2021-03-22', '2021-03-29')).toBe(2);
  });

  it('takes the day from the calendar on the wall', () => {
    vi.useFakeTimers({ now: new Date(2021, 2, 5, 0, 5) });
    expect(today()).toBe('2021-03-05');
    vi.setSystemTime(new Date(2021, 2, 5, 23, 55));
    expect(today()).toBe('2021-03-05');
    expect(calendarDay(Date.now())).toBe('2021-03-05');
    expect(calendarDay(`${Date.now()}`)).toBe('2021-03-05');
  });
});

it('reads a moment as the day that it falls on where the phone is', () => {
  process.env['TZ'] = 'Pacific/Auckland';
  expect(calendarDay('2021-03-05T23:30:00Z')).toBe('2021-03-06');
  process.env['TZ'] = 'Pacific/Honolulu';
  expect(calendarDay('2021-03-05T08:30:00.000Z')).toBe('2021-03-04');
});

it('gives the parts of a date, and none for what is no date', () => {
  expect(dateParts('2021-03-05')).toEqual({ year: 2021, month: 3, day: 5, monthName: 'Mar' });
  expect(dateParts('soon')).toEqual({ year: NaN, month: NaN, day: NaN, monthName: '' });
});

it.each([
  { when: 'the birthday month has begun', now: '2024-05-01', birth: '2010-05-31', age: 14 },
  { when: 'it comes next month', now: '2024-04-30', birth: '2010-05', age: 13 },
  { when: 'nothing readable is stored', now: '2024-04-30', birth: '', age: NaN },
])('is $age years of age when $when', ({ now, birth, age }) => {
  vi.useFakeTimers({ now: new Date(`${now}T12:00`) });
  expect(ageByMonth(birth)).toBe(age);
});
