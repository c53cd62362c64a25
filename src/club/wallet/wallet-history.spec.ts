import type { WalletTransaction } from '../../services/web/nest/nest-wallet.ts';
import { walletRows } from './wallet-history.ts';

it.each([
  { when: 'money came in', type: 2, source: 'Top-up', moved: 'in', says: 'Top-up' },
  { when: 'money went out', type: '1', source: 'Court 2', moved: 'out', says: 'Court 2' },
  { when: 'there is nothing to say', type: 2, source: 'n/a', moved: 'in', says: '' },
  { when: 'the source is missing', type: 2, source: undefined, moved: 'in', says: '' },
  { when: 'the type is unknown', type: 7, source: 'Top-up', moved: undefined, says: '' },
])('says "$says" when $when', ({ type, source, moved, says }) => {
  const UpdatedAt = '2027-03-05T09:30:00Z';
  const change = { UpdatedAt, transactionType: type, source, amount: 5, availableBalance: 12 };
  const rows = walletRows([change as unknown as WalletTransaction]);
  expect(rows).toMatchObject([{ moved, source: says, amount: 5, balance: 12 }]);
});
