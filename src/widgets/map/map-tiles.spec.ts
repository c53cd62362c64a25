/*
 * Checks which tiles cover a map of 100 by 100 pixels, and where they go.
 */
import { tilesAround } from './map-tiles.ts';

// For London, row 1361 starts at -212 and covers the top 44 pixels; row 1362 covers the rest. The
// pole's row is infinite, so the count is NaN and the array empty.
it.each([
  {
    place: 'London, near the top edge of a tile',
    position: { latitude: '51.5074', longitude: -0.1278 },
    tiles: [
      { x: 2046, y: 1361, left: -90, top: -212 },
      { x: 2046, y: 1362, left: -90, top: 44 },
    ],
  },
  {
    place: 'Sydney',
    position: { latitude: -33.8568, longitude: 151.2153 },
    tiles: [
      { x: 3768, y: 2457, left: -76, top: -158 },
      { x: 3768, y: 2458, left: -76, top: 98 },
    ],
  },
  { place: 'the pole', position: { latitude: 90, longitude: 0 }, tiles: [] },
  { place: 'a text', position: { latitude: 'north', longitude: '' }, tiles: [] },
])('fills a small map of $place', ({ position, tiles }) => {
  expect(tilesAround(position, 100, 100)).toEqual(tiles);
});
