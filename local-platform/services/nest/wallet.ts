import { cardCheckout } from '../../card-page/checkout.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { walletHistory } from '../wallet/wallet.ts';
import { done } from './answer.ts';

const walletBalance: Endpoint = ({ stars: [member = ''] }, { database }) => {
  const last = walletHistory(database, member).at(-1);
  return done({ updatedBalance: last?.availableBalance ?? 0, lastUpdatedOn: last?.UpdatedAt });
};

const transactions: Endpoint = ({ stars: [member = ''] }, { database }) =>
  done(walletHistory(database, member).reverse());

export const wallet: Endpoints = {
  'GET /wallet/*': walletBalance,
  'GET /wallet/transactions/*': transactions,
  'POST /wallet/paymentsession': cardCheckout('wallet', 'id'),
};
