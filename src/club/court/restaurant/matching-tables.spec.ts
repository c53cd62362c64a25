/*
 * Checks which restaurant tables suit an area and a number of seats, and which areas are offered.
 */
import { areasOf, matchingTables } from './matching-tables.ts';

/**
 * Tables d and e have no usable capacity. It becomes NaN, which fails every comparison, so neither
 * is ever found.
 */
const tables = [
  { name: 'a', Capcity: 1, Floor: 'Bar' },
  { name: 'b', Capcity: '2', Floor: 'Barbecue' },
  { name: 'c', Capcity: 6 },
  { name: 'd', Floor: 'Bar' },
  { name: 'e', Capcity: 'many', Floor: 'Bar' },
  { name: 'f', Capcity: 10, Floor: 'bar' },
];

it.each([
  { area: 'All', seats: 2, found: 'bcf' },
  { area: 'All', seats: 1, found: 'abcf' },
  { area: 'Bar', seats: 1, found: 'abf' },
  { area: 'Barbecue', seats: 1, found: 'b' },
  { area: 'Bar', seats: 3, found: 'f' },
])('finds tables $found with at least $seats seats in area $area', ({ area, seats, found }) => {
  expect(matchingTables(tables, area, seats).map(({ name }) => name)).toEqual([...found]);
});

// "Bar" and "bar" stay separate areas here, although the filter ignores case.
it('lists each area once', () => {
  expect(areasOf(tables)).toEqual(['All', 'Bar', 'Barbecue', 'bar']);
});
