/*
 * Opens the card page for a signed-in family, submits a test card and checks the requests, the
 * toast and the navigation. The requests are mocked by method and URL: the card is first exchanged
 * for a token, and the token is then sent to be saved.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { enterCard } from '../../../testing/card.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { AddcardmembershipPage } from './addcardmembership.ts';

const tokens = `POST ${clubSettings.cardTokenURL}`;
const addCard = `POST ${clubSettings.nestURL}/stripeconnect/addcard`;

let family: PayingFamily;
let page: ComponentFixture<AddcardmembershipPage>;

async function openPage(inputs: object): Promise<HTMLElement> {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  page = await showPage(AddcardmembershipPage, inputs);
  return page.nativeElement as HTMLElement;
}

// Only a saved card leads back. A refusal shows the server's own message, while a request that
// never got through shows a general one. Both leave the page open.
it.each([
  { response: { status: 200 }, toast: 'Card added successfully...', opens: [['back']] },
  { response: { status: 400, message: 'Declined' }, toast: 'Declined', opens: [] },
  { response: new TypeError('Failed to fetch'), toast: 'Failed to add card', opens: [] },
])('sends the card once for two taps, and shows "$toast"', async ({ response, toast, opens }) => {
  allowLoggedError('The card was not saved');
  const element = await openPage({
    properties: { UserId: 'account', SharedSecret: 'key', Currency: 'GBP' },
    userStripeId: 'customer',
  });
  // Mocked after the page has opened, so `sent` begins with the requests of the submission.
  const sent = mockRequests({ [tokens]: { id: 'token' }, [addCard]: response });
  await enterCard();
  // The two clicks follow each other without waiting, so the second arrives while the first is
  // still being handled.
  element.querySelector<HTMLButtonElement>('.footer button')!.click();
  element.querySelector<HTMLButtonElement>('.footer button')!.click();
  await waitUntilStable(page);
  expect(toasts()).toEqual([toast]);
  expect(family.opened).toEqual(opens);
  // The first request fetches the token and is skipped here. Exactly one request to save the card
  // may follow it, despite the two taps.
  expect(sent.slice(1)).toEqual([
    { endpoint: addCard, body: { custmerId: 'customer', accountId: 'account', source: 'token' } },
  ]);
});

// The account is given but `userStripeId` isn't, and the page needs both to show the form.
it("has no form without the member's customer id", async () => {
  const element = await openPage({ properties: { UserId: 'account' } });
  expect(element.querySelector('input')).toBeNull();
});
