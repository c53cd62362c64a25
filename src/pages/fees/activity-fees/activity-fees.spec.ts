/*
 * Checks the two menus for activity and club, the fees shown for that pair, and the notices that
 * replace them. Each test starts with a signed-in family, two venues and four fees, and may change
 * this data before it calls open, which shows the page. The helpers chosen and shown read the
 * screen at the time of the call, so they can be compared again after each step.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { ActivityFees } from './activity-fees.ts';

const offered = (ActivityName: string) => ({ ActivityName, IsEnable: true });
const fees = (ActivityKey: string, ClubKey: string, price: string) => ({
  ActivityKey,
  ClubKey,
  RecordFeesName: `${ActivityKey} at ${ClubKey}`,
  Properties: 'Price',
  IsShowOnline: 'true',
  Price: { a: { value: price } },
});
const noFees = 'It seems no activity fees are present under this selected activity and fees.';

let family: PayingFamily;
let page: ComponentFixture<ActivityFees>;

beforeEach(async () => {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  family.database.records.write('Activity/pc', {
    park: { golf: offered('Golf'), tennis: offered('Tennis') },
    river: { tennis: offered('Tennis') },
  });
  family.database.records.write('Club/Type2/pc', {
    park: { ClubName: 'Park Lane' },
    river: { ClubName: 'Riverside' },
  });
  // Both b and c fit tennis at river, but the tests expect only b's price. The venue of d has no
  // Club record, so it never appears among the choices.
  family.database.records.write('ActivityFees/Type2', {
    a: fees('golf', 'park', '£30'),
    b: fees('tennis', 'river', '£8'),
    c: fees('tennis', 'river', '£9'),
    d: fees('tennis', 'elsewhere', '£1'),
  });
});

afterEach(() => {
  // The page has to go first, because its live reads end with it. Whatever is still in openReads
  // afterwards is a read that nobody has closed.
  page.destroy();
  expect(family.database.openReads).toEqual([]);
});

async function open(): Promise<void> {
  page = await showPage(ActivityFees);
}

const element = () => page.nativeElement as HTMLElement;
const chosen = () =>
  [...element().querySelectorAll('select')].map(({ selectedOptions }) =>
    selectedOptions[0]?.textContent.trim(),
  );
const shown = () =>
  [...element().querySelectorAll('h2, td, .notice')].map(({ textContent }) => textContent.trim());

it('shows the chosen fees, and resets the choice when the club changes its activities', async () => {
  await open();
  // Golf is the first activity, and Park Lane is the only venue that offers it.
  expect([chosen(), shown()]).toEqual([
    ['Golf', 'Park Lane'],
    ['golf at park', '£30', '', ''],
  ]);
  await enter('Activity', 'tennis');
  // Park Lane offers tennis too and comes first, but its only fee is for golf, so the notice
  // appears.
  expect([chosen(), shown()]).toEqual([['Tennis', 'Park Lane'], [noFees]]);
  await enter('Club', 'river');
  expect([chosen(), shown()]).toEqual([
    ['Tennis', 'Riverside'],
    ['tennis at river', '£8', '', ''],
  ]);
  // A new price has to show in the open table without a new choice.
  family.database.records.write('ActivityFees/Type2/b/Price/a/value', '£8.50');
  await waitUntilStable(page);
  expect(shown()[1]).toBe('£8.50');

  // Tennis and Riverside still exist after this change, yet both menus go back to their first
  // entries because the lists are built again.
  family.database.records.write('Activity/pc/river/golf', offered('Golf'));
  await waitUntilStable(page);
  expect(chosen()).toEqual(['Golf', 'Park Lane']);
});

it('shows no fees if the club has no activities', async () => {
  // Removes the activities from the shared setup before the page starts to read them.
  family.database.records.write('Activity/pc', null);
  await open();
  expect(shown()).toEqual([noFees]);
});

// Lets one of the three reads fail at a time, because the table's state depends on them all.
it.each(['Activity', 'Club', 'ActivityFees'])(
  "shows an error and no loader if %s can't be read",
  async (path) => {
    allowLoggedError('A read failed');
    family.database.failingReads = [path];
    await open();
    expect(element().querySelector('.notice b')?.textContent).toBe("We can't reach the club");
    // The failure must also end the loading state, or the loader would stay beside the error.
    expect(document.querySelector('.loader')).toBeNull();
  },
);
