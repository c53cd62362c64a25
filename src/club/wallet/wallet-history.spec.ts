/*
 * Checks how walletRows turns one transaction into a row, with a table of cases for the source and
 * the direction.
 */
import type { WalletTransaction } from '../../services/web/nest/nest-wallet.ts';
import { walletRows } from './wallet-history.ts';

it.each([
  { when: 'money came in', type: 2, source: 'Top-up', moved: 'in', shown: 'Top-up' },
  { when: 'money went out', type: '1', source: 'Court 2', moved: 'out', shown: 'Court 2' },
  { when: 'the source is "n/a"', type: 2, source: 'n/a', moved: 'in', shown: '' },
  { when: 'the source is missing', type: 2, source: undefined, moved: 'in', shown: '' },
  { when: 'the type is unknown', type: 7, source: 'Top-up', moved: undefined, shown: '' },
  {
    when: 'the amount is missing',
    amount: null,
    source: 'Top-up',
    moved: undefined,
    shown: 'Top-up',
  },
])('shows the source "$shown" when $when', ({ type = 2, amount = 5, source, moved, shown }) => {
  const UpdatedAt = '2027-03-05T09:30:00Z';
  // The defaults above replace only undefined, so the null amount stays null here. The cast lets
  // in types and amounts that WalletTransaction may not allow.
  const transaction = { UpdatedAt, transactionType: type, source, amount, availableBalance: 12 };
  const rows = walletRows([transaction as unknown as WalletTransaction]);
  expect(rows).toMatchObject([{ moved, source: shown, amount, balance: 12 }]);
});
