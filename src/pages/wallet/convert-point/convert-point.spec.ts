/*
 * Checks the conversion of points into wallet money through the button on the page, with mocked
 * answers for the balance and the conversion. The page is expected to check the balance first, so
 * the first request sent is that check and a second one is the conversion. The tests tell the
 * outcomes apart by the requests, the toast and whether the page went back.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, parseForm, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, toasts } from '../../../testing/screen.ts';
import { ConvertPoint } from './convert-point.ts';

const convert = `POST ${clubSettings.nestURL}/loyalty/convertpointtocash`;
const balance = `GET ${clubSettings.nestURL}/loyalty/sam`;
/**
 * At 100 points to the pound, the 250 points used below are worth £2.50.
 */
const setup = { LoyaltyPointName: 'Stars', PointConversionFactor: '100' };

let family: PayingFamily;
let page: ComponentFixture<ConvertPoint>;
let sent: readonly SentRequest[];

beforeEach(async () => {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
});

/**
 * An Error as the points makes the balance request itself fail. Any other value becomes the
 * balance that the platform reports, which may differ from the one the page was opened with.
 */
async function openPage(inputs: object, answer?: unknown, points: unknown = 250): Promise<void> {
  const balanceResponse = points instanceof Error ? points : { data: { updatedBalance: points } };
  sent = mockRequests({ [convert]: answer, [balance]: balanceResponse });
  page = await showPage(ConvertPoint, inputs);
}

const element = () => page.nativeElement as HTMLElement;

it('converts all points into the amount shown, and goes back', async () => {
  await openPage({ loyaltySetup: setup, totalPointBalance: 250 }, { status: 200 });
  expect(element().querySelector('.exchange')?.textContent).toMatch(/250\s*Stars.*£2\.50/s);
  expect(element().querySelector('p')?.textContent).toMatch(/credited with an amount of\s+£2\.50/);
  const button = element().querySelector<HTMLElement>('.footer .button')!;
  // Two taps in a row must lead to one conversion. The two requests expected below are one balance
  // check and one conversion, where a second run would add more.
  button.click();
  button.click();
  await vi.waitFor(() => expect(family.opened).toEqual([['back']]));
  expect(toasts()).toEqual(['Conversion Successful...']);
  expect(sent).toHaveLength(2);
  expect(parseForm(sent[1])).toMatchObject({
    'loyaltyDetails[TotalPoints]': '250',
    'loyaltyDetails[ActualAmount]': '2.50',
    'loyaltyDetails[PrimaryMemberKey]': 'sam',
    currency: 'GBP',
  });
});

// The requests are the conversions expected, without the balance check. An empty list as the setup
// has no conversion factor, so nothing may be sent for it.
it.each([
  { when: 'the platform refuses', loyaltySetup: setup, answer: { status: 400 }, requests: 1 },
  { when: 'the request fails', loyaltySetup: setup, answer: new Error('Offline'), requests: 1 },
  { when: 'their value is unknown', loyaltySetup: [], answer: {}, requests: 0 },
  {
    when: "the balance can't be checked",
    loyaltySetup: setup,
    answer: { status: 200 },
    points: new Error('Offline'),
    requests: 0,
  },
])('shows an error when $when', async ({ loyaltySetup, answer, points, requests }) => {
  allowLoggedError("Couldn't convert the loyalty points");
  await openPage({ loyaltySetup, totalPointBalance: 250 }, answer, points);
  element().querySelector<HTMLElement>('.footer .button')!.click();
  await vi.waitFor(() => expect(toasts()).toEqual(['Something went wrong...']));
  expect(sent.slice(1)).toHaveLength(requests);
  expect(family.opened).toEqual([]);
  // The loader that blocks the page must go after a failure too, or the member couldn't try again.
  expect(document.querySelector('.loader')).toBeNull();
});

it("doesn't convert points that another phone has already converted", async () => {
  // The page shows 250 points, but the platform now reports 0. The balance check is then the one
  // request, and the page goes back with a message.
  await openPage({ loyaltySetup: setup, totalPointBalance: 250 }, { status: 200 }, 0);
  element().querySelector<HTMLElement>('.footer .button')!.click();
  await vi.waitFor(() => expect(family.opened).toEqual([['back']]));
  expect([sent.length, toasts()]).toEqual([1, [expect.stringContaining('have changed')]]);
});

it('has nothing to convert when opened from a link', async () => {
  // Without inputs the setup is an empty list and the balance is 0, so the footer with its button
  // is left out.
  await openPage({});
  expect(element().textContent).toContain('No points to convert');
  expect(element().querySelector('.footer')).toBeNull();
});
