/*
 * Checks that the page puts the opened video first, plays just the slide on the screen and gives
 * each app its own form of the story. Before each test a member signs in and four videos, one of
 * them inactive, are stored for the club, so a test only has to choose which video to pass in.
 * Sharing goes to a fake that files each story under its app's name.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import type { ListedVideo } from '../../../club/news/club-video.ts';
import { embedAddress } from '../../../club/news/video-address.ts';
import { safeWebUrl } from '../../../phone/safe-web-url.ts';
import { type SharedStory, SocialShare } from '../../../phone/social-share.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, swipeTo, texts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { ShowvideofromlistPage } from './showvideofromlist.ts';

/**
 * The stored address ends in ?t=12 and the expected player's address is the same without it. The
 * tests can therefore tell which of the two was shared.
 */
const about = (name: string, changes: object = {}) => ({
  VideoTitle: `About ${name}`,
  VideoDescription: 'All of it',
  VideoURL: `https://youtu.be/${name}?t=12`,
  AssociatedActivity: `Of ${name}`,
  ParentClubKey: 'pc',
  ParentClubName: 'QRN',
  IsActive: true,
  ...changes,
});
const player = (name: string) => safeWebUrl(embedAddress(`https://youtu.be/${name}`))!;

let club: PayingFamily;
let page: ComponentFixture<ShowvideofromlistPage>;
let shared: Record<string, SharedStory>;

const element = () => page.nativeElement as HTMLElement;
const players = () =>
  [...element().querySelectorAll('iframe')].map((frame) => frame.getAttribute('src'));

async function open(name: string, changes: object = {}): Promise<void> {
  // The page finds the opened video among the stored ones by $key. Both inputs get the same
  // object, as they do when the list of videos opens this page.
  const video: ListedVideo = { ...about(name, changes), $key: name };
  page = await showPage(ShowvideofromlistPage, { vidInfo: video, vidInfoTemp: video });
}

/** Shares the video on the screen with each app, and returns what they got. */
function share() {
  // A new record for each call keeps stories from an earlier call out. The fake files a story
  // before it returns its promise, so the clicks need no waiting.
  shared = {};
  for (const app of element().querySelectorAll<HTMLElement>('dialog .action')) app.click();
  return shared;
}

beforeEach(async () => {
  club = new PayingFamily();
  const sharing = { share: async (app: string, story: SharedStory) => void (shared[app] = story) };
  TestBed.configureTestingModule({
    providers: [...club.providers, { provide: SocialShare, useValue: sharing }],
  });
  await club.signIn();
  club.database.records.write('Videos/pc', {
    cup: about('cup', { IsHeadLine: true }),
    draft: about('draft', { IsActive: false }),
    serve: about('serve'),
    volley: about('volley'),
  });
});

it('shows the opened video before the others, and plays the one on the screen', async () => {
  await open('serve');
  // The opened video isn't repeated among the others, and the inactive draft is left out. The last
  // heading belongs to the share dialog.
  expect(texts('h2')).toEqual(['About serve', 'About cup', 'About volley', 'Share']);
  expect([texts('h1'), players()]).toEqual([['Of serve'], [player('serve')]]);
  // Slides count from 0: serve is 0, cup is 1 and volley is 2.
  await swipeTo(2);
  expect([texts('h1'), players()]).toEqual([['Of volley'], [player('volley')]]);
  club.database.records.write('Videos/pc/cup', null);
  await waitUntilStable(page);
  expect(texts('h2')).toEqual(['About serve', 'About volley', 'Share']);
});

const leadIn = 'Check out the latest video from';
const picture = safeWebUrl(clubSettings.videos.pictureURL);

// The headline arrives with its player's address as VideoURL, so just the stored record still has
// the address with ?t=12. A later slide has no opened video behind it and shares its player's
// address.
it.each([
  { from: 'a card', slide: 0, name: 'serve', address: 'https://youtu.be/serve?t=12' },
  {
    from: 'the headline',
    slide: 0,
    name: 'cup',
    changes: { VideoURL: player('cup') },
    address: player('cup'),
  },
  {
    from: 'a later slide',
    slide: 1,
    name: 'serve',
    shows: 'cup',
    address: player('cup'),
  },
])('shares the video from $from', async ({ slide, name, changes, shows = name, address: link }) => {
  await open(name, changes);
  if (slide) await swipeTo(slide);
  const subject = `About ${shows}`;
  const short = { subject, message: `#QRN\n\n${subject}`, picture };
  // WhatsApp gets the stored address in each case, the others the address of the case. Instagram
  // gets no link at all.
  expect(share()).toEqual({
    WhatsApp: {
      subject,
      message: `${leadIn} QRN\n\n${subject}\n\n\nAll of it`,
      link: `https://youtu.be/${shows}?t=12`,
    },
    Facebook: { ...short, link },
    Twitter: { ...short, link },
    Instagram: short,
    Email: { subject, message: `${leadIn}  QRN\n\nAll of it\n${link}` },
  });
});

it('shares no link to a video that has been removed', async () => {
  // No record has the key "gone". Once the records have loaded, the link is missing although the
  // opened video itself has an address.
  await open('gone');
  expect(share()['WhatsApp']?.link).toBeUndefined();
});

it('opens without a video', async () => {
  page = await showPage(ShowvideofromlistPage);
  expect(element().textContent).toContain('No Video Found');
});
