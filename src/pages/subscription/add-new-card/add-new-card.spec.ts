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
const addCard = `POST ${clubSettings.production.nestURL}/stripeconnect/addcard`;
const account = { UserId: 'account', SharedSecret: 'key' };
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
    when: 'the platform has it',
    answer: { status: 200 },
    says: 'Card added sucssessfully',
    opens: [['back']],
  },
  {
    when: 'the platform says why not',
    answer: { status: 400, message: 'Your card was declined' },
    says: 'Your card was declined',
    opens: [],
  },
  {
    when: 'the platform does not answer',
    answer: new TypeError('Failed to fetch'),
    says: 'Failed to add card',
    opens: [],
  },
])('says "$says" when $when', async ({ answer, says, opens }) => {
  const sent = mockRequests({ [tokens]: { id: 'token' }, [addCard]: answer });
  for (const [name, value] of Object.entries(parameters)) page.componentRef.setInput(name, value);
  await page.whenStable();
  await enterCard();
  element().querySelector<HTMLButtonElement>('.footer button')!.click();
  element().querySelector<HTMLButtonElement>('.footer button')!.click();
  await waitUntilStable(page);
  expect(toasts()).toEqual([says]);
  expect(family.opened).toEqual(opens);
  expect(sent.slice(1)).toEqual([
    { endpoint: addCard, body: { custmerId: 'customer', accountId: 'account', source: 'token' } },
  ]);
});

it('has no form where it does not know for whom the card is kept', async () => {
  page.componentRef.setInput('PaymentAccount', parameters.PaymentAccount);
  await page.whenStable();
  expect(element().querySelector('input')).toBeNull();
});
