import { isFull, isHeld } from './capacity.ts';

const places = (active: number, former = 0) =>
  Object.fromEntries(
    Array.from({ length: active + former }, (_, n) => [`member${n}`, { IsActive: n < active }]),
  );

it.each([
  { when: 'every place is taken', GroupSize: 10, Member: places(10), full: true },
  { when: 'somebody has left', GroupSize: '10', Member: places(9, 1), full: false },
  { when: 'nobody has enrolled yet', GroupSize: 10, Member: undefined, full: false },
  { when: 'it has no number of places', GroupSize: undefined, Member: undefined, full: true },
])('is full when $when: $full', ({ full, ...session }) => {
  expect(isFull(session)).toBe(full);
});

it.each([
  { when: 'an active place', place: { IsActive: true }, held: true },
  { when: 'a former place', place: { IsActive: false }, held: false },
  { when: 'no place', place: undefined, held: false },
  { when: 'a running subscription', place: { IsActive: true, IsSubScribed: 1 }, held: true },
  { when: 'a cancelled subscription', place: { IsActive: true, IsSubScribed: 2 }, held: false },
  { when: 'one without a state', place: { IsActive: true, IsSubScribed: '' }, held: true },
])('cannot enrol again with $when: $held', ({ place, held }) => {
  expect(isHeld(place)).toBe(held);
});
