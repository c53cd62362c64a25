/*
 * Tests the page that saves a parent's card for the kids' app, from the typed card to the last
 * request. Each test calls save, which fakes the server's answers, signs a family in, fills in the
 * card and presses the button. The tests then compare the requests sent, the messages shown and
 * the navigation.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { enterCard } from '../../../testing/card.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { AddcardqvkidsPage } from './addcardqvkids.ts';

const { nestURL } = clubSettings;
const configuration = `POST ${nestURL}/qvkids/stripeConfig`;
const tokens = `POST ${clubSettings.cardTokenURL}`;
const addCard = `POST ${nestURL}/stripeconnect/addcard`;
const account = { UserId: 'account', SharedSecret: 'key', Currency: 'GBP' };
const parameters = {
  childDetails: { Key: 'mia', ParentClubKey: 'pc', ClubKey: 'riverside' },
  kidsLoginDetails: { primaryActivity: 'tennis' },
  parentMemberKey: { $key: 'sam' },
};

let family: PayingFamily;
let page: ComponentFixture<AddcardqvkidsPage>;
let sent: readonly SentRequest[];

/**
 * Later answers replace the defaults with the same endpoint. Passing null as the customer leaves
 * the parent without a customer record, whereas leaving it out uses the default one.
 */
async function save(answers: object, customer: object | null = { ID: 'customer' }): Promise<void> {
  sent = mockRequests({ [configuration]: account, [tokens]: { id: 'token' }, ...answers });
  family = new PayingFamily();
  // The customer is stored under the parent's key and then the UserId of the card account, here
  // 'sam' and 'account'. It has to be there before the page opens and reads it.
  family.database.records.write(
    'StripeMemberAccounts/sam',
    customer && { account: { ...customer } },
  );
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  page = await showPage(AddcardqvkidsPage, parameters);
  await enterCard();
  (page.nativeElement as HTMLElement).querySelector<HTMLButtonElement>('.footer button')!.click();
  await waitUntilStable(page);
}

it("saves the parent's card with the kids' app's card account", async () => {
  await save({ [addCard]: { status: 200 } });
  // The account is requested first, as the page opens, because the customer can't be looked up
  // without its UserId.
  expect(sent[0]).toEqual({
    endpoint: configuration,
    body: {
      parentMemberKey: 'sam',
      activityKey: 'tennis',
      parentClubKey: 'pc',
      clubKey: 'riverside',
    },
  });
  // The spelling of custmerId is part of the request and has to match exactly.
  const body = { custmerId: 'customer', accountId: 'account', source: 'token' };
  expect(sent.at(-1)).toEqual({ endpoint: addCard, body });
  expect(toasts()).toEqual(['Card Added...', 'Card added successfully...']);
  expect(family.opened).toEqual([['back']]);
});

it('shows the reason and stays open if the platform refuses the card', async () => {
  await save({ [addCard]: { status: 400, message: 'Your card was declined' } });
  expect([toasts(), family.opened]).toEqual([['Your card was declined'], []]);
});

// The first row has no customer, so save falls back to its default and only the account is
// missing.
it.each([
  { missing: 'the card account', answers: { [configuration]: new Error('no connection') } },
  { missing: "the parent's customer id", answers: {}, customer: null },
])("doesn't send the card without $missing", async ({ answers, customer }) => {
  allowLoggedError('A read failed');
  await save(answers, customer);
  // Not even the card token is requested, so the card's details don't leave the page.
  expect(sent.map(({ endpoint }) => endpoint)).toEqual([configuration]);
  expect(toasts()).toEqual(["We can't save your card right now. Please try again later."]);
});
