/*
 * Builds the records for two promotion paths: the parent club's banners with their display
 * settings, and the offers of one venue. Each list goes through listOf, so its rows get numbered
 * keys in the order written here. The offers' end dates are counted from today, so one offer is
 * still open and the other ended yesterday, whenever the data is built.
 */
import { daysFrom, isoDate } from './days.ts';
import { demoKeys } from './keys.ts';
import { type DemoRecords, listOf } from './records.ts';

/** Banners for the home screen and the club's landing page, and offers for one venue. */
export function promotions(today: Date): DemoRecords {
  // Both screens share this one object, so a change here affects the two of them.
  const mediumAtBottom = { enable: true, size: 0, placement: 1 };
  return {
    [`LocalPlatform/Promotion/${demoKeys.parentClub}`]: {
      dashboard: mediumAtBottom,
      home: mediumAtBottom,
      promotions: listOf('Banner', [
        {
          Title: 'Bring a friend to tennis in your first month',
          ImageUrl: '/assets/demo-club/bring-a-friend.svg',
          RedirectedUrl: '/assets/demo-club/bring-a-friend.html',
        },
        {
          Title: 'Holiday camps: 10% off for siblings',
          ImageUrl: '/assets/demo-club/holiday-camps.svg',
          RedirectedUrl: '',
        },
      ]),
    },
    [`Promotion/Type2/${demoKeys.parentClub}/${demoKeys.riverside}`]: listOf('Offer', [
      {
        EndDate: isoDate(daysFrom(today, 25)),
        Images: listOf('OfferImage', [
          { ImagePath: '/assets/demo-club/morning-courts.svg', ImageRedirectURL: '' },
          {
            ImagePath: '/assets/demo-club/racket-test.svg',
            ImageRedirectURL: '/assets/demo-club/bring-a-friend.html',
          },
        ]),
      },
      {
        EndDate: isoDate(daysFrom(today, -1)),
        Images: listOf('OfferImage', [{ ImagePath: '/assets/demo-club/holiday-camps.svg' }]),
      },
    ]),
  };
}
