/*
 * Checks which places the basket lists, which of them go to the payment together, and when Pay is
 * disabled. `open` writes the club, one camp and the places of each person to a test database,
 * signs the parent in and renders the page. The tests then tap its buttons and compare the pages
 * that `family.opened` has recorded.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, texts } from '../../../testing/screen.ts';
import { HolidayCampBasketDashboard } from './holiday-camp-basket-dashboard.ts';

/**
 * An active, unpaid place, which belongs in the basket. `changes` overrides single fields to make
 * one that doesn't.
 */
const place = (CampName: string, ClubKey: string, changes = {}) => ({
  CampName,
  ClubKey,
  VenueName: 'Hall',
  IsActive: true,
  AmountPayStatus: 'Due',
  AmountToShow: '40.00',
  ParentClubKey: 'pc',
  ...changes,
});
const siblings = {
  DiscountCode: '3002',
  DiscountName: 'Sibling',
  PercentageValue: '10',
  IsActive: true,
  IsEnable: true,
};
/**
 * Ends a week from today, so the camp is still ahead whenever the tests run.
 */
const camp = { ClubKey: 'riverside', EndDate: addDays(today(), 7), Discounts: { one: siblings } };

let family: PayingFamily;
let page: ComponentFixture<HolidayCampBasketDashboard>;

const element = () => page.nativeElement as HTMLElement;

async function open(
  places: Readonly<Record<string, object>>,
  failingReads: string[] = [],
): Promise<void> {
  family = new PayingFamily();
  // Set before the sign-in and the first render, so that the page's first reads already fail.
  family.database.failingReads = failingReads;
  const { records } = family.database;
  records.write('Club/Type2/pc/riverside', { ClubName: 'Riverside' });
  // Just camp `a` gets a record, so places in other camps have no discounts to find.
  records.write('HolidayCamp/pc/a', camp);
  records.write('Member/pc/riverside/sam/FamilyMember', {
    leo: { FirstName: 'Leo', LastName: 'Hartley' },
    mia: { FirstName: 'Mia', LastName: 'Hartley' },
  });
  // The keys of `places` are members. `sam` is the parent who signs in, the others are the
  // children.
  for (const [person, camps] of Object.entries(places)) {
    records.write(`Member/pc/riverside/${person}/HolidayCamp`, camps);
  }
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  page = await showPage(HolidayCampBasketDashboard);
}

it('lists the unpaid places, and opens the payment for all places at the same club', async () => {
  await open({
    mia: { a: place('Summer', 'riverside'), b: place('Football', 'parklane') },
    leo: { a: place('Summer', 'riverside'), c: place('Old', 'riverside', { IsActive: false }) },
    sam: {
      d: place('Adults', 'riverside'),
      e: place('Paid', 'riverside', { AmountPayStatus: 'Paid' }),
    },
  });
  // The inactive place and the paid one are missing. A child's name follows the camp, while the
  // parent's own place has none.
  expect(texts('.details b')).toEqual(['Adults', 'Summer (Leo)', 'Summer (Mia)', 'Football (Mia)']);
  const opensCheckout = (CampList: object[]) => [['HolidayCampBasket', { CampList }]];
  // Pays twice from the first row, because preparing a payment must not alter the places: the
  // second tap has to give the same list, with the discount there once. Football is left out
  // because it is at another club. Of the two siblings in camp `a`, just Mia, who comes second,
  // gets the sibling discount.
  for (let tap = 0; tap < 2; tap++) {
    family.opened.length = 0;
    element().querySelector<HTMLElement>('.button')!.click();
    expect(family.opened).toMatchObject(
      opensCheckout([
        { $key: 'd', MemberKey: 'sam', Discounts: [] },
        { $key: 'a', MemberKey: 'leo', Discounts: [] },
        { $key: 'a', MemberKey: 'mia', ParentMemberKey: 'sam', Discounts: [siblings] },
      ]),
    );
  }
  // The third row is Mia's place in Summer.
  element().querySelectorAll<HTMLElement>('.details')[2]!.click();
  expect(family.opened.at(-1)).toMatchObject([
    'BookedCampDetails',
    { CampDetails: { $key: 'a', MemberKey: 'mia', UserName: 'Mia Hartley' } },
  ]);
});

it('shows that the basket is empty', async () => {
  await open({});
  expect(texts('club-list-status b')).toEqual(['No Session Enrolled']);
  expect(element().querySelector('img[src$="nodatainbasket.jpeg"]')).not.toBeNull();
});

// A failed read of the camps leaves the discounts unknown, so Pay stays disabled even though the
// place itself was read.
it('disables Pay until the discounts have loaded', async () => {
  allowLoggedError('A read failed');
  await open({ mia: { a: place('Summer', 'riverside') } }, ['HolidayCamp/pc']);
  expect(element().querySelector<HTMLButtonElement>('.button')?.disabled).toBe(true);
  expect(texts('club-list-status b')).toEqual(["We can't reach the club"]);

  // The camps from the page before stand in for the failed read, and Pay works without another
  // attempt.
  const AllCamp = [{ ...camp, $key: 'a' }];
  page.componentRef.setInput('AllCamp', AllCamp);
  await page.whenStable();
  element().querySelector<HTMLElement>('.button')!.click();
  expect(family.opened).toMatchObject([['HolidayCampBasket', { CampList: [{ $key: 'a' }] }]]);
});
