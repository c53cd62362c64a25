/*
 * Answers a member's wallet balance and history from the same stored list, and passes payments
 * into the wallet to the card checkout.
 */
import { cardCheckout } from '../../card-page/checkout.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { walletHistory } from '../wallet/wallet.ts';
import { ok } from './responses.ts';

const walletBalance: Endpoint = ({ pathParams: [member = ''] }, { database }) => {
  // The last entry carries the running balance, so nothing is added up. An empty history gives 0
  // and no update time.
  const last = walletHistory(database, member).at(-1);
  return ok({ updatedBalance: last?.availableBalance ?? 0, lastUpdatedOn: last?.UpdatedAt });
};

const transactions: Endpoint = ({ pathParams: [member = ''] }, { database }) =>
  ok(walletHistory(database, member).reverse());

export const wallet: Endpoints = {
  'GET /wallet/*': walletBalance,
  'GET /wallet/transactions/*': transactions,
  'POST /wallet/paymentsession': cardCheckout('wallet', 'id'),
};
