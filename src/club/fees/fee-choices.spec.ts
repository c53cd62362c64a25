/*
 * Checks which choices the fee pages offer: activities gathered over several venues, and the
 * venues that have a chosen activity.
 */
import { activityChoices, venueChoices } from './fee-choices.ts';

const offered = (ActivityName: string, IsEnable = true) => ({ ActivityName, IsEnable });
const activities = [
  { $key: 'park', squash: offered('Squash', false), tennis: offered('Tennis') },
  { $key: 'river', squash: offered('Squash', false), tennis: offered('Tennis') },
  { $key: 'sold', tennis: offered('Tennis') },
];
const venues = [
  { $key: 'river', ClubName: 'Riverside' },
  { $key: 'park', ClubName: 'Park Lane' },
];

it('lists an activity once for all venues, but a disabled one for each venue', () => {
  expect(activityChoices(activities).map(({ label }) => label)).toEqual([
    'Squash',
    'Tennis',
    'Squash',
  ]);
});

// The names follow the order of `activities`, so Park Lane comes before Riverside although
// `venues` lists it last. "sold" has tennis but no entry in `venues`, so it drops out.
it.each([
  { activity: 'tennis', names: ['Park Lane', 'Riverside'] },
  { activity: 'squash', names: ['Park Lane', 'Riverside'] },
  { activity: '$key', names: [] },
  { activity: '', names: [] },
])('lists the venues $names for the activity "$activity"', ({ activity, names }) => {
  expect(venueChoices(activity, activities, venues).map(({ label }) => label)).toEqual(names);
});
