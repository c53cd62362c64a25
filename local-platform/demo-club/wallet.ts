/*
 * Builds the records behind the wallet pages: the club's top-up packages and accounts, and the
 * history of two members' wallets. The histories start as plain lists of movements, which
 * `history` turns into stored lines one by one, each made with the lines before it. Movements must
 * therefore be listed from oldest to newest.
 */
import { cashWalletPath, type CashWallet } from '../../src/club/wallet/cash-wallet.ts';
import type { WalletTransaction } from '../../src/services/web/nest/nest-wallet.ts';
import { cardAccount } from '../services/cards/card-account.ts';
import { walletLine, walletPath, type Movement } from '../services/wallet/wallet.ts';
import { daysFrom } from './days.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

const { parentClub, riverside, parkLane, sam, priya } = demoKeys;

/**
 * Shared by both venues. Each copy below adds its own `ClubKey`.
 */
const topUpAccount = {
  IsEnable: true,
  Properties: listOf('Property', [cardAccount]),
  PaymentSubCategory: listOf('CardType', [
    { PaymentGatewaySubCategoryCode: '5001', PaymentGatewaySubCategoryName: 'UK Debit' },
    { PaymentGatewaySubCategoryCode: '5000', PaymentGatewaySubCategoryName: 'UK Credit' },
  ]),
};
/**
 * Spread into the packages that members can buy. The opening week's package sets `IsActive` to
 * false instead.
 */
const onSale = { IsActive: true, IsEnable: true };

/** The packages for topping up a wallet, and the transactions in two members' wallets. */
export function wallet(today: Date): DemoRecords {
  // Amounts are positive, and `isPaidOut` marks the money that leaves. The year of courts adds up
  // to zero and ends 90 days ago, so the first wallet's later movements leave 52.5 - 12 + 3.5 + 5
  // - 8.5 = 40.5.
  return {
    [cashWalletPath(parentClub)]: {
      IsEnable: true,
      Module: listOf('WalletModule', [
        { Code: 102, IsEnable: true },
        { Code: 108, IsEnable: true },
      ]),
      Packages: listOf('Package', [
        { ...topUpPackage('Starter', 'For the occasional session', 20, 0), ...onSale },
        { ...topUpPackage('Regular', 'For a session every week', 50, 5), ...onSale },
        { ...topUpPackage('All season', 'For the whole family', 150, 10), ...onSale },
        {
          ...topUpPackage('Opening week', 'Only in our first week', 30, 20),
          IsActive: false,
          IsEnable: true,
        },
      ]),
      StripeConnect: listOf('TopUpAccount', [
        { ...topUpAccount, ClubKey: riverside },
        { ...topUpAccount, ClubKey: parkLane },
      ]),
    } satisfies CashWallet,
    [walletPath(sam)]: history([
      ...aYearOfCourts(today),
      { on: daysFrom(today, -62), amount: 52.5, source: 'Top-up, Regular' },
      { on: daysFrom(today, -40), amount: 12, isPaidOut: true, source: 'Court 2, Riverside' },
      { on: daysFrom(today, -23), amount: 3.5, source: 'Loyalty points' },
      { on: daysFrom(today, -16), amount: 5, source: 'n/a' },
      { on: daysFrom(today, -9), amount: 8.5, isPaidOut: true, source: 'Cardio Tennis' },
    ]),
    // Too little for most payments.
    [walletPath(priya)]: history([
      { on: daysFrom(today, -5), amount: 2, source: 'Welcome to QRN' },
    ]),
  };
}

/** A court every other week, and a package whenever the wallet is empty. */
function aYearOfCourts(today: Date): Movement[] {
  // Five seasons start on days -430, -360, -290, -220 and -150. Each tops up 52.5 and pays for
  // five courts at 10.5, which brings the wallet back to zero. The courts stay 14 days apart
  // across seasons too: day 60 of one is followed by day 70 + 4 = 74.
  return Array.from({ length: 5 }, (_, season) => -430 + season * 70).flatMap((day) => [
    { on: daysFrom(today, day), amount: 52.5, source: 'Top-up, Regular' },
    ...[4, 18, 32, 46, 60].map((later) => ({
      on: daysFrom(today, day + later),
      amount: 10.5,
      isPaidOut: true,
      source: later === 32 ? 'The Court, Park Lane' : 'Court 2, Riverside',
    })),
  ]);
}

function topUpPackage(
  DisplayName: string,
  Description: string,
  Amount: number,
  BonusPercent: number,
) {
  // The bonus is a percentage of the price. Regular gives 50 + 50 * 5 / 100 = 52.5, the amount of
  // the "Top-up, Regular" movements above, which must be changed with it.
  const TotalAmount = Amount + (Amount * BonusPercent) / 100;
  return { DisplayName, Description, Amount, BonusPercent, TotalAmount };
}

function history(movements: readonly Movement[]) {
  const lines: ReturnType<typeof walletLine>[] = [];
  // `walletLine` receives the lines so far, so this can't become a `map` over the movements alone.
  for (const movement of movements) lines.push(walletLine(lines, movement));
  return listOf('WalletLine', lines satisfies WalletTransaction[]);
}
