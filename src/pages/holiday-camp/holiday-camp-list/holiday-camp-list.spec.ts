/*
 * Checks which camps the list shows, in what order, and what it passes on to the details and the
 * basket. Each test starts with Easter in 3 days and Summer in 30, and a place of sam's in Summer
 * that is still due. Tests then change the records, the connection or the clock, before or after
 * `open`. One test opens the page twice, and relies on the list from the first visit outliving the
 * page.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { AppEvents } from '../../../services/app-events.ts';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { HolidayCampList } from './holiday-camp-list.ts';

/**
 * Starts and ends on the same day. The `Member` entry is there to show that places don't reach the
 * other pages.
 */
const camp = (CampName: string, startsIn: number) => ({
  CampName,
  CampType: '501',
  StartDate: addDays(today(), startsIn),
  EndDate: addDays(today(), startsIn),
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  VenueName: 'Sports Hall',
  Member: { mia: { IsActive: true } },
});
/**
 * An active place with this status counts as in the basket, so it turns up in `CartCount`.
 */
const due = { IsActive: true, AmountPayStatus: 'Due' };

let club: PayingFamily;
let page: ComponentFixture<HolidayCampList>;

const names = () =>
  [...(page.nativeElement as HTMLElement).querySelectorAll('.who b')].map(
    ({ textContent }) => textContent,
  );
const text = () => (page.nativeElement as HTMLElement).textContent;

/**
 * With `rootNavCtrl` the page is a tab and opens pages on that stack. Without it, they go through
 * the navigation and appear in `club.opened`.
 */
async function open(parameters: { rootNavCtrl?: Partial<PageStack> } = {}): Promise<void> {
  page = await showPage(HolidayCampList, { rootNavCtrl: parameters.rootNavCtrl });
}

beforeEach(async () => {
  club = new PayingFamily();
  const { records } = club.database;
  records.write('Club/Type2/pc/riverside', { ClubName: 'Riverside' });
  // Summer is stored first, so the order Easter, Summer shows that the list sorts by start date.
  records.write('HolidayCamp/pc', { a: camp('Summer', 30), b: camp('Easter', 3) });
  records.write('Member/pc/riverside/sam/HolidayCamp/a', due);
  TestBed.configureTestingModule({ providers: club.providers });
  await club.signIn();
});

it('opens a camp and passes on all camps, not only the search results', async () => {
  await open();
  expect(names()).toEqual(['Easter', 'Summer']);
  await enter('input', 'summ');
  expect(names()).toEqual(['Summer']);
  (page.nativeElement as HTMLElement).querySelector<HTMLElement>('.card')?.click();
  // Both camps are passed on by start date, b before a, although the search shows only Summer.
  expect(club.opened).toMatchObject([
    [
      'HolidayCampDetails',
      {
        CampDetails: { $key: 'a', ClubName: 'Riverside' },
        AllCamps: [{ $key: 'b' }, { $key: 'a' }],
        CartCount: [{ $key: 'a', MemberKey: 'sam' }],
      },
    ],
  ]);
});

it('shows changed, new and removed camps without reading any places', async () => {
  await open();
  const { records } = club.database;
  records.write('HolidayCamp/pc/a/CampName', 'Late Summer');
  records.write('HolidayCamp/pc/b', null);
  records.write('HolidayCamp/pc/c', camp('Autumn', 60));
  await waitUntilStable(page);
  expect(names()).toEqual(['Late Summer', 'Autumn']);
  (page.nativeElement as HTMLElement).querySelector<HTMLElement>('.card')?.click();
  // The stored camp has an entry for mia, so this fails if places come along with the camp.
  expect(club.opened[0]?.[1]).not.toHaveProperty('CampDetails.Member');

  page.destroy();
  expect(club.database.openReads).toEqual([]);
});

it('shows the camps from the last visit until the list has loaded', async () => {
  await open();
  page.destroy();
  // Easter is removed between the visits, and the slow read holds that news back. If it still
  // shows, it comes from the last visit.
  club.database.records.write('HolidayCamp/pc/b', null);
  club.database.slowReads = ['HolidayCamp'];
  await open();
  expect(names()).toEqual(['Easter', 'Summer']);
  // The discounts from the last visit may have ended.
  (page.nativeElement as HTMLElement).querySelector<HTMLElement>('.card')?.click();
  expect(club.opened[0]?.[1]).toMatchObject({ AllCamps: [] });
  // Lets the read finish, after which the current camps replace the remembered ones.
  club.database.slowReads = [];
  await waitUntilStable(page);
  expect(names()).toEqual(['Summer']);
});

it.each([
  { where: 'is a tab', isTab: true, opened: ['HolidayCampBasketDashboard'] },
  { where: 'covers a tab', isTab: false, opened: [] },
])('opens the basket from the tab bar if the page $where: $opened', async ({ isTab, opened }) => {
  const stack: unknown[][] = [];
  // `stack.push` returns the new length, so this resolves to true, as for a page that has opened.
  const push = async (...page: unknown[]) => stack.push(page) > 0;
  await open(isTab ? { rootNavCtrl: { push } as Partial<PageStack> } : {});
  // Leaves one camp on the screen, while the basket must still get two.
  await enter('input', 'summ');
  TestBed.inject(AppEvents).publish('GoToBasketPageEvent:Created');
  expect(stack.map(([name]) => name)).toEqual(opened);
  if (isTab) expect(stack[0]?.[1]).toMatchObject({ AllCamp: [{}, {}], View: 1 });
  // A destroyed page must no longer listen, so the second event adds nothing to the stack.
  page.destroy();
  TestBed.inject(AppEvents).publish('GoToBasketPageEvent:Created');
  expect(stack).toHaveLength(opened.length);
});

it.each([
  { when: 'nothing is found', change: () => enter('input', 'winter'), heading: 'No camps found' },
  {
    when: 'there are no camps',
    // Empties the list while the page is open. A search without results has a different heading
    // from a club without camps.
    change: () => {
      club.database.records.write('HolidayCamp/pc', null);
      return waitUntilStable(page);
    },
    heading: 'No holiday camps',
  },
])('shows "$heading" when $when', async ({ change, heading }) => {
  await open();
  await change();
  expect(text()).toContain(heading);
});

it('keeps loading until there is a connection', async () => {
  // Set before the page opens, so no read can have answered. The page must neither look empty nor
  // report an error.
  club.database.online = false;
  await open();
  await vi.waitFor(() => expect(text()).toContain('Fetching Holiday Camps'));
  club.database.online = true;
  await waitUntilStable(page);
  expect(names()).toEqual(['Easter', 'Summer']);
});

// One unreadable camp, or the club names alone, leads to the same message as an unreadable list.
it.each(['HolidayCamp/pc', 'HolidayCamp/pc/b', 'Club'])(
  'offers to try again if %s cannot be read',
  async (refused) => {
    allowLoggedError('A read failed');
    club.database.failingReads = [refused];
    await open();
    expect(text()).toContain("We can't reach the club");
  },
);

it('removes a camp that has ended while the page was open', async () => {
  await open();
  // Easter is over after its single day, 3 days ahead. Summer is still to come.
  await comeBackAfter(4);
  expect(names()).toEqual(['Summer']);
});
