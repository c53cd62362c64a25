/*
 * Checks which picture `courtPicture` picks from a court's activity name, activity key and
 * surface.
 */
import { courtPicture } from './court-picture.ts';

it.each([
  { ActivityName: 'Badminton', Surface: 'Clay', shows: 'badminton' },
  { ActivityName: 'Tennis', Surface: 'Clay', shows: 'clay' },
  { ActivityName: 'Tennis', Surface: 'Carpet', shows: 'tennis' },
  { ActivityName: 'Squash', ActivityKey: '-DemoActivity8Squash', shows: 'squash' },
  { ActivityName: 'Padel', Surface: 'Grass', shows: 'court' },
])('$ActivityName on $Surface shows $shows', ({ ActivityKey = 'other', shows, ...court }) => {
  // Rows without an `ActivityKey` get 'other', so Padel falls through to the general court
  // picture.
  expect(courtPicture({ ActivityKey, ...court })).toBe(`/assets/demo-club/courts.svg#${shows}`);
});
