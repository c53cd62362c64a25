/*
 * Opens the basket page in a test bed and checks what its cards and footer show and what it pushes
 * to the payment page. Before each test, a signed-in `PayingFamily` supplies the providers, and
 * its `opened` list shows the navigation that followed. A test mocks the discount requests, opens
 * the page with its inputs, then reads the DOM or clicks the footer button. The responses have to
 * be in place before the page is shown, because a non-empty `arr` makes it ask for discounts
 * without any tap.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { firstValueFrom, Subject } from 'rxjs';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { MembershipPaymentDetailsPage } from './membership-payment-details.ts';

/**
 * Discounts are requested per setup key, so each membership needs its own response. The venue in
 * the address comes from `membershipObj` in `given`, as the purchases here carry no club keys.
 */
const discountsOn = (type: string) =>
  `GET ${clubSettings.nestURL}/membership/discount?paymentOptiuonType=Yearly&setupKey=${type}&clubKey=riverside&parentClubKey=pc`;
const adult = {
  Name: 'Adult',
  SetupKey: 'adult',
  PaymentOptions: 'Yearly',
  Price: 30,
  activeMembers: [{ DisplayName: 'Sam Hartley' }],
};
/**
 * The price is text with one decimal, while the adult price is a number. Both forms have to come
 * out with two decimals.
 */
const junior = {
  Name: 'Junior',
  SetupKey: 'junior',
  PaymentOptions: 'Yearly',
  Price: '24.9',
  activeMembers: [{ DisplayName: 'Mia Hartley' }, { DisplayName: 'Leo Hartley' }],
};
const given = {
  arr: [adult, junior],
  membershipObj: [{ ClubKey: 'riverside', ParentClubKey: 'pc' }],
};

let family: PayingFamily;
let page: ComponentFixture<MembershipPaymentDetailsPage>;

beforeEach(async () => {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
});

async function openPage(responses: Record<string, unknown>, inputs: object = given): Promise<void> {
  mockRequests(responses);
  page = await showPage(MembershipPaymentDetailsPage, inputs);
}

const element = () => page.nativeElement as HTMLElement;
/**
 * Flattens each card to one string: the trimmed texts of its heading, paragraphs and list cells in
 * document order, joined by spaces.
 */
const cards = () =>
  [...element().querySelectorAll('.card')].map((card) =>
    [...card.querySelectorAll('h2, p, dt, dd')]
      .map(({ textContent }) => textContent.trim())
      .join(' '),
  );
const proceed = () => element().querySelector<HTMLButtonElement>('.footer button')?.click();

// Adult: 30 − 5 − 2.50 = 22.50, and the discount of 0 gets no line. Junior: 24.90 − 2.49 = 22.41.
// Together that is 54.90 − 9.99 = 44.91.
it('subtracts the discounts on each membership, and passes the basket on', async () => {
  await openPage({
    [discountsOn('adult')]: {
      data: [
        { name: 'Early bird', value: 5 },
        { name: 'Second adult', value: '2.5' },
        { name: 'Student', value: 0 },
      ],
    },
    [discountsOn('junior')]: { data: [{ name: 'Early bird', value: 2.49 }] },
  });
  expect(cards()).toEqual([
    'Adult Sam Hartley Membership Price £30.00 Early bird − £5.00 Second adult − £2.50 Total £22.50',
    'Junior Mia Hartley, Leo Hartley Membership Price £24.90 Early bird − £2.49 Total £22.41',
  ]);
  expect(element().querySelector('.footer')?.textContent).toContain('£44.91');
  proceed();
  expect(family.opened).toEqual([
    [
      'MembershipPaymentPage',
      {
        MembershipObj: [
          expect.objectContaining({ Name: 'Adult', Price: '30.00', FinalPrice: 22.5 }),
          expect.objectContaining({ Name: 'Junior', Price: '24.90', FinalPrice: 22.41 }),
        ],
        totalMembershipObj: { Price: 54.9, discount: 9.99, toPay: 44.91 },
      },
    ],
  ]);
});

// The two responses differ on purpose: a failed request puts the warning on its card, but an
// answer without data counts as no discounts and shows none. Neither lowers the total of 54.90.
it("charges the full price if discounts can't be loaded, and says so", async () => {
  allowLoggedError("Couldn't load a discount");
  await openPage({
    [discountsOn('adult')]: new TypeError('Failed to fetch'),
    [discountsOn('junior')]: { data: null },
  });
  expect(cards().map((card) => card.includes("couldn't check for discounts"))).toEqual([
    true,
    false,
  ]);
  proceed();
  expect(family.opened).toMatchObject([
    ['MembershipPaymentPage', { totalMembershipObj: { discount: 0, toPay: 54.9 } }],
  ]);
});

it("doesn't continue until all discounts have loaded", async () => {
  const last = new Subject<Response>();
  const opening = openPage({});
  // `openPage` has already run `mockRequests` by the time it returns its promise, so this
  // replacement comes after it. The adult request is answered at once, while the junior one waits
  // for `last`.
  globalThis.fetch = async (address) =>
    String(address).includes('junior') ? firstValueFrom(last) : Response.json({ data: [] });
  await opening;
  expect(element().querySelector<HTMLButtonElement>('.footer button')?.disabled).toBe(true);

  // The last discount completes the totals: 54.90 − 4.90 = 50.
  last.next(Response.json({ data: [{ name: 'Early bird', value: 4.9 }] }));
  await waitUntilStable(page);
  proceed();
  expect(family.opened).toMatchObject([
    ['MembershipPaymentPage', { totalMembershipObj: { toPay: 50 } }],
  ]);
});

// "on request" can't be read as money, so `toPay` isn't a number and the button stays disabled
// although the discounts have loaded.
it("doesn't continue without a price", async () => {
  const onRequest = { ...adult, Price: 'on request' };
  await openPage({ [discountsOn('adult')]: { data: [] } }, { ...given, arr: [onRequest] });
  expect(cards()[0]).toContain("The club hasn't set a price");
  expect(element().querySelector<HTMLButtonElement>('.footer button')?.disabled).toBe(true);
});

// Without inputs `arr` is empty, so no discounts are requested and no responses are needed.
it('has nothing to pay when opened from a menu', async () => {
  await openPage({}, {});
  expect(element().textContent).toContain('Nothing to pay');
  expect(element().querySelector('.footer')).toBeNull();
});
