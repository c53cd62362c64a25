import { asRecords } from '../../services/cloud/parse-record.ts';
import { recordsWithKeys } from '../../services/lists/keyed-records.ts';
import { type Amount, asMoney, isSameAmount, moneyText, percentage } from '../money/money.ts';
import { gatewayCurrency, type PaymentSetup } from '../payment/method/payment-setup.ts';

/** The club's wallet settings, as its administrators set them up. */
export interface CashWallet {
  /** Whether the club offers the wallet to its members. */
  IsEnable?: boolean;
  /** The features that members can pay for from the wallet. */
  Module?: Record<string, WalletModule>;
  /** What members can buy to top up their wallet. */
  Packages?: Record<string, WalletPackage>;
  /** The card accounts that receive the top-ups, one for each venue. */
  StripeConnect?: Record<string, TopUpAccount>;
}

export interface WalletModule {
  Code: number | string;
  IsEnable?: boolean;
}

export interface WalletPackage {
  DisplayName: string;
  Description?: string;
  /** What the member pays. */
  Amount: Amount;
  BonusPercent?: Amount;
  /** The amount with the bonus, as the administrators entered it. */
  TotalAmount?: Amount;
  IsActive?: boolean;
  IsEnable?: boolean;
}

export interface TopUpAccount extends Pick<PaymentSetup, 'PaymentSubCategory' | 'Properties'> {
  ClubKey: string;
  IsEnable?: boolean;
}

export function cashWalletPath(parentClubKey: string): string {
  return `StandardCode/Wallet/CashWallet/${parentClubKey}`;
}

const moduleCodes = { 'weekly sessions': 102, courts: 108 } as const;
export type WalletFeature = keyof typeof moduleCodes;

/**
 * False for a feature that the club's settings don't list. If the club has no settings at all,
 * courts still accept the wallet.
 */
export function isWalletAccepted(
  wallet: CashWallet | null | undefined,
  feature: WalletFeature,
): boolean {
  if (!wallet) return feature === 'courts';
  const module = Object.values(asRecords<WalletModule>(wallet.Module)).find(
    ({ Code }) => Number(Code) === moduleCodes[feature],
  );
  return module?.IsEnable === true;
}

/** A package that members can buy now. */
export interface OfferedPackage extends WalletPackage {
  Key: string;
}

export function offeredPackages(wallet: CashWallet): OfferedPackage[] {
  return recordsWithKeys(asRecords<WalletPackage>(wallet.Packages)).filter(isOffered);
}

/** Nobody can pay for a package without a price. */
export function isOffered({ IsActive, IsEnable, Amount }: WalletPackage): boolean {
  return IsActive === true && IsEnable === true && asMoney(Amount)?.gt(0) === true;
}

/** The bonus as an amount of money: "2.50". */
export function packageBonus({ Amount, BonusPercent }: WalletPackage): string | undefined {
  return moneyText(
    asMoney(Amount)
      ?.times(percentage(BonusPercent) ?? 0)
      .div(100),
  );
}

/** What members compare when they choose a package, by its name on the screen. */
const comparedAmounts: Readonly<Record<string, (pack: WalletPackage) => Amount>> = {
  price: ({ Amount }) => Amount,
  bonus: packageBonus,
  total: ({ TotalAmount }) => TotalAmount,
};

/** The names of the amounts that differ: "bonus" and "total". */
export function packageChanges(shown: WalletPackage, current: WalletPackage): string[] {
  return Object.entries(comparedAmounts)
    .filter(([, amountOf]) => !isSameAmount(amountOf(shown), amountOf(current)))
    .map(([name]) => name);
}

/** The account that receives the top-ups of a venue's members. */
export function topUpAccount(
  wallet: CashWallet,
  clubKey: string,
): (TopUpAccount & { Key: string }) | undefined {
  return recordsWithKeys(asRecords<TopUpAccount>(wallet.StripeConnect)).find(
    ({ ClubKey, IsEnable }) => ClubKey === clubKey && IsEnable === true,
  );
}

/** Whether a venue's members can buy a package. */
export function canTopUp(wallet: CashWallet, clubKey: string): boolean {
  const account = topUpAccount(wallet, clubKey);
  return !!account && !!gatewayCurrency(account) && offeredPackages(wallet).length > 0;
}
