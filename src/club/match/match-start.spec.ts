import { hasBegun, latestStart } from './match-start.ts';

it.each([
  { start: '2027-03-05 18:30', begun: true },
  { start: '2027-03-05 18:31', begun: false },
  { start: 'soon', begun: true },
  { start: null, begun: true },
])('at 18:30:30, a match with start "$start" has begun: $begun', ({ start, begun }) => {
  expect(hasBegun(start, new Date(2027, 2, 5, 18, 30, 30).getTime())).toBe(begun);
});

it('lets matches start up to ten years ahead, also from a leap day', () => {
  expect(latestStart('2027-12-31')).toBe('2037-12-31');
  expect(latestStart('2028-02-29')).toBe('2038-02-28');
});
