/*
 * Checks which news items the list shows, in what order and with what age, and where a tap leads.
 * Each test writes items under the club's path in a fake database, opens the page and compares the
 * text of the cards.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { NewsEvents } from './eventsandnews.ts';

/**
 * The marks are spread last, so a test can override any default. An age of 3.5 days is shown as 3
 * days.
 */
const news = (ImageTitle: string, marks: object = {}) => ({
  ImageTitle,
  ImageURL: '/news.svg',
  CategoryName: 'Club',
  // The extra half day keeps the test right when the clocks change.
  Createddate: Date.now() - 3.5 * 86_400_000,
  IsActive: true,
  IsEnable: true,
  ...marks,
});
const headline = { IsHeadLine: true };

let club: PayingFamily;
let page: ComponentFixture<NewsEvents>;

const cards = () => [...(page.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('.card')];
/**
 * Puts a space in place of tags, because textContent would run the words of neighbouring elements
 * together.
 */
const textOf = (part: Element) => part.innerHTML.replace(/(<[^>]*>|\s)+/g, ' ').trim();

async function open(items: object): Promise<void> {
  club.database.records.write('News&Events/pc', items);
  page = await showPage(NewsEvents);
}

beforeEach(async () => {
  club = new PayingFamily();
  TestBed.configureTestingModule({ providers: club.providers });
  await club.signIn();
});

it('shows the latest headline above the other news, and opens the tapped item', async () => {
  // Two items are valid headlines, but just the later one, c, appears. The disabled d and the
  // inactive e are left out.
  await open({
    a: news('Trees'),
    b: news('An old cup', headline),
    c: news('A cup', headline),
    d: news('A rumour', { IsEnable: false, ...headline }),
    e: news('A draft', { IsActive: false }),
    f: news('Café'),
  });
  expect(cards().map(textOf)).toEqual([
    'A cup 3 days ago | Club',
    'Trees 3 days | Club',
    'Café 3 days | Club',
  ]);
  cards()[2]!.click();
  expect(club.opened).toMatchObject([['ShoweventsandnewsPage', { imgInfo: { $key: 'f' } }]]);
});

it('shows how old the news is when the member returns, and when more arrives', async () => {
  // Fakes the date alone, so real timers still run and the waits can finish.
  vi.useFakeTimers({ toFake: ['Date'] });
  await open({ a: news('Trees') });
  // Two days on top of 3.5 make 5.5, shown as 5 days.
  await comeBackAfter(2);
  expect(cards().map(textOf)).toEqual(['Trees 5 days | Club']);
  // The new item is dated a minute after the return. It reads 0 sec only if its age is taken from
  // the current time.
  vi.setSystemTime(Date.now() + 60_000);
  club.database.records.write('News&Events/pc/b', news('Café', { Createddate: Date.now() }));
  await waitUntilStable(page);
  expect(cards().map(textOf)).toContain('Café 0 sec | Club');
});

it('says when there is no news, even below a headline without a title', async () => {
  await open({ a: news('', headline) });
  expect(cards()).toHaveLength(1);
  expect(textOf(page.nativeElement as Element)).toContain('News not available');
});
