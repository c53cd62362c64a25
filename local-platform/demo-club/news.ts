/*
 * Builds two lists of demo content for the parent club, one of news articles and one of videos,
 * each under its own database path. Every entry starts from the same shared fields and then adds
 * its texts, picture or video address and dates. The dates are counted back from the given day, so
 * the content keeps its age whenever the data is built. Between them, the entries cover the
 * variations that a screen has to cope with, such as long titles, line breaks, absent captions and
 * an unpublished video.
 */
import { daysFrom } from './days.ts';
import { videosPath } from '../../src/club/news/club-video.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

/** The club's news and videos. The home screen shows the first of each as a headline. */
export function news(today: Date): DemoRecords {
  // Spread first into each entry, so that an entry's own fields win. The last video relies on
  // this: its IsActive: false comes after the spread and replaces the true given here. Moving the
  // spread to the end of that entry would publish it.
  const by = {
    ParentClubKey: demoKeys.parentClub,
    ParentClubName: 'QRN',
    IsActive: true,
    IsEnable: true,
  };
  // In both lists the first entry is the only one with IsHeadLine set, so keep it first when
  // adding others. The articles aren't sorted by date: they are 5, 20, 9 and 2 days old, in that
  // order. One has OtherImages and one has no ImageCaption, so readers must treat both as
  // optional. The video addresses differ in kind too: short links, one with a start time in its
  // query, a page on another site and a path within the app's own assets. UpdatedDate equals
  // Createddate except for the county league video, which was changed a day after it was added.
  return {
    [`News&Events/${demoKeys.parentClub}`]: listOf('News', [
      {
        ...by,
        IsHeadLine: true,
        ImageTitle: 'Our under-tens win the county league',
        ImageURL: '/assets/demo-club/county-league.svg',
        ImageCaption: 'The team after the final in Reading',
        ImageDescription:
          'Eight matches, eight wins: our youngest team has won the county league for the first time.\nThank you to all the parents who drove, cheered and cut up oranges.',
        CategoryName: 'Juniors',
        Createddate: daysFrom(today, -5).getTime(),
      },
      {
        ...by,
        IsHeadLine: false,
        ImageTitle: 'New floodlights at Riverside',
        ImageURL: '/assets/demo-club/floodlit-court.svg',
        ImageCaption: 'Courts 3 and 4 on the first evening',
        ImageDescription:
          'Evening sessions can now run until ten. The new lights use a third of the power of the old ones, and our neighbours say they can see the stars again.',
        CategoryName: 'Club',
        Createddate: daysFrom(today, -20).getTime(),
      },
      {
        ...by,
        IsHeadLine: false,
        ImageTitle: 'Forty trees for Park Lane, planted by thirty-one members between showers',
        ImageURL: '/assets/demo-club/tree-planting.svg',
        ImageCaption: 'The youngest gardener was four',
        ImageDescription:
          'On Saturday we planted apple, cherry and lime trees along the football pitch.\n\nIn about fifteen years, they’ll shade the parents on the touchline. Until then, bring a hat.',
        OtherImages: listOf('NewsPicture', [
          {
            ImageURL: '/assets/demo-club/clubhouse-cafe.svg',
            ImageCaption: 'Afterwards in the clubhouse',
            ImageDescription: 'The café kept soup warm for everyone who helped.',
          },
        ]),
        CategoryName: 'Volunteers',
        Createddate: daysFrom(today, -9).getTime(),
      },
      {
        ...by,
        IsHeadLine: false,
        ImageTitle: 'The café opens at eight on Saturdays',
        ImageURL: '/assets/demo-club/clubhouse-cafe.svg',
        ImageDescription: 'In time for the first matches, with porridge for the players.',
        CategoryName: 'Clubhouse',
        Createddate: daysFrom(today, -2).getTime(),
      },
    ]),
    [videosPath(demoKeys.parentClub)]: listOf('Video', [
      {
        ...by,
        IsHeadLine: true,
        VideoTitle: 'Warm up in two minutes',
        VideoDescription: 'Four exercises to do before you go on court.',
        VideoURL: 'https://youtu.be/warm-up',
        AssociatedActivity: 'Tennis',
        Createddate: daysFrom(today, -12).getTime(),
        UpdatedDate: daysFrom(today, -12).getTime(),
      },
      {
        ...by,
        IsHeadLine: false,
        VideoTitle: 'How to choose a racket',
        VideoDescription:
          'Ben tests six rackets with players of all ages.\n\nYou can borrow any of them from the desk for a week.',
        VideoURL: 'https://youtu.be/tennis?t=12',
        AssociatedActivity: 'Tennis',
        Createddate: daysFrom(today, -30).getTime(),
        UpdatedDate: daysFrom(today, -30).getTime(),
      },
      {
        ...by,
        IsHeadLine: false,
        VideoTitle: 'County league: the last point',
        VideoDescription: 'Eight matches, eight wins.',
        VideoURL: 'https://www.facebook.com/qrn/videos/county-league/',
        AssociatedActivity: 'Juniors',
        Createddate: daysFrom(today, -5).getTime(),
        UpdatedDate: daysFrom(today, -4).getTime(),
      },
      {
        ...by,
        IsHeadLine: false,
        VideoTitle: 'Forty trees in one minute',
        VideoDescription: 'Filmed from the clubhouse roof.',
        VideoURL: '/assets/demo-club/tree-planting.svg',
        AssociatedActivity: 'Volunteers',
        Createddate: daysFrom(today, -9).getTime(),
        UpdatedDate: daysFrom(today, -9).getTime(),
      },
      {
        ...by,
        IsHeadLine: false,
        VideoTitle: 'Open day, first cut',
        VideoDescription: 'Not published yet.',
        VideoURL: 'https://youtu.be/open-day',
        AssociatedActivity: 'Club',
        Createddate: daysFrom(today, -1).getTime(),
        UpdatedDate: daysFrom(today, -1).getTime(),
        IsActive: false,
      },
    ]),
  };
}
