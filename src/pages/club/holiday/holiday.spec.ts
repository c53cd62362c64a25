/*
 * Runs the holiday page against the test database of a `PayingFamily`, with the clock set to March
 * 2027. The shared setup signs in and writes one financial year that includes today. A test then
 * prepares further records or failures and calls `open`, since the page takes its member once,
 * when it is created. Afterwards the page is destroyed, and no database read may remain open.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, texts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { Holiday } from './holiday.ts';

const thisYear = 2027;
const yearOf = (year: number) => ({
  StartMonth: 'Jan',
  StartYear: year,
  EndMonth: 'Dec',
  EndYear: year,
});
/**
 * Without an end date the holiday lasts one day, and the page then shows a single date instead of
 * a range.
 */
const closed = (
  HolidayName: string,
  HolidayStartDate: string,
  HolidayEndDate = HolidayStartDate,
) => ({
  HolidayName,
  HolidayStartDate,
  HolidayEndDate,
});

let family: PayingFamily;
let page: ComponentFixture<Holiday>;

beforeEach(async () => {
  // Set before the page opens, because the page compares the club's years with today: 5 March 2027
  // lies within January to December 2027.
  vi.setSystemTime(`${thisYear}-03-05T12:00`);
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  family.database.records.write('FinancialYear/Type2/pc/a', yearOf(thisYear));
});

afterEach(() => {
  // Destroying the page has to come first, as its live reads stay open until then and would fail
  // the check below.
  page.destroy();
  expect(family.database.openReads).toEqual([]);
});

async function open(): Promise<void> {
  page = await showPage(Holiday);
}

const showNext = async () => {
  // The chips stand in the order of the tabs, so index 1 is the next year.
  (page.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('.chip')[1]!.click();
  await waitUntilStable(page);
};

it('lists the holidays of both years by start date, and follows changes', async () => {
  // Two of the dates, `after Easter` and `05/04/2024`, aren't taken as days: they appear as
  // written, after the dated holidays. The others are sorted, so 7 January comes before 5 April
  // although its key is last.
  family.database.records.write('Holiday/Type2/pc/riverside/a', {
    a: closed('Repairs', 'after Easter'),
    b: closed('Easter', '2024-04-05T00:00:00Z', '2024-4-8'),
    c: closed('Open day', '05/04/2024'),
    d: closed('Snow', '7-Jan-2024'),
  });
  await open();
  expect(texts('.chip')).toEqual([`FY Jan ${thisYear} - Dec ${thisYear}`, 'Next year']);
  expect(texts('.card')).toEqual([
    '7 Jan 2024 Snow',
    '5 Apr 2024 → 8 Apr 2024 Easter',
    'after Easter Repairs',
    '05/04/2024 Open day',
  ]);
  await showNext();
  expect(texts('.notice')).toEqual(['No holidays updated']);

  // Written while year `b` doesn't exist yet. Once the year arrives below, the tab that is already
  // open gets its key and then reads this holiday.
  family.database.records.write(
    'Holiday/Type2/pc/riverside/b/a',
    closed('Christmas', '2025-12-25'),
  );
  family.database.records.write('FinancialYear/Type2/pc/b', yearOf(thisYear + 1));
  await waitUntilStable(page);
  expect(texts('.chip')[1]).toBe(`FY Jan ${thisYear + 1} - Dec ${thisYear + 1}`);
  expect(texts('.card')).toEqual(['25 Dec 2025 Christmas']);
});

it('says when there are no holidays', async () => {
  await open();
  expect(texts('.notice')).toEqual([
    'It seems there are no holidays of this club for current financial year',
  ]);
});

it("doesn't say so to a member without a venue", async () => {
  const UserInfo = [{ ParentClubKey: 'pc', ClubKey: '', MemberKey: 'sam' }];
  // Replaces the sign-in of the shared setup, and so must come before `open`.
  await signInSam({ IsSchoolMember: true, UserInfo });
  await open();
  expect(texts('.notice')).toEqual([expect.stringContaining("You don't belong to a venue yet")]);
});

it("shows an error, not an empty list, if the years can't be read", async () => {
  allowLoggedError('A read failed');
  // Only the years fail here. The lists then have no year to read, so the error can reach the
  // screen only through the state of the years.
  family.database.failingReads = ['FinancialYear'];
  await open();
  expect(texts('.notice b')).toEqual(["We can't reach the club"]);
});
