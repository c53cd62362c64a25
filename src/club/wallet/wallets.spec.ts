/*
 * Checks that Wallets.balance gives the amount as text with two decimals, with the platform's
 * reply mocked.
 */
import { TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { mockRequests } from '../../testing/mock-requests.ts';
import { Wallets } from './wallets.ts';

const sam = {
  kind: 'member',
  parentClubKey: 'pc',
  clubKey: 'riverside',
  memberKey: 'sam',
} as const;

it.each([
  {
    when: 'the balance is a number',
    response: { data: { updatedBalance: 12.5 } },
    amount: '12.50',
  },
  {
    when: 'the balance is text',
    response: { data: { updatedBalance: '7' } },
    amount: '7.00',
  },
  { when: 'the member has no wallet', response: { status: 200 }, amount: undefined },
])('the balance is $amount when $when', async ({ response, amount }) => {
  // The last case has a status but no data, so balance returns undefined and the optional chaining
  // below passes that on.
  mockRequests({ [`GET ${clubSettings.nestURL}/wallet/sam`]: response });
  expect((await TestBed.inject(Wallets).balance(sam))?.amount).toBe(amount);
});
