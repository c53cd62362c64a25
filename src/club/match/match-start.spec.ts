import { hasBegun, latestStart } from './match-start.ts';

it.each([
  { start: '2027-03-05 18:30', begun: true },
  { start: '2027-03-05 18:31', begun: false },
  { start: 'soon', begun: true },
  { start: null, begun: true },
])('takes a match of $start as begun at 18:30 and a half: $begun', ({ start, begun }) => {
  expect(hasBegun(start, new Date(2027, 2, 5, 18, 30, 30).getTime())).toBe(begun);
});

it('can be arranged for ten years, also from a leap day', () => {
  expect(latestStart('2027-12-31')).toBe('2037-12-31');
  expect(latestStart('2028-02-29')).toBe('2038-02-28');
});
