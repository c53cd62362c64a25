import {
  type CashWallet,
  isWalletAccepted,
  offeredPackages,
  packageBonus,
  topUpAccount,
} from './cash-wallet.ts';

it.each<{ when: string; wallet: CashWallet | null; pays: boolean }>([
  {
    when: 'the club has switched it on',
    wallet: { Module: { a: { Code: 102, IsEnable: true } } },
    pays: true,
  },
  {
    when: 'the code is a text',
    wallet: { Module: { a: { Code: '102', IsEnable: true } } },
    pays: true,
  },
  {
    when: 'it is switched off',
    wallet: { Module: { a: { Code: 102, IsEnable: false } } },
    pays: false,
  },
  {
    when: 'only courts take it',
    wallet: { Module: { a: { Code: 108, IsEnable: true } } },
    pays: false,
  },
  { when: 'the club names no features', wallet: { IsEnable: true }, pays: false },
  { when: 'the club has no wallet', wallet: null, pays: false },
])('pays for weekly sessions when $when: $pays', ({ wallet, pays }) => {
  expect(isWalletAccepted(wallet, 'weekly sessions')).toBe(pays);
});

it.each([
  {
    when: 'the club has switched it on',
    wallet: { Module: { a: { Code: 108, IsEnable: true } } },
    pays: true,
  },
  {
    when: 'the club names only sessions',
    wallet: { Module: { a: { Code: 102, IsEnable: true } } },
    pays: false,
  },
  { when: 'the club has no wallet', wallet: null, pays: true },
])('pays for courts when $when: $pays', ({ wallet, pays }) => {
  expect(isWalletAccepted(wallet, 'courts')).toBe(pays);
});

it('offers the packages that are both active and enabled', () => {
  const box = { DisplayName: 'Ten', Amount: 10 };
  const Packages = {
    a: { ...box, IsActive: true, IsEnable: false },
    b: { ...box, IsActive: true, IsEnable: true },
    c: { ...box, IsActive: false, IsEnable: true },
    d: { ...box },
  };
  expect(offeredPackages({ Packages }).map(({ Key }) => Key)).toEqual(['b']);
  expect(offeredPackages({})).toEqual([]);
});

it.each([
  { Amount: 50, BonusPercent: 10, bonus: '5.00' },
  { Amount: '12.50', BonusPercent: '5', bonus: '0.63' },
  { Amount: 20, BonusPercent: undefined, bonus: '0.00' },
  { Amount: undefined, BonusPercent: 10, bonus: undefined },
])('adds $bonus to $Amount at $BonusPercent per cent', ({ bonus, ...amounts }) => {
  expect(packageBonus({ DisplayName: 'One', ...amounts })).toBe(bonus);
});

it('takes what members pay in on the first enabled account of their venue', () => {
  const StripeConnect = {
    a: { ClubKey: 'riverside', IsEnable: false },
    b: { ClubKey: 'park', IsEnable: true },
    c: { ClubKey: 'riverside', IsEnable: true, Properties: { one: { Currency: 'GBP' } } },
  };
  expect(topUpAccount({ StripeConnect }, 'riverside')).toBe(StripeConnect.c);
  expect(topUpAccount({ StripeConnect }, 'hilltop')).toBeUndefined();
});
