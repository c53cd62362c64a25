import { daysFrom } from './days.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

/** The club's news and videos; the first of each is the headline of the home screen. */
export function news(today: Date): DemoRecords {
  const by = {
    ParentClubKey: demoKeys.parentClub,
    ParentClubName: 'QRN',
    IsActive: true,
    IsEnable: true,
  };
  return {
    [`News&Events/${demoKeys.parentClub}`]: listOf('News', [
      {
        ...by,
        IsHeadLine: true,
        ImageTitle: 'Our under-tens win the county league',
        ImageURL: '/assets/demo-club/county-league.svg',
        ImageCaption: 'The team after the final in Reading',
        ImageDescription:
          'Eight matches, eight wins: our youngest team has won the county league for the first time.\nThank you to all parents who drove, cheered and cut up oranges.',
        CategoryName: 'Juniors',
        Createddate: daysFrom(today, -5).getTime(),
      },
      {
        ...by,
        IsHeadLine: false,
        ImageTitle: 'New floodlights at Riverside',
        ImageURL: '/assets/demo-club/tennis.svg',
        ImageCaption: 'Courts 3 and 4',
        ImageDescription: 'Evening sessions can now run until ten.',
        CategoryName: 'Club',
        Createddate: daysFrom(today, -20).getTime(),
      },
    ]),
    [`Videos/${demoKeys.parentClub}`]: listOf('Video', [
      {
        ...by,
        IsHeadLine: true,
        VideoTitle: 'Warm up in two minutes',
        VideoDescription: 'Four exercises before you step on the court.',
        VideoURL: '/assets/demo-club/warm-up.svg',
        AssociatedActivity: 'Tennis',
        Createddate: daysFrom(today, -12).getTime(),
        UpdatedDate: daysFrom(today, -12).getTime(),
      },
    ]),
  };
}
