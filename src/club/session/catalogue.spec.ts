/*
 * Checks how raw club records become the session list that members see: which sessions are
 * offered, how the activities of several venues are merged, and how sessions are filtered, sorted,
 * given names and searched. One hand-made catalogue feeds the listing and search tests. The date
 * is a constant passed as an argument, so the results don't depend on the clock. The searches run
 * on the output of listedSessions, because it adds names that they look for, such as the venue's.
 */
import type { ActivityCoach } from '../venue/activity-record.ts';
import {
  activityOffers,
  type Catalogue,
  isOffered,
  listedSessions,
  searchSessions,
} from './catalogue.ts';
import type { Session } from './session-record.ts';

const today = '2027-03-05';

// Each row overrides one field of a session that is otherwise offered. An explicit undefined also
// replaces the end date in the spread; isOffered then compares '' with today, which is smaller, so
// the session is hidden. A missing IsEnable or GroupStatus counts as on or public, so the base
// session can omit them.
it.each<{ when: string; session: Partial<Session>; offered: boolean }>([
  { when: 'it ends today', session: { EndDate: today }, offered: true },
  { when: 'it ended yesterday', session: { EndDate: '2027-03-04' }, offered: false },
  { when: 'it has no end date', session: { EndDate: undefined }, offered: false },
  { when: 'it is not active', session: { IsActive: false }, offered: false },
  { when: 'it is switched off', session: { IsEnable: false }, offered: false },
  { when: 'it is switched on', session: { IsEnable: true }, offered: true },
  { when: 'its group is public', session: { GroupStatus: 'public' }, offered: true },
  { when: 'its group is public by number', session: { GroupStatus: 1 }, offered: true },
  { when: 'its group is private', session: { GroupStatus: '0' }, offered: false },
])('isOffered is $offered when $when', ({ session, offered }) => {
  expect(isOffered({ IsActive: true, EndDate: '2027-06-30', ...session }, today)).toBe(offered);
});

const ben: ActivityCoach = { CoachKey: 'ben', FirstName: 'Ben', LastName: 'Okoro', IsActive: true };
const ana: ActivityCoach = { CoachKey: 'ana', FirstName: 'Ana', LastName: 'Ruiz', IsActive: true };

// Offers are merged by $key. The Map keeps tennis at its first position, ahead of football, and
// the second tennis record adds only ana, since ben's CoachKey is already known.
it('lists an activity of several venues once, with the coaches of all of them', () => {
  const offers = activityOffers([
    { $key: 'tennis', ActivityName: 'Tennis', Coach: { ben } },
    { $key: 'football', ActivityName: 'Football' },
    { $key: 'tennis', ActivityName: 'Tennis', Coach: { ana, ben } },
  ]);
  expect(offers).toMatchObject([
    { key: 'tennis', coaches: [ben, ana] },
    { key: 'football', coaches: [] },
  ]);
});

/**
 * The someday session has no weekday and elsewhere belongs to a venue that isn't in venues, so
 * neither may appear in a result. Ana has a session but no record in coaches, which covers the
 * case of a missing coach name.
 */
const catalogue: Catalogue = {
  venues: [
    { $key: 'riverside', ClubName: 'Riverside' },
    { $key: 'parklane', ClubName: 'Park Lane' },
  ],
  coaches: [{ $key: 'ben', FirstName: 'Ben' }],
  sessions: [
    {
      $key: 'ben',
      Group: {
        doubles: session({ SessionName: 'Doubles', Days: 'Wed,Fri' }),
        juniors: session({
          SessionName: 'Juniors',
          Days: 'Mon',
          ActivityCategoryKey: 'young',
          ActivitySubCategoryKey: 'red',
          Activity: {
            tennis: {
              ActivityCategory: {
                young: {
                  ActivityCategoryName: 'Under 10',
                  IsExistActivitySubCategory: true,
                  ActivitySubCategory: { red: { ActivitySubCategoryName: 'Red' } },
                },
              },
            },
          },
          TermKey: 'spring',
          Term: { spring: { TermName: 'Spring' } },
        }),
        someday: session({ SessionName: 'Some day', Days: 'Any' }),
        football: session({ SessionName: 'Football', ActivityKey: 'football' }),
        elsewhere: session({ SessionName: 'Elsewhere', ClubKey: 'closed venue' }),
      },
    },
    {
      $key: 'ana',
      Group: {
        clinic: session({
          SessionName: 'Clinic',
          CoachKey: 'ana',
          ClubKey: 'parklane',
          Days: 'Wed',
        }),
      },
    },
  ],
};
const everything = { clubKey: '', activityKey: 'tennis', coachKey: '', coaches: [ben, ana] };

// Juniors is entered after Doubles but comes first because of its Monday. Doubles and Clinic tie
// on Wednesday and keep their catalogue order.
it.each([
  {
    when: 'all venues and coaches are chosen',
    choice: {},
    names: ['Juniors', 'Doubles', 'Clinic'],
  },
  { when: 'a venue is chosen', choice: { clubKey: 'parklane' }, names: ['Clinic'] },
  { when: 'a coach is chosen', choice: { coachKey: 'ben' }, names: ['Juniors', 'Doubles'] },
  { when: 'a coach has left', choice: { coaches: [ana] }, names: ['Clinic'] },
  { when: 'another activity is chosen', choice: { activityKey: 'football' }, names: ['Football'] },
])('lists $names from Monday to Sunday when $when', ({ choice, names }) => {
  const listed = listedSessions(catalogue, { ...everything, ...choice }, today);
  expect(listed.map(({ SessionName }) => SessionName)).toEqual(names);
});

it('adds the names that the session record has only keys for', () => {
  // Ben's record has no picture, so the default one is expected for Juniors.
  const [juniors, , clinic] = listedSessions(catalogue, everything, today);
  expect(juniors).toMatchObject({
    Key: 'juniors',
    ClubName: 'Riverside',
    CoachFirstName: 'Ben',
    CoachProfileUrl: 'assets/images/coach.svg',
    TermName: 'Spring',
    sessionActivityCategoryName: 'Under 10',
    SessionActivitySubcategoryName: 'Red',
    MemberSessionListingText: 'Book',
  });
  expect(clinic).toMatchObject({ CoachProfileUrl: '' });
  // Without a coach record, coachNames returns just an empty picture URL, so this key is absent
  // rather than undefined.
  expect(clinic).not.toHaveProperty('CoachFirstName');
});

// 'wednes' matches because the search uses the text from daysText, not the stored 'Wed'.
// 'undefined' must find nothing: Clinic has no coach name, and missing fields become '' before
// they are compared.
it.each([
  { text: '  ', names: ['Juniors', 'Doubles', 'Clinic'] },
  { text: 'JUN', names: ['Juniors'] },
  { text: 'wednes', names: ['Doubles', 'Clinic'] },
  { text: 'fri', names: ['Doubles'] },
  { text: 'ben', names: ['Juniors', 'Doubles'] },
  { text: 'park', names: ['Clinic'] },
  { text: 'under 10', names: ['Juniors'] },
  { text: 'red', names: ['Juniors'] },
  { text: '17:05', names: ['Juniors', 'Doubles', 'Clinic'] },
  { text: 'undefined', names: [] },
])('finds $names when searching for "$text"', ({ text, names }) => {
  const found = searchSessions(listedSessions(catalogue, everything, today), text);
  expect(found.map(({ SessionName }) => SessionName)).toEqual(names);
});

/**
 * The catalogue constant calls this while the module loads, which works because function
 * declarations are hoisted. The defaults have to stay inside: a constant down here wouldn't be
 * initialised yet.
 */
function session(fields: Partial<Session>): Session {
  const usual: Partial<Session> = {
    ClubKey: 'riverside',
    CoachKey: 'ben',
    ActivityKey: 'tennis',
    ActivityCategoryKey: 'other',
    Days: 'Sat',
    StartTime: '17:05',
    Duration: '60',
    IsActive: true,
    EndDate: '2027-06-30',
  };
  return { ...usual, ...fields } as Session;
}
