import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { enterCard } from '../../../testing/card.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { SubscribemonthlypaymentPage } from './subscribemonthlypayment.ts';

const nest = `${clubSettings.production.nestURL}/membership`;
const gateways = `GET ${nest}/paymentgateway?activityCode=_blank&clubKey=riverside&parentClubKey=pc`;
const subscribe = `POST ${nest}/subscribemonthlymembership`;
const tokens = `POST ${clubSettings.cardTokenURL}`;

const method = {
  ...{ ActivityKey: 'tennis', SetupKey: 'card' },
  Properties: { one: { SharedSecret: 'key', Currency: 'GBP' }, two: { SharedSecret: 'other' } },
};
const given = {
  memberWithMembership: {
    ...{ ParentClubKey: 'pc', ClubKey: 'riverside', MemberKey: 'sam', DisplayName: 'Sam Hartley' },
    Setup: { ActivityCode: '' },
    membership: { MembershipAssignedKey: 'one', SetupKey: 'family', MembershipName: 'Family' },
    primaryMembershipGroup: [{ memberKey: 'mia', memberDetails: { DisplayName: 'Mia  Hartley' } }],
  },
  selectedMembers: [
    { memberkey: 'sam', membershipAssignedKey: 'one' },
    { memberkey: 'mia', membershipAssignedKey: 'two' },
  ],
};
const membershipsPath = (member: string) => `Membership/MembershipAssigned/pc/riverside/${member}`;

let family: PayingFamily;
let page: ComponentFixture<SubscribemonthlypaymentPage>;
let sent: readonly SentRequest[];

beforeEach(async () => {
  allowLoggedError('The payment was not confirmed');
  family = new PayingFamily();
  family.database.records.write(membershipsPath('sam'), {
    one: { IsActive: true, IsPaid: 'false' },
  });
  family.database.records.write(membershipsPath('mia'), { two: { IsActive: true, IsPaid: false } });
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
});

async function openPage(answers: unknown[], methods: readonly object[] = [method]): Promise<void> {
  let token = 0;
  sent = mockRequests({
    [gateways]: { status: 200, data: methods },
    get [tokens]() {
      return { id: `token-${++token}` };
    },
    get [subscribe]() {
      return answers.shift();
    },
  });
  page = await showPage(SubscribemonthlypaymentPage, given);
}

const element = () => page.nativeElement as HTMLElement;

async function payWithCard(): Promise<void> {
  await enterCard();
  element().querySelector<HTMLButtonElement>('.footer button')!.click();
  await waitUntilStable(page);
}

it('subscribes everyone who shares the membership, with a new card token each time', async () => {
  await openPage([{ status: 400 }, { status: 200, type: 'ANY' }]);
  await payWithCard();
  expect([toasts(), family.opened]).toEqual([['Payment declined, please try again...'], []]);
  await payWithCard();
  expect(family.opened).toEqual([['reset']]);
  const requests = sent.filter(({ endpoint }) => endpoint === subscribe);
  const body = (source: string) => ({
    ...{ amount: 0, description: 'Membership:Monthly:Sam Hartley', currency: 'GBP', source },
    ...{ parentclubKey: 'pc', clubKey: 'riverside', activityKey: 'tennis', setupKey: 'card' },
    ...{ memberKeys: ['sam', 'mia'], membershipSetupKey: 'family' },
    membershipAssignedKeys: ['one', 'two'],
  });
  expect(requests.map((request) => request.body)).toEqual([body('token-1'), body('token-2')]);
});

it.each([
  { when: 'the member declines', confirms: false, arrives: false, requests: 1 },
  { when: 'the member confirms', confirms: true, arrives: false, requests: 2 },
  { when: 'the first payment has arrived', confirms: true, arrives: true, requests: 1 },
])('asks before paying again after a lost response: $when', async (row) => {
  await openPage([new TypeError('Failed to fetch'), { status: 200 }]);
  const confirm = vi.spyOn(TestBed.inject(Overlays), 'confirm').mockImplementation(async () => {
    if (row.arrives)
      family.database.records.merge(`${membershipsPath('sam')}/one`, { IsPaid: true });
    return row.confirms;
  });
  await payWithCard();
  expect([toasts(), confirm.mock.calls]).toEqual([
    [expect.stringContaining("couldn't confirm your payment")],
    [],
  ]);
  await payWithCard();
  expect(confirm.mock.calls).toEqual([['Pay again?', expect.stringContaining('may have gone')]]);
  expect(sent.filter(({ endpoint }) => endpoint === subscribe)).toHaveLength(row.requests);
});

it('returns to the start without using the card if another phone has paid', async () => {
  await openPage([]);
  family.database.records.merge(`${membershipsPath('mia')}/two`, { IsPaid: true });
  await payWithCard();
  expect(toasts()).toEqual(['Family (Mia Hartley) has already been paid.']);
  expect(family.opened).toEqual([['reset']]);
  expect(sent.map(({ endpoint }) => endpoint)).toEqual([gateways]);
});

it("can't take a card if the venue has no card account", async () => {
  await openPage([], []);
  await payWithCard();
  expect(toasts()).toEqual(['Payment is not available, please try again...']);
  expect(sent.map(({ endpoint }) => endpoint)).toEqual([gateways]);
});

it('has no form when opened from a menu', async () => {
  page = await showPage(SubscribemonthlypaymentPage);
  expect(element().querySelector('input')).toBeNull();
});
