/*
 * Sells wallet packages by card. Each step finds the package again from the order's `packageId`,
 * so the price and the money added come from the club's records and not from the order. `invoice`
 * and `settle` need an order that `validate` has accepted, because they expect the package to be
 * found.
 */
import { moneyText } from '../../../src/club/money/money.ts';
import {
  type CashWallet,
  cashWalletPath,
  offeredPackages,
  topUpAccount,
} from '../../../src/club/wallet/cash-wallet.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { type Fields, textOf } from '../fields.ts';
import type { PaymentHandler } from '../payments/payment-handler.ts';
import { contactOf } from '../people.ts';
import { addToWallet } from './wallet.ts';

/** Packages that add money to a member's wallet. */
export const topUp: PaymentHandler = {
  validate(order, { database }) {
    const wallet = walletOf(order, database);
    if (!chosenPackage(order, database)) return 'This package is no longer on sale.';
    return topUpAccount(wallet, textOf(order['clubKey']))
      ? undefined
      : "You can't top up your wallet at your venue.";
  },

  invoice(order, { database }) {
    const { DisplayName, Amount } = chosenPackage(order, database)!;
    const parentClub = textOf(order['parentclubKey']);
    const payer = contactOf(database, parentClub, textOf(order['memberKey']));
    const amount = moneyText(Amount) ?? '0.00';
    return {
      parentClub,
      payer,
      orderNumber: '',
      lines: [{ description: `Wallet top-up, ${DisplayName}`, forMember: payer.name, amount }],
      charge: '0.00',
      total: amount,
    };
  },

  settle(order, { database }) {
    const { DisplayName, Amount, TotalAmount } = chosenPackage(order, database)!;
    const member = textOf(order['memberKey']);
    // The member can get more than the price: in the wallet tests, the package "Regular" costs
    // 50.00 and adds 52.50. Without a `TotalAmount`, the price itself is added.
    addToWallet(database, member, TotalAmount ?? Amount, `Top-up, ${DisplayName}`);
  },
};

function walletOf({ parentclubKey }: Fields, database: RecordTree): CashWallet {
  const wallet = database.read<CashWallet>(cashWalletPath(textOf(parentclubKey))) ?? {};
  // A copy, because `offeredPackages` adds keys to the packages.
  return structuredClone(wallet);
}

/**
 * Searches only the packages on offer, so one that exists but is no longer offered gives
 * undefined, just like an unknown key.
 */
function chosenPackage(order: Fields, database: RecordTree) {
  return offeredPackages(walletOf(order, database)).find(
    ({ Key }) => Key === textOf(order['packageId']),
  );
}
