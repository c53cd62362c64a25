import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

/** The banners of the home screen and of the club's landing page. */
export function promotions(): DemoRecords {
  const mediumAtTheFoot = { enable: true, size: 0, placement: 1 };
  return {
    [`LocalPlatform/Promotion/${demoKeys.parentClub}`]: {
      dashboard: mediumAtTheFoot,
      home: mediumAtTheFoot,
      promotions: listOf('Banner', [
        {
          Title: 'Bring a friend to tennis in your first month',
          ImageUrl: '/assets/demo-club/bring-a-friend.svg',
          RedirectedUrl: '/assets/demo-club/bring-a-friend.html',
        },
        {
          Title: 'Holiday camps: siblings save a tenth',
          ImageUrl: '/assets/demo-club/holiday-camps.svg',
          RedirectedUrl: '',
        },
      ]),
    },
  };
}
