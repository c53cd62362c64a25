/*
 * Saves a card through the real page against mocked requests and checks three traces of it: the
 * toast, the navigation and the requests sent. Each test starts with a new signed-in family and a
 * page without inputs, so a test has to set the inputs before it waits for the form. Tokens come
 * from the card service first, and the token's id then goes to the platform.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { enterCard } from '../../../testing/card.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { AddNewCard } from './add-new-card.ts';

const tokens = `POST ${clubSettings.cardTokenURL}`;
const addCard = `POST ${clubSettings.nestURL}/stripeconnect/addcard`;
const account = { UserId: 'account', SharedSecret: 'key' };
/**
 * With two entries under Properties, the accountId of 'account' in the expected request shows
 * which one is used.
 */
const parameters = {
  PaymentAccount: { Properties: { one: account, two: { UserId: 'other' } } },
  StripeMemberID: 'customer',
};

let family: PayingFamily;
let page: ComponentFixture<AddNewCard>;

beforeEach(async () => {
  allowLoggedError('The card was not saved');
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  page = TestBed.createComponent(AddNewCard);
});

const element = () => page.nativeElement as HTMLElement;

it.each([
  {
    when: 'the platform has saved the card',
    response: { status: 200 },
    toast: 'Card added successfully',
    opens: [['back']],
  },
  {
    when: 'the platform refuses with a reason',
    response: { status: 400, message: 'Your card was declined' },
    toast: 'Your card was declined',
    opens: [],
  },
  {
    when: 'the platform does not respond',
    response: new TypeError('Failed to fetch'),
    toast: 'Failed to add card',
    opens: [],
  },
])('shows "$toast" when $when', async ({ response, toast, opens }) => {
  const sent = mockRequests({ [tokens]: { id: 'token' }, [addCard]: response });
  for (const [name, value] of Object.entries(parameters)) page.componentRef.setInput(name, value);
  await page.whenStable();
  await enterCard();
  // The second click comes before the first has finished. It must cause neither a second token nor
  // a second card.
  element().querySelector<HTMLButtonElement>('.footer button')!.click();
  element().querySelector<HTMLButtonElement>('.footer button')!.click();
  await waitUntilStable(page);
  expect(toasts()).toEqual([toast]);
  expect(family.opened).toEqual(opens);
  // The first request is the one for the token, so a repeated token request would also show up
  // here.
  expect(sent.slice(1)).toEqual([
    { endpoint: addCard, body: { custmerId: 'customer', accountId: 'account', source: 'token' } },
  ]);
});

it('shows no form if the customer is unknown', async () => {
  page.componentRef.setInput('PaymentAccount', parameters.PaymentAccount);
  await page.whenStable();
  expect(element().querySelector('input')).toBeNull();
});
