/*
 * Opens the list of unpaid memberships for a family of two and checks its rows, the pages it leads
 * to and its database reads. Sam has a yearly membership and Mia a monthly one, both of the same
 * type, so each payment option shows a different row. `open` must run first in each test, because
 * it creates the family and the page that the other helpers use.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { PageVisits } from '../../../services/navigation/page-visits.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage, textOf, texts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { MembershipListingPage } from './membership-listing.ts';

/**
 * Mia has no venue of her own here, yet her membership is stored under Sam's venue and is expected
 * in the list.
 */
const sam = {
  $key: 'sam',
  FirstName: 'Sam',
  LastName: 'Hartley',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  FamilyMember: [{ Key: 'mia', FirstName: 'Mia' }],
};
const assigned = 'Membership/MembershipAssigned/pc/riverside';
/**
 * The amount of 1 differs from the prices in the setup on purpose: the rows must show £180.00 and
 * £16.50, which come from the setup.
 */
const unpaid = (PaymentOptions: string) => ({
  SetupKey: 'adult',
  PaymentOptions,
  IsActive: true,
  IsPaid: false,
  Amount: '1',
});
const price = (Price: string) => ({ IsActive: true, Price });

let family: PayingFamily;
let page: ComponentFixture<MembershipListingPage>;

async function open(parameters: object) {
  family = new PayingFamily();
  const records: Record<string, Json> = {
    [`${assigned}/sam/a`]: unpaid('Yearly'),
    [`${assigned}/mia/b`]: unpaid('Monthly'),
    'Membership/MembershipSetup/pc/riverside/Setup/adult': {
      Name: 'Adult',
      IsActive: true,
      PaymentOptions: { Yearly: price('180.00'), Monthly: price('16.50') },
    },
  };
  // Written before the page opens, so its first reads already find the records.
  for (const [path, record] of Object.entries(records)) family.database.records.write(path, record);
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  page = await showPage(MembershipListingPage, parameters);
}

const rows = () =>
  [...(page.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('.list .card')].map(textOf);

it('lists unpaid memberships by payment option, and starts with yearly at each visit', async () => {
  await open({ memberInfo: [sam], ReadyToPay: true });
  expect(rows()).toEqual(['AdultSam Hartley Yearly £180.00']);
  expect(texts('option')).toContain('Quarterly');
  // The option's value is spelled differently from its label, which is 'Quarterly'. Nobody in the
  // family has this option, so the list is empty.
  await enter('select', 'Quaterly');
  expect(rows()).toEqual([]);
  await enter('select', 'Monthly');
  expect(rows()).toEqual(['AdultMia Monthly £16.50']);
  // A monthly membership leads to the subscription page, while the yearly one below leads to the
  // payment details.
  (page.nativeElement as HTMLElement).querySelector<HTMLElement>('.list .card')!.click();
  expect(family.opened).toMatchObject([
    [
      'SubscribeDetailPage',
      { selectedMembers: [{ memberkey: 'mia', membershipAssignedKey: 'b' }] },
    ],
  ]);
  // The page still shows Monthly at this point. Coming back to it must select Yearly again without
  // creating a new page.
  TestBed.inject(PageVisits).markRevisited(page.nativeElement);
  await waitUntilStable(page);
  expect(rows()).toEqual(['AdultSam Hartley Yearly £180.00']);
  (page.nativeElement as HTMLElement).querySelector<HTMLElement>('.list .card')!.click();
  expect(family.opened[1]).toMatchObject([
    'MembershipPaymentDetailsPage',
    { arr: [{ activeMembers: [{ Key: 'a' }] }] },
  ]);
});

// Switching the payment option must filter what was already read. After two switches there are
// still three open membership reads, and destroying the page closes them along with the others.
it('reads each record only once, and stops when the page closes', async () => {
  await open({ memberInfo: [sam], ReadyToPay: true });
  await enter('select', 'Monthly');
  await enter('select', 'Yearly');
  const reads = family.database.openReads.filter((path) => path.startsWith('Membership'));
  expect(reads).toHaveLength(3);
  page.destroy();
  expect(family.database.openReads).toEqual([]);
});

// Both inputs are needed: a member without `ReadyToPay` gives an empty list, and so does
// `ReadyToPay` without a member.
it.each([{}, { memberInfo: [sam] }, { ReadyToPay: true }])(
  'lists nothing when opened with %o',
  async (parameters) => {
    await open(parameters);
    expect(rows()).toEqual([]);
  },
);
