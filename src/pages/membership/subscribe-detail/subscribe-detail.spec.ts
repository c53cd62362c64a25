/*
 * Checks what the subscription page shows and does for different costs. openPage() signs a family
 * in, writes the terms address and the membership to the database, mocks the answer with the
 * amounts, and then shows the page. The tests cover the way to the card page, a free membership
 * that needs no card, and the cases in which paying isn't possible.
 */
import { TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, tap, toasts } from '../../../testing/screen.ts';
import { SubscribeDetailPage } from './subscribe-detail.ts';

/**
 * The keys in this query are those of the given inputs below, and the address must match them for
 * the mocked answer to be found.
 */
const amounts = `GET ${clubSettings.nestURL}/membership/paymentamountinformation?membershipAssignedKey=one&memberKey=mia&clubKey=riverside&parentClubKey=pc`;
/**
 * The page shows 19 as the one-time cost and the Amount of the first future month, 16.5, as the
 * monthly cost.
 */
const costs = { amountToBePaidDirectly: 19, adminFees: 2.5, futureMOnth: [{ Amount: 16.5 }] };
/**
 * The page passes these inputs on unchanged to the card page, as the first test checks.
 */
const given = {
  memberDetails: { MembershipYear: [{ Disclaimer: 'You can cancel at any time.' }] },
  memberWithMembership: {
    ParentClubKey: 'pc',
    ClubKey: 'riverside',
    MemberKey: 'mia',
    DisplayName: 'Mia',
    membership: { MembershipAssignedKey: 'one' },
  },
  selectedMembers: [{ memberkey: 'mia', membershipAssignedKey: 'one' }],
};

let family: PayingFamily;
let element: HTMLElement;
/**
 * Filled by the fake browser in openPage(), so no real browser opens.
 */
const openedAddresses: string[] = [];

/**
 * Ends with the member and assignment keys from the given inputs. The page has to find this record
 * to know whether the membership is still active.
 */
const membershipPath = 'Membership/MembershipAssigned/pc/riverside/mia/one';

async function openPage(
  answer: unknown,
  inputs: object = given,
  membership = { IsActive: true, IsPaid: false },
): Promise<void> {
  family = new PayingFamily();
  const browser = { open: (address: string) => openedAddresses.push(address) };
  TestBed.configureTestingModule({
    providers: [...family.providers, { provide: InAppBrowser, useValue: browser }],
  });
  await family.signIn();
  // A merge adds the terms address and keeps whatever else the record holds.
  family.database.records.merge('ParentClub/Type2/pc', { TermUrl: 'https://club.example/terms' });
  // Written before the page is shown, because an inactive membership must stop the page from
  // asking for the costs.
  family.database.records.write(membershipPath, membership);
  mockRequests({ [amounts]: answer });
  const page = await showPage(SubscribeDetailPage, inputs);
  element = page.nativeElement as HTMLElement;
}

const shown = () => element.textContent.replace(/\s+/g, ' ');
/**
 * Gives undefined if no button has the label, which the tests use to check that a button is
 * missing.
 */
const button = (label: string) =>
  [...element.querySelectorAll('button')].find(({ textContent }) => textContent.includes(label));

it('shows the costs now and every month, and opens the card page', async () => {
  await openPage({ data: costs });
  // The pattern also fixes the order: the cost now, the monthly cost, then the disclaimer.
  expect(shown()).toMatch(
    /One-time.*£19\.00 \(admin fees: £2\.50\).*Monthly.*£16\.50.*cancel at any time/,
  );
  button('Terms of use')!.click();
  expect(openedAddresses).toEqual(['https://club.example/terms']);
  button('Pay')!.click();
  expect(family.opened).toEqual([['SubscribemonthlypaymentPage', given]]);
});

it('has no terms and no disclaimer for a type without a membership year', async () => {
  // The terms address is still in the database, so it's the type without a membership year that
  // hides the button. The empty list of future months mustn't hide the cost now either.
  await openPage({ data: { ...costs, futureMOnth: [] } }, { ...given, memberDetails: {} });
  expect(shown()).toContain('£19.00');
  expect(button('Terms of use')).toBeUndefined();
  expect(button('Pay')).toBeDefined();
});

it('confirms a free membership without a card', async () => {
  // Nothing is due now or later, so the button says Confirm instead of Pay.
  await openPage({ data: { amountToBePaidDirectly: 0, futureMOnth: [{ Amount: 0 }] } });
  await tap('Confirm');
  // No card page follows that could record the payment, so this page marks the membership as paid
  // itself.
  expect(family.read(`${membershipPath}/IsPaid`)).toBe(true);
  expect(family.opened).toEqual([['reset']]);
});

it("can't be paid without a price", async () => {
  // A text where a number belongs counts as a missing price. The Pay button is still shown here,
  // but disabled.
  await openPage({ data: { ...costs, amountToBePaidDirectly: 'on request' } });
  expect(shown()).toContain("The club hasn't set a price");
  expect((button('Pay') as HTMLButtonElement).disabled).toBe(true);
});

// Only a message from the platform becomes a toast, while a lost connection shows just the
// heading. Cases without inputs use the given ones, and the empty inputs of the last case stand
// for a page opened without a membership.
it.each([
  {
    when: 'the platform returns an error',
    answer: Response.json({ message: "We can't find this membership." }, { status: 400 }),
    errors: ["We can't find this membership."],
    heading: "We can't reach the club",
  },
  {
    when: 'there is no connection',
    answer: new TypeError('Failed to fetch'),
    errors: [],
    heading: "We can't reach the club",
  },
  { when: 'nothing is due', answer: { data: null }, errors: [], heading: 'Nothing to pay' },
  {
    when: 'opened from a menu',
    answer: {},
    inputs: {},
    errors: [],
    heading: 'Nothing to pay',
  },
])('has no Pay button when $when', async ({ answer, inputs, errors, heading }) => {
  allowLoggedError('A read failed');
  await openPage(answer, inputs);
  expect(toasts()).toEqual(errors);
  expect(shown()).toContain(heading);
  expect(button('Pay')).toBeUndefined();
});

it("doesn't ask for the costs of a membership that the club has removed", async () => {
  // The mocked answer is a failure. If the page did ask for the costs, it would show that it can't
  // reach the club instead of the text expected here.
  await openPage(new TypeError('Failed to fetch'), given, { IsActive: false, IsPaid: false });
  expect(shown()).toContain('This membership is no longer active.');
  expect([toasts(), button('Pay')]).toEqual([[], undefined]);
});
