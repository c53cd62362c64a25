/*
 * Checks the full view of a news item: the order of the slides, the heading, the further pictures
 * and what each app receives when an item is shared. The links, the share sheet and the clipboard
 * are replaced by fakes that record into variables shared by the tests. These are reset before
 * each test, and a test sets canShare afterwards to choose how the phone behaves.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { ListedNews } from '../../../club/news/news-item.ts';
import { PhoneClipboard } from '../../../phone/clipboard.ts';
import { ExternalLinks } from '../../../phone/external-links.ts';
import { PhoneShare } from '../../../phone/share.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, swipeTo, texts, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { ShoweventsandnewsPage } from './showeventsandnews.ts';

/**
 * Each text contains the name, so a mix-up between two items shows in the expected values.
 */
const about = (name: string, changes: object = {}) => ({
  ImageTitle: `About ${name}`,
  ImageDescription: 'All of it',
  ImageURL: `https://qrn.example/${name}.jpg`,
  CategoryName: `Of ${name}`,
  ParentClubKey: 'pc',
  ParentClubName: 'QRN',
  IsActive: true,
  ...changes,
});

let club: PayingFamily;
let page: ComponentFixture<ShoweventsandnewsPage>;
let opened: URL[];
let copied: string[];
/** Whether the phone can share with other apps, which few desktop browsers can. */
let canShare: boolean;

const element = () => page.nativeElement as HTMLElement;

async function open(changes: object = {}): Promise<void> {
  // The key matches the stored tree in the first test, as it would for an item tapped in the list.
  const item: ListedNews = { ...about('tree', changes), $key: 'tree' };
  page = await showPage(ShoweventsandnewsPage, { imgInfo: item });
}

beforeEach(async () => {
  club = new PayingFamily();
  [opened, copied, canShare] = [[], [], false];
  // An array's push returns its new length, so the comparison makes the fake report success as
  // true.
  const apps = { open: (address: string) => opened.push(new URL(address)) > 0 };
  TestBed.configureTestingModule({
    providers: [
      ...club.providers,
      { provide: ExternalLinks, useValue: apps },
      { provide: PhoneShare, useValue: { share: async () => canShare } },
      {
        provide: PhoneClipboard,
        useValue: { copy: async (text: string) => copied.push(text) > 0 },
      },
    ],
  });
  await club.signIn();
});

it('shows the opened item before the others, and shares the one on the screen', async () => {
  // The café is disabled but still expected among the slides, whereas the news list leaves
  // disabled items out.
  const others = {
    cafe: about('cafe', { IsEnable: false }),
    cup: about('cup'),
    tree: about('tree'),
  };
  club.database.records.write('News&Events/pc', others);
  await open();
  expect(texts('h2').slice(0, 3)).toEqual(['About tree', 'About cafe', 'About cup']);
  expect(texts('h1')).toEqual(['Of tree']);
  // Slide 2 is the cup, after the tree at 0 and the café at 1. The page heading must follow the
  // swipe, and so must the item to share.
  await swipeTo(2);
  expect(texts('h1')).toEqual(['Of cup']);

  element().querySelector<HTMLElement>('[aria-label=Share]')!.click();
  const apps = [...element().querySelectorAll<HTMLElement>('dialog .action')];
  expect(apps.map(({ textContent }) => textContent.trim())).toEqual([
    'WhatsApp',
    'Facebook',
    'Twitter',
    'Instagram',
    'Email',
  ]);
  // Index 3 is Instagram. It opens no link and has its own test below.
  for (const index of [0, 1, 2, 4]) apps[index]!.click();
  const picture = 'https://qrn.example/cup.jpg';
  const leadIn = 'Check out the latest news from QRN\n\n';
  // Reading searchParams decodes the addresses, so the texts can be compared in plain form. The
  // entries follow the order of the clicks: WhatsApp, Facebook, Twitter, Email.
  expect(opened.map(({ searchParams }) => Object.fromEntries(searchParams))).toEqual([
    { text: `${leadIn}About cup\n\n\nAll of it\n\n${picture}` },
    { u: picture, quote: '#QRN\n\nAbout cup' },
    { text: '#QRN\n\nAbout cup', url: picture },
    { subject: 'About cup', body: `${leadIn}All of it\n\n${picture}` },
  ]);
  // The dialog stays open after a choice, which is why four apps can be tapped in a row.
  expect(element().querySelector('dialog')?.open).toBe(true);
});

it.each([
  { has: true, copies: [], shown: [] },
  {
    has: false,
    copies: ['#QRN\n\nAbout tree\n\nhttps://qrn.example/tree.jpg'],
    shown: ['Copied. You can paste it into Instagram.'],
  },
])('copies $copies for Instagram if the phone can share: $has', async ({ has, copies, shown }) => {
  // The fake reads this variable when share is called, so setting it after the setup still works.
  canShare = has;
  await open();
  // If the phone can't share, the text goes to the clipboard and a toast says so. If it can,
  // neither happens.
  element().querySelectorAll<HTMLElement>('dialog .action')[3]!.click();
  await waitUntilStable(page);
  expect([copied, toasts()]).toEqual([copies, shown]);
});

it.each([
  { stored: 'as a map', OtherImages: { b: { ImageCaption: 'One' }, c: { ImageCaption: 'Two' } } },
  { stored: 'as a list', OtherImages: [{ ImageCaption: 'One' }, { ImageCaption: 'Two' }] },
])('shows further pictures that are stored $stored', async ({ OtherImages }) => {
  await open({ OtherImages });
  // The first muted line holds the item's facts, as this item has no caption of its own. The slice
  // skips it and leaves the captions of the further pictures.
  expect(texts('club-news-article .muted').slice(1)).toEqual(['One', 'Two']);
});

it('opens without an item', async () => {
  page = await showPage(ShoweventsandnewsPage);
  expect(element().textContent).toContain('News not available');
});
