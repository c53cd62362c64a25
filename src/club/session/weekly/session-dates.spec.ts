import type { Session } from '../session-record.ts';
import { needsApproval, offeredDates, sessionDates, shownDates } from './session-dates.ts';

const date = (SessionDate: string, fields = {}) => ({ SessionDate, EndTime: '10:00', ...fields });
const booked = (...dates: string[]) => ({
  IsActive: true,
  WeeklySession: Object.fromEntries(dates.map((key) => [key, { IsActive: true }])),
});
const now = new Date(2027, 2, 8, 10, 30);

const session = {
  ApplyCapacityRestriction: true,
  Capacity: 1,
  Sessions: {
    over: date('2027-03-01'),
    justOver: date('2027-03-08'),
    goesOn: date('2027-03-08', { EndTime: '11:00' }),
    taken: date('2027-03-15'),
    cancelled: date('2027-03-22', { IsPresent: false }),
    open: date('2027-03-29'),
  },
  Member: { sam: booked('goesOn', 'cancelled'), mia: booked('taken') },
} as object as Session;

it.each([
  { whom: 'sam', hindrances: ['over', 'over', 'booked', 'full', 'cancelled', undefined] },
  { whom: 'mia', hindrances: ['over', 'over', 'full', 'booked', 'cancelled', undefined] },
  { whom: '', hindrances: ['over', 'over', 'full', 'full', 'cancelled', undefined] },
])('says what keeps "$whom" from each date', ({ whom, hindrances }) => {
  const dates = offeredDates(session, whom, now);
  expect(dates.map(({ unavailableReason }) => unavailableReason)).toEqual(hindrances);
});

it('forgets the dates of somebody who has left', () => {
  const Member = { sam: { ...booked('open'), IsActive: false } };
  expect(
    offeredDates({ ...session, Member }, 'sam', now).at(-1)?.unavailableReason,
  ).toBeUndefined();
});

it.each([
  { who: 'has booked a date', isApproveFirstBook: true, whom: 'mia', needs: false },
  {
    who: 'has booked a date that was cancelled',
    isApproveFirstBook: true,
    whom: 'ben',
    needs: false,
  },
  { who: 'has left', isApproveFirstBook: true, whom: 'leo', needs: true },
  { who: 'has given all dates up', isApproveFirstBook: true, whom: 'ana', needs: true },
  { who: 'is new', isApproveFirstBook: true, whom: 'kim', needs: true },
  { who: 'is new', isApproveFirstBook: false, whom: 'kim', needs: false },
])(
  'asks the club about somebody who $who, if it wants that ($isApproveFirstBook): $needs',
  ({ isApproveFirstBook, whom, needs }) => {
    const Member = {
      mia: booked('taken'),
      ben: booked('cancelled'),
      leo: { ...booked('taken'), IsActive: false },
      ana: { IsActive: true, WeeklySession: { taken: { IsActive: false } } },
    };
    expect(needsApproval({ ...session, Member, isApproveFirstBook }, whom)).toBe(needs);
  },
);

it.each([
  { most: 'All', withOver: false, shown: 'goesOn taken cancelled open' },
  { most: '2', withOver: false, shown: 'goesOn taken' },
  { most: 2, withOver: true, shown: 'over justOver goesOn taken' },
  { most: undefined, withOver: true, shown: 'over justOver' },
])('shows $shown of $most dates, with those over: $withOver', ({ most, withOver, shown }) => {
  const dates = shownDates(offeredDates(session, '', now), { AdvanceVisibleSes: most }, withOver);
  expect(dates.map(({ Key }) => Key).join(' ')).toBe(shown);
});

it.each([
  { when: 'as records', Sessions: { one: date('2027-03-05'), two: date('2027-3-6') } },
  { when: 'as a list', Sessions: [null, date('2027-03-05', { Key: 'one' }), date('2027-3-6')] },
])('reads dates that come $when', ({ Sessions }) => {
  const dates = sessionDates({ Sessions } as object as Session);
  expect(dates.map(({ Key, SessionDate }) => [Key, SessionDate])).toEqual([
    ['one', '05-Mar-2027'],
    [Array.isArray(Sessions) ? '2' : 'two', '06-Mar-2027'],
  ]);
});
