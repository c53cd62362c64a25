import { cardCheckout } from '../../card-page/checkout.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { walletHistory } from '../wallet/wallet.ts';
import { done } from './answer.ts';

const walletBalance: Endpoint = ({ path }, { database }) => {
  const last = walletHistory(database, memberIn(path)).at(-1);
  return done({ updatedBalance: last?.availableBalance ?? 0, lastUpdatedOn: last?.UpdatedAt });
};

const transactions: Endpoint = ({ path }, { database }) =>
  done(walletHistory(database, memberIn(path)).reverse());

function memberIn(path: string): string {
  return path.split('/').pop()!;
}

export const wallet: Endpoints = {
  'GET /wallet/*': walletBalance,
  'GET /wallet/transactions/*': transactions,
  'POST /wallet/paymentsession': cardCheckout('wallet', 'id'),
};
