/*
 * Checks how raw camp records become the list that members see, and how that list is searched. The
 * tests change a single summer camp, and `list` supplies the venue, the default picture and a day
 * before the camp starts. The search runs on the result of `listedCamps`, so it sees the converted
 * texts and not the raw fields.
 */
import type { WithKey } from '../../services/cloud/database.ts';
import type { HolidayCamp } from './camp-record.ts';
import { listedCamps, searchCamps } from './listed-camp.ts';

/**
 * The first session is inactive on purpose: it still counts towards `NoOfSessions` and still
 * provides the start time.
 */
const summer = {
  $key: 'summer',
  CampName: 'Summer Fun',
  CampType: '502',
  StartDate: '2024-08-05',
  EndDate: '2024-08-09',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  VenueName: 'Sports Hall',
  DurationPerDay: '03:30',
  Activity: {
    a: { ActivityKey: 'a', ActivityName: 'Football' },
    b: { ActivityKey: 'b', ActivityName: 'Tennis' },
  },
  Session: { one: { StartTime: '09:30', IsActive: false }, two: { StartTime: '13:00' } },
} as unknown as WithKey<HolidayCamp>;
const venues = [{ $key: 'riverside', ClubName: 'Riverside' }];
const list = (camps: readonly object[], today = '2024-08-01') =>
  listedCamps(camps as WithKey<HolidayCamp>[], venues, today, 'default.png');

it('adds what the list and the camp pages need', () => {
  expect(list([summer])).toEqual([
    {
      ...summer,
      ClubName: 'Riverside',
      NoOfSessions: 2,
      Activities: 'Football,Tennis',
      CampDateMonth: '5-Aug-2024 To 9-Aug-2024',
      StartTime: '09:30',
      DurationPerDay: '3:30',
      ImageUrl: 'default.png',
    },
  ]);
});

// The number 8 has no minutes and becomes "8:00". With an unknown type, the dates and the start
// time are left out, but the duration stays.
it.each([
  { changes: { CampType: 501, DurationPerDay: 8 }, shown: ['5-Aug-2024', '09:30', '8:00'] },
  { changes: { CampType: 'other' }, shown: [undefined, undefined, '3:30'] },
  {
    changes: { Session: undefined, DurationPerDay: undefined },
    shown: ['5-Aug-2024 To 9-Aug-2024', undefined, undefined],
  },
])('shows $shown for a camp with $changes', ({ changes, shown }) => {
  const [camp] = list([{ ...summer, ...changes }]);
  expect([camp?.CampDateMonth, camp?.StartTime, camp?.DurationPerDay]).toEqual(shown);
});

// A row without `today` passes undefined, so the default day of `list` applies. On 2024-08-09 the
// camp ended 0 days ago and stays; a day later it is 1 and the camp goes.
it.each([
  { when: 'it ends today', today: '2024-08-09', changes: {}, count: 1 },
  { when: 'it ended yesterday', today: '2024-08-10', changes: {}, count: 0 },
  { when: 'the club hides it', changes: { IsEnable: false }, count: 0 },
  { when: 'its venue is unknown', changes: { ClubKey: 'elsewhere' }, count: 0 },
])('lists $count camps when $when', ({ today, changes, count }) => {
  expect(list([{ ...summer, ...changes }], today)).toHaveLength(count);
});

it('sorts camps by their start date, and keeps the order of camps on the same day', () => {
  const later = { ...summer, $key: 'a', StartDate: '2024-08-06' };
  const same = { ...summer, $key: 'z' };
  // The key "a" comes last because the date decides. For equal dates the comparison returns 0, and
  // the stable sort keeps the given order.
  expect(list([later, summer, same]).map(({ $key }) => $key)).toEqual(['summer', 'z', 'a']);
});

// Spaces are trimmed only to recognise an empty search. So " fun" matches inside "Summer Fun", but
// " summer" doesn't match at its start. The duration is searched as "3:30", which contains "3:3"
// but not "03:30". The club's name isn't searched.
it.each([
  { text: '', found: true },
  { text: '  ', found: true },
  { text: 'AUG', found: true },
  { text: 'tennis', found: true },
  { text: 'sports h', found: true },
  { text: ' fun', found: true },
  { text: ' summer', found: false },
  { text: '3:3', found: true },
  { text: '03:30', found: false },
  { text: 'riverside', found: false },
])('finds a camp by "$text": $found', ({ text, found }) => {
  expect(searchCamps(text, list([summer]))).toHaveLength(found ? 1 : 0);
});
