/*
 * Checks the page where a family renews memberships or swaps them for different ones. `open` signs
 * in a new family and shows the page, and `proceed` clicks checkboxes by position and then the
 * footer button. The tests compare the rows that remain, the toasts and the pages in
 * `family.opened`. Some of them also change the inputs on the open page, which makes the page
 * build its rows and ticks again.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { MemberWithMembership } from '../../../club/membership/member-with-membership.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { findAll, showPage, texts, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { MembershipRenewPage } from './membership-renew.ts';

/**
 * The double cast lets these records pass with just the fields that the tests need. Sam comes
 * first, in the place of the signed-in member.
 */
const AllMember = ['sam', 'mia'].map((MemberKey) => ({
  MemberKey,
  key: MemberKey,
  DisplayName: `${MemberKey} Hartley`,
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
})) as object[] as MemberWithMembership[];
/**
 * The key contains the member's key, so a purchase shows whose membership it came from.
 */
const renewal = (MemberKey: string, Name: string) => ({
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  MemberKey,
  Key: `of ${MemberKey}`,
  SetupKey: Name,
  Name,
  SetupName: `${Name}-All sports`,
  PaymentOptions: 'Yearly',
  Price: '180.00',
  IsPaid: true,
  IsRenewed: 'NotRenewed',
});
const RenewalArr = [renewal('sam', 'Adult'), renewal('mia', 'Junior')];

let family: PayingFamily;
let page: ComponentFixture<MembershipRenewPage>;

async function open(parameters: object) {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  page = await showPage(MembershipRenewPage, parameters);
}

/**
 * A click toggles a checkbox, so the position of a ticked row unticks it. Without positions this
 * just taps the button.
 */
async function proceed(...ticks: number[]) {
  for (const index of ticks) findAll('input')[index]!.click();
  findAll('.footer button')[0]!.click();
  await waitUntilStable(page);
}

// Each ticked row becomes a purchase of its own. `membershipObj` lists the holders of all
// purchases in the same order, so Sam's venue comes first.
it('sends one purchase for each ticked membership to the basket', async () => {
  await open({ AllMember, RenewalArr, ReadyToRenew: true });
  expect(findAll('legend')[0]?.textContent).toBe('Renew Membership');
  await proceed(0, 1);
  const purchase = (Name: string, MemberKey: string) => ({
    Name,
    Price: '180.00',
    ClubKey: 'riverside',
    ParentClubKey: 'pc',
    activeMembers: [{ MemberKey, Key: `of ${MemberKey}` }],
  });
  expect(family.opened).toMatchObject([
    [
      'MembershipPaymentDetailsPage',
      {
        arr: [purchase('Adult', 'sam'), purchase('Junior', 'mia')],
        membershipObj: [{ ClubKey: 'riverside', ParentClubKey: 'pc' }, { MemberKey: 'mia' }],
      },
    ],
  ]);
});

it('lists only the ticked memberships after "Continue"', async () => {
  // Belongs to Mia like the Junior row, but has its own key, so it is listed and ticked
  // separately.
  const another = { ...RenewalArr[1], Key: 'another', Name: 'Junior Squash' };
  await open({ AllMember, RenewalArr: [...RenewalArr, another], ReadyToRenew: true });
  await proceed(1, 2);
  expect(findAll('.choice').map((row) => row.textContent)).toEqual([
    expect.stringContaining('Junior'),
    expect.stringContaining('Junior Squash'),
  ]);
  // The chosen rows stay ticked after the list has been cut down to them.
  expect(findAll<HTMLInputElement>('input').map(({ checked }) => checked)).toEqual([true, true]);
});

it('renews a single membership without a tick, but asks which one if there are several', async () => {
  await open({ AllMember, RenewalArr, ReadyToRenew: true });
  await proceed();
  expect([toasts(), family.opened]).toEqual([['Please tick a membership to renew'], []]);
  expect(findAll('.choice')).toHaveLength(2);
  // New input replaces the rows and works out the ticks again. The one that is left is ticked by
  // itself, so `proceed` needs no position.
  page.componentRef.setInput('RenewalArr', RenewalArr.slice(1));
  await waitUntilStable(page);
  await proceed();
  expect(family.opened).toMatchObject([
    ['MembershipPaymentDetailsPage', { arr: [{ Name: 'Junior' }] }],
  ]);
});

it("doesn't renew a membership that the venue no longer sells", async () => {
  const unsold = { ...renewal('sam', 'Adult'), Price: undefined };
  await open({ AllMember, RenewalArr: [unsold, renewal('mia', 'Junior')], ReadyToRenew: true });
  expect(findAll('.choice').map((row) => row.textContent)).toEqual([
    expect.stringContaining('No longer available'),
    expect.not.stringContaining('No longer available'),
  ]);
  // The unsold row still has a checkbox, so Junior is at position 1.
  await proceed(1);
  expect(family.opened).toMatchObject([
    ['MembershipPaymentDetailsPage', { arr: [{ Name: 'Junior', Price: '180.00' }] }],
  ]);
});

// A monthly membership isn't renewable here, so it is filtered out when renewing but listed when
// modifying.
it('lists a monthly membership only if the member wants a different one', async () => {
  const monthly = { ...renewal('mia', 'Junior'), PaymentOptions: 'Monthly' };
  const memberships = { AllMember, RenewalArr: [renewal('sam', 'Adult'), monthly] };
  await open({ ...memberships, ReadyToRenew: true });
  expect(texts('.who b')).toEqual(['Adult']);
  // Has to be turned off as well, because the list is filtered for as long as `ReadyToRenew` is
  // true.
  page.componentRef.setInput('ReadyToRenew', false);
  page.componentRef.setInput('ReadyToModify', true);
  await waitUntilStable(page);
  expect(texts('.who b')).toEqual(['Adult', 'Junior']);
});

// Both rows are ticked, but the next page takes one member: the holder of the first ticked row,
// Sam.
it('opens the membership types when the member wants a different membership', async () => {
  const memberInfo = [{ $key: 'sam' }];
  await open({ AllMember, RenewalArr, memberInfo, ReadyToModify: true });
  await proceed(0, 1);
  expect(toasts()).toEqual(['Pick New Membership']);
  expect(family.opened).toEqual([
    [
      'MembershipdetailsPage',
      { SelectedMember: AllMember[0], memberInfo, AllMember, IsWantToModify: true },
    ],
  ]);
});

it('renews the memberships of only one venue at a time', async () => {
  const elsewhere = { ...renewal('mia', 'Junior'), ClubKey: 'parkLane' };
  await open({ AllMember, RenewalArr: [renewal('sam', 'Adult'), elsewhere], ReadyToRenew: true });
  await proceed(0, 1);
  expect([toasts(), family.opened]).toEqual([
    ['Please renew the memberships of each venue separately'],
    [],
  ]);
  // The refusal leaves both ticks in place, so this click unticks Adult and leaves Junior as the
  // only choice.
  findAll('input')[0]!.click();
  await proceed();
  expect(family.opened).toMatchObject([
    ['MembershipPaymentDetailsPage', { arr: [{ Name: 'Junior', ClubKey: 'parkLane' }] }],
  ]);
});

// With neither mode set there is no heading, and without memberships there are no rows and no
// button.
it('is empty when opened without memberships', async () => {
  await open({});
  expect([findAll('legend'), findAll('.choice'), findAll('.footer')]).toEqual([[], [], []]);
});
