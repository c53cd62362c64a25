/*
 * Checks the order of the list of videos, the address the headline plays from, what a tapped video
 * passes on and when the page says that it found nothing. Each test stores its videos before it
 * creates the page, and some change them afterwards to see the live read at work.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { embedAddress } from '../../../club/news/video-address.ts';
import { safeWebUrl } from '../../../phone/safe-web-url.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { VediosPage } from './videomenueslisting.ts';

const MINUTE = 60_000;
/**
 * UpdatedDate may be anything, so that a test can store one that isn't a number. One and a half
 * minutes since creation read as "1 min", with half a minute to spare for a slow run.
 */
const video = (VideoTitle: string, UpdatedDate: unknown, marks: object = {}) => ({
  VideoTitle,
  VideoURL: `https://youtu.be/${VideoTitle}`,
  AssociatedActivity: 'Tennis',
  Createddate: Date.now() - 1.5 * MINUTE,
  UpdatedDate,
  IsActive: true,
  ...marks,
});
const headline = { IsHeadLine: true };
const playerOfMain = embedAddress('https://youtu.be/main');

let club: PayingFamily;
let page: ComponentFixture<VediosPage>;

const element = () => page.nativeElement as HTMLElement;
const titles = () => [...element().querySelectorAll('main b')].map((one) => one.textContent.trim());
const player = () => element().querySelector('iframe')?.getAttribute('src');

async function open(videos: object): Promise<void> {
  club.database.records.write('Videos/pc', videos);
  page = await showPage(VediosPage);
}

beforeEach(async () => {
  club = new PayingFamily();
  TestBed.configureTestingModule({ providers: club.providers });
  await club.signIn();
});

it('plays the latest headline above the others, which are sorted by their latest change', async () => {
  // Both b and c are headlines. c is the one shown, although b has the later change (9 against 2),
  // and b isn't listed at all. The others follow by falling UpdatedDate: new with 5, old with 1,
  // then odd, whose date is text. The draft is missing because of IsActive, while IsEnable hides
  // nothing.
  await open({
    a: video('old', 1),
    b: video('former', 9, headline),
    c: video('main', 2, headline),
    d: video('draft', 8, { IsActive: false }),
    e: video('odd', 'soon'),
    f: video('new', 5, { IsEnable: false }),
  });
  expect(titles()).toEqual(['main', 'new', 'old', 'odd']);
  expect(player()).toBe(safeWebUrl(playerOfMain));
  const [first, second] = element().querySelectorAll('main button');
  // Each run of tags and white space becomes one space, so texts of neighbouring elements don't
  // run together.
  expect(
    [first, second].map((one) => one?.innerHTML.replace(/(<[^>]*>|\s)+/g, ' ').trim()),
  ).toEqual(['main 1 min ago | Tennis', 'new 1 min | Tennis']);
  // A change brings the stored address again. The page must turn it into the player's again.
  club.database.records.write('Videos/pc/c/VideoTitle', 'renamed');
  await waitUntilStable(page);
  expect([titles()[0], player()]).toEqual(['renamed', safeWebUrl(playerOfMain)]);
});

it("opens a video with its stored address, but the headline with its player's", async () => {
  await open({ a: video('one', 1), b: video('main', 2, headline) });
  for (const button of element().querySelectorAll<HTMLElement>('main button')) button.click();
  // Each entry of club.opened holds a page name and its parameters. Taking the values checks both
  // inputs, vidInfo and vidInfoTemp, at once.
  const passedVideos = ([, parameters]: unknown[]) => Object.values(parameters as object);
  const [main, one] = club.opened.map(passedVideos);
  const ofMain = { $key: 'b', VideoURL: playerOfMain };
  expect(main).toMatchObject([ofMain, ofMain]);
  const ofOne = { $key: 'a', VideoURL: 'https://youtu.be/one' };
  expect(one).toMatchObject([ofOne, ofOne]);
});

// A headline alone is enough to fill the page, but without an address it isn't listed, which
// leaves nothing to show.
it.each([
  { when: 'there is none', videos: {}, says: true },
  { when: 'there is only a headline', videos: { a: video('main', 1, headline) }, says: false },
  {
    when: 'the headline has nothing to play',
    videos: { a: video('main', 1, { ...headline, VideoURL: null }) },
    says: true,
  },
])('says that no video is found: $says, when $when', async ({ videos, says }) => {
  await open(videos);
  expect(element().textContent.includes('No Video Found')).toBe(says);
});

it('puts no script into the frame', async () => {
  await open({ a: video('main', 1, { ...headline, VideoURL: 'javascript:alert(1)' }) });
  expect(titles()).toEqual(['main']);
  // The title is still listed because the stored address isn't empty. Undefined means that there
  // is no iframe; one without a src would give null.
  expect(player()).toBeUndefined();
});
