/*
 * Checks that both stored formats of a time lead to the same age, and that invalid input gives an
 * empty text instead of an error.
 */
import {
  notificationAge,
  notificationDay,
  writtenAt,
  writtenAtInWords,
} from './notification-time.ts';

/**
 * The month counts from 0, so 2 is March. The parts are local time, so the expected dates hold in
 * any time zone.
 */
const moment = new Date(2019, 2, 5, 14, 3, 12);
const later = moment.getTime() + 5 * 60_000;

it('writes the time in two formats, and reads both', () => {
  expect(writtenAt(moment)).toEqual({ ComposeOn: '2019-3-5', CreatedTime: moment.getTime() });
  const inWords = writtenAtInWords(moment);
  expect(inWords.ComposeOn).toBe('2019-3-5');
  expect(inWords.CreatedTime).toMatch(/^Tue Mar 05 2019 14:03:12 GMT[+-]\d{4} \(.+\)$/);
  expect([writtenAt(moment), inWords].map((time) => notificationAge(time, later))).toEqual([
    '5 mins',
    '5 mins',
  ]);
});

// Digits stored as text count as epoch milliseconds. `later + 60_000` is a minute after the `now`
// that the test passes, so it is in the future and has no age.
it.each([
  { CreatedTime: `${moment.getTime()}`, age: '5 mins' },
  { CreatedTime: later + 60_000, age: '' },
  { CreatedTime: 'lately', age: '' },
  { CreatedTime: '', age: '' },
  { age: '' },
])('shows the age "$age" for the time $CreatedTime', ({ CreatedTime, age }) => {
  expect(notificationAge({ CreatedTime }, later)).toBe(age);
});

it.each([
  { ComposeOn: '2019-3-5', day: '5-Mar' },
  { ComposeOn: '2019-03-05', day: '5-Mar' },
  { ComposeOn: '2019-12-31', day: '31-Dec' },
  { ComposeOn: 'today', day: '' },
  { day: '' },
])('shows the day "$day" for the date $ComposeOn', ({ ComposeOn, day }) => {
  expect(notificationDay({ ComposeOn })).toBe(day);
});
