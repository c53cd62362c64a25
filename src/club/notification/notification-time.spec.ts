import { noticeAge, noticeDay, writtenAt, writtenAtInWords } from './notification-time.ts';

const moment = new Date(2019, 2, 5, 14, 3, 12);
const later = moment.getTime() + 5 * 60_000;

it('writes one moment in two forms, which are read alike', () => {
  expect(writtenAt(moment)).toEqual({ ComposeOn: '2019-3-5', CreatedTime: moment.getTime() });
  const inWords = writtenAtInWords(moment);
  expect(inWords.ComposeOn).toBe('2019-3-5');
  expect(inWords.CreatedTime).toMatch(/^Tue Mar 05 2019 14:03:12 GMT[+-]\d{4} \(.+\)$/);
  expect([writtenAt(moment), inWords].map((time) => noticeAge(time, later))).toEqual([
    '5 mins',
    '5 mins',
  ]);
});

it.each([
  { CreatedTime: `${moment.getTime()}`, age: '5 mins' },
  { CreatedTime: later + 60_000, age: '' },
  { CreatedTime: 'lately', age: '' },
  { CreatedTime: '', age: '' },
  { age: '' },
])('gives $CreatedTime the age "$age"', ({ CreatedTime, age }) => {
  expect(noticeAge({ CreatedTime }, later)).toBe(age);
});

it.each([
  { ComposeOn: '2019-3-5', day: '5-Mar' },
  { ComposeOn: '2019-03-05', day: '5-Mar' },
  { ComposeOn: '2019-12-31', day: '31-Dec' },
  { ComposeOn: 'today', day: '' },
  { day: '' },
])('names the day $ComposeOn "$day"', ({ ComposeOn, day }) => {
  expect(noticeDay({ ComposeOn })).toBe(day);
});
