/*
 * Tests the page for an unpaid school place, including the component that loads its live data.
 * Each test calls the same helper, which builds the database around one tennis activity, signs Sam
 * in, renders the page with a place that may be altered, and waits for the activity's name. The
 * tests then check the texts, the pages opened by taps, and an update that arrives while the page
 * is open.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { SchoolPlace } from '../../../club/school/school-places.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { showPage, texts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { SchoolSessionDetialsDashboard } from './school-session-detials-dashboard.ts';

/**
 * The keys double as path segments: the activity is read from pc/riverside/tennis, and the
 * member's copy of the place lies under kofi and session.
 */
const place = {
  $key: 'session',
  MemberKey: 'kofi',
  UserName: 'Kofi Osei',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  CoachKey: 'ben',
  ActivityKey: 'tennis',
  ActivityCategoryKey: 'juniors',
  ActivitySubCategoryKey: 'red',
  IsExistActivityCategory: true,
  IsExistActivitySubCategory: true,
  SessionName: 'After-school Tennis',
  StartDate: '2025-03-04',
  EndDate: '2025-03-11',
  SessionFee: '65.00',
  AmountPayStatus: 'Due',
} as SchoolPlace;
/**
 * The level's key 'red' matches the place, while the category's own key is chosen by each case.
 */
const category = {
  ActivityCategoryName: 'Juniors',
  IsExistActivitySubCategory: true,
  ActivitySubCategory: { red: { ActivitySubCategoryName: 'Red' } },
};

let database: MemoryDatabase;
let page: ComponentFixture<SchoolSessionDetialsDashboard>;
let opened: unknown[][];

/**
 * The activity fields are merged into the stored tennis record and the changes into the place, so
 * a test names just what differs.
 */
async function openPage(activity: object, changes: Partial<SchoolPlace> = {}): Promise<void> {
  opened = [];
  database = new MemoryDatabase({
    Activity: { pc: { riverside: { tennis: { ActivityName: 'Tennis', ...activity } } } },
  });
  TestBed.configureTestingModule({
    providers: provideTestPhone(database, opened),
  });
  await signInSam();
  page = await showPage(SchoolSessionDetialsDashboard, {
    SchoolSession: { ...place, ...changes },
    MemberObject: { FirstName: 'Kofi Osei', LastName: '' },
  });
  // The activity comes from a live read and can appear after the first rendering. Without this
  // wait, tests could look at a page that is still incomplete.
  await vi.waitFor(() => expect(texts('.line').join()).toContain('Tennis'));
}

// In the second case the category is stored as 'adults' while the place says 'juniors'. No match
// is found, and the activity's name stands alone.
it.each([
  {
    when: 'the place has a category and a level',
    activity: { IsExistActivityCategory: true, ActivityCategory: { juniors: category } },
    shown: 'Tennis-Juniors/Red',
  },
  {
    when: 'the place is in another category',
    activity: { IsExistActivityCategory: true, ActivityCategory: { adults: category } },
    shown: 'Tennis',
  },
  { when: 'the activity has no categories', activity: {}, shown: 'Tennis' },
])('shows the activity as "$shown" when $when', async ({ activity, shown }) => {
  await openPage(activity);
  // The dates are seven days apart, yet count as 2 weeks, since a weekly session takes place on
  // both the first and the last day.
  expect(texts('.line')).toEqual(['4-Mar-2025 Until 11-Mar-2025 (2 weeks)', shown]);
});

it('opens the payment for the place', async () => {
  // This flag is what brings up the Amend button beside Pay.
  await openPage({}, { IsAllMembertoEditAmendsFees: true });
  expect(texts('.footer .button')).toEqual(['Amend', 'Pay 65.00']);
  page.nativeElement.querySelector('.footer .button:last-child').click();
  const MemberObject = { FirstName: 'Kofi Osei', LastName: '' };
  expect(opened).toEqual([
    ['SchoolSessionPaymentDetail', { SchoolSession: expect.objectContaining(place), MemberObject }],
  ]);
});

it('labels the contact button with words', async () => {
  await openPage({});
  expect(texts('club-place-summary .chip')).toEqual(['Message the club']);
});

it('shows changes to the place while the page is open', async () => {
  await openPage({});
  const copy = 'Member/pc/riverside/kofi/SchoolSession/session';
  // The stored copy holds just these two fields. The dates and names must therefore keep coming
  // from the place the page was opened with.
  database.records.write(copy, { AmountPayStatus: 'Pending Verification', IsActive: true });
  await vi.waitFor(() => expect(texts('.head b')).toEqual(['Pending Verification']));
  // Once the payment is pending, Pay must be gone and Attendance is the one button left.
  expect(texts('.button')).toEqual(['Attendance']);
});
