/*
 * Checks how a stored setup becomes a banner, and which offers still show their pictures. Both
 * tested functions are pure, so the cases pass plain objects and a fixed date.
 */
import { bannerOf, currentImages } from './promotions.ts';

// Numbers and text must give the same banner, because the setup is compared as text. A missing
// size turns into "undefined", which matches neither "0" nor "1" and so ends as large.
it.each([
  { when: 'nothing is stored', setup: undefined, banner: undefined },
  { when: 'it is off', setup: { enable: false, size: 0, placement: 0 }, banner: undefined },
  {
    when: 'size and placement are 0',
    setup: { enable: true, size: 0, placement: 0 },
    banner: { size: 'medium', height: 28, position: 'top' },
  },
  {
    when: 'the numbers are stored as text',
    setup: { enable: true, size: '1', placement: '0' },
    banner: { size: 'small', height: 7, position: 'top' },
  },
  {
    when: 'the size is 2 and the placement 1',
    setup: { enable: true, size: 2, placement: 1 },
    banner: { size: 'large', height: 35, position: 'foot' },
  },
  {
    when: 'it has no size and no placement',
    setup: { enable: true },
    banner: { size: 'large', height: 35, position: 'foot' },
  },
])('the banner is $banner when $when', ({ setup, banner }) => {
  // No promotions are stored here, so the items are empty. An undefined banner stays undefined.
  const shown = banner && { ...banner, items: [] };
  expect(bannerOf({ dashboard: setup }, 'dashboard')).toEqual(shown);
  expect(bannerOf({ home: setup }, 'home')).toEqual(shown);
});

it('shows the pictures of an offer until its last day', () => {
  const pictures = (...paths: string[]) =>
    Object.fromEntries(paths.map((ImagePath) => [ImagePath, { ImagePath }]));
  // The first offer ended the day before and drops out. The one without pictures adds nothing, and
  // the null in the list is skipped.
  const shown = currentImages(
    [
      { EndDate: '2021-03-04', Images: pictures('over') },
      { EndDate: '2021-03-05', Images: pictures('one', 'two') },
      { EndDate: '2021-03-06' },
      // Firebase returns keys that count from 1 as a list with a gap.
      { EndDate: '2021-12-31', Images: [null, { ImagePath: 'three' }] as never },
    ],
    '2021-03-05',
  );
  expect(shown.map(({ ImagePath }) => ImagePath)).toEqual(['one', 'two', 'three']);
});
