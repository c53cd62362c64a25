/*
 * Checks the rules of the cash wallet: which features accept it, which packages are on sale, what
 * bonus they bring and which account takes the top-ups. The tests pass in small wallet objects and
 * compare the results, mostly from tables of cases. `account` and `pack` are a valid pair that
 * cases change in one respect, so that a refusal has a single cause.
 */
import {
  canTopUp,
  type CashWallet,
  isWalletAccepted,
  offeredPackages,
  packageBonus,
  packageChanges,
  topUpAccount,
  type WalletPackage,
} from './cash-wallet.ts';

it.each<{ when: string; wallet: CashWallet | null; accepted: boolean }>([
  {
    when: 'the club has switched it on',
    wallet: { Module: { a: { Code: 102, IsEnable: true } } },
    accepted: true,
  },
  {
    when: 'the code is stored as text',
    wallet: { Module: { a: { Code: '102', IsEnable: true } } },
    accepted: true,
  },
  {
    when: 'it is switched off',
    wallet: { Module: { a: { Code: 102, IsEnable: false } } },
    accepted: false,
  },
  {
    when: 'only courts take it',
    wallet: { Module: { a: { Code: 108, IsEnable: true } } },
    accepted: false,
  },
  { when: 'the settings list no features', wallet: { IsEnable: true }, accepted: false },
  { when: 'the club has no wallet', wallet: null, accepted: false },
])('is accepted for weekly sessions when $when: $accepted', ({ wallet, accepted }) => {
  // A club without a wallet refuses here but accepts for courts below, so the two features need
  // separate tables.
  expect(isWalletAccepted(wallet, 'weekly sessions')).toBe(accepted);
});

it.each([
  {
    when: 'the club has switched it on',
    wallet: { Module: { a: { Code: 108, IsEnable: true } } },
    accepted: true,
  },
  {
    when: 'the settings only list sessions',
    wallet: { Module: { a: { Code: 102, IsEnable: true } } },
    accepted: false,
  },
  { when: 'the club has no wallet', wallet: null, accepted: true },
])('is accepted for courts when $when: $accepted', ({ wallet, accepted }) => {
  // Courts look for code 108 and weekly sessions for 102, so a list with only the other code
  // refuses.
  expect(isWalletAccepted(wallet, 'courts')).toBe(accepted);
});

const account = { ClubKey: 'riverside', IsEnable: true, Properties: { one: { Currency: 'GBP' } } };
const pack = { DisplayName: 'Ten', Amount: 10, IsActive: true, IsEnable: true };

it.each([
  { when: 'it is active and enabled', change: {}, isOffered: true },
  { when: 'its price is a text', change: { Amount: '£10' }, isOffered: true },
  { when: 'it is switched off', change: { IsEnable: false }, isOffered: false },
  { when: 'it has ended', change: { IsActive: false }, isOffered: false },
  { when: 'it has no set price', change: { Amount: 'on request' }, isOffered: false },
  { when: 'it costs nothing', change: { Amount: 0 }, isOffered: false },
])('offers a package if $when: $isOffered', ({ change, isOffered }) => {
  const wallet = { Packages: { a: { ...pack, ...change } }, StripeConnect: { account } };
  // The account is valid in each case, so `canTopUp` has to follow the package alone.
  expect(offeredPackages(wallet).map(({ Key }) => Key)).toEqual(isOffered ? ['a'] : []);
  expect(canTopUp(wallet, 'riverside')).toBe(isOffered);
});

it.each([
  { who: 'a member of another venue', clubKey: 'park', accounts: { account } },
  { who: 'a member without a venue', clubKey: '', accounts: { account } },
  {
    who: 'members if the card account has no currency',
    clubKey: 'riverside',
    accounts: { account: { ...account, Properties: {} } },
  },
])("doesn't offer top-ups to $who", ({ clubKey, accounts }) => {
  // The package is on sale in each case, so the refusal comes from the account: no `ClubKey`
  // equals 'park' or an empty key, and an account without a currency can't take a payment.
  expect(canTopUp({ Packages: { a: pack }, StripeConnect: accounts }, clubKey)).toBe(false);
});

it.each([
  { Amount: 50, BonusPercent: 10, bonus: '5.00' },
  { Amount: '12.50', BonusPercent: '5', bonus: '0.63' },
  { Amount: '£50', BonusPercent: '10%', bonus: '5.00' },
  { Amount: 20, BonusPercent: undefined, bonus: '0.00' },
  { Amount: undefined, BonusPercent: 10, bonus: undefined },
])('the bonus on $Amount at $BonusPercent per cent is $bonus', ({ bonus, ...amounts }) => {
  // For 12.50 at 5 per cent, 12.50 × 5 / 100 is 0.625, which becomes '0.63'. A missing percentage
  // counts as 0, but a missing price gives no bonus at all.
  expect(packageBonus({ DisplayName: 'One', ...amounts })).toBe(bonus);
});

it("uses the first enabled account of the member's venue for top-ups", () => {
  const StripeConnect = {
    a: { ClubKey: 'riverside', IsEnable: false },
    b: { ClubKey: 'park', IsEnable: true },
    c: { ClubKey: 'riverside', IsEnable: true, Properties: { one: { Currency: 'GBP' } } },
  };
  // `a` is switched off and `b` belongs to another venue, so the search passes both.
  expect(topUpAccount({ StripeConnect }, 'riverside')).toBe(StripeConnect.c);
  expect(topUpAccount({ StripeConnect }, 'hilltop')).toBeUndefined();
});

it.each<{ change: Partial<WalletPackage>; changes: string[] }>([
  { change: { Amount: '£150.00', BonusPercent: '10%', TotalAmount: '165' }, changes: [] },
  { change: { Description: 'For everyone' }, changes: [] },
  { change: { BonusPercent: 0, TotalAmount: 150 }, changes: ['bonus', 'total'] },
  { change: { BonusPercent: undefined }, changes: ['bonus'] },
  { change: { TotalAmount: 160 }, changes: ['total'] },
  { change: { Amount: 165, BonusPercent: 0 }, changes: ['price', 'bonus'] },
])('notices the new $changes after $change', ({ change, changes }) => {
  // The bonus shown is 150 × 10 / 100 = 15.00. With a price of 165 and no bonus, the total stays
  // 165, so only the price and the bonus are named.
  const shown = { ...pack, Amount: 150, BonusPercent: 10, TotalAmount: 165 };
  expect(packageChanges(shown, { ...shown, ...change })).toEqual(changes);
});
