import { TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { allowLoggedError } from '../../testing/logged-errors.ts';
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
    when: 'the platform has it as a number',
    answer: { data: { updatedBalance: 12.5 } },
    amount: '12.50',
  },
  {
    when: 'the platform has it as a text',
    answer: { data: { updatedBalance: '7' } },
    amount: '7.00',
  },
  { when: 'the platform knows of no wallet', answer: { status: 200 }, amount: undefined },
  { when: 'the platform can not be asked', answer: new Error('No connection'), amount: '0.00' },
])('has $amount when $when', async ({ answer, amount }) => {
  mockRequests({ [`GET ${clubSettings.production.nestURL}/wallet/sam`]: answer });
  allowLoggedError('The balance of the wallet is not known');
  expect((await TestBed.inject(Wallets).balance(sam))?.amount).toBe(amount);
});
