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

it('lists an activity of several venues once, unless they do not offer it', () => {
  expect(activityChoices(activities).map(({ label }) => label)).toEqual([
    'Squash',
    'Tennis',
    'Squash',
  ]);
});

it.each([
  { activity: 'tennis', at: ['Park Lane', 'Riverside'] },
  { activity: 'squash', at: ['Park Lane', 'Riverside'] },
  { activity: '$key', at: [] },
  { activity: '', at: [] },
])('finds "$activity" at $at', ({ activity, at }) => {
  expect(venueChoices(activity, activities, venues).map(({ label }) => label)).toEqual(at);
});
