import { asRecords } from '../../services/cloud/parse-record.ts';
import { recordsWithKeys } from '../../services/lists/keyed-records.ts';
import { type Amount, decimal, moneyText } from '../money/money.ts';
import type { PaymentSetup } from '../payment/method/payment-setup.ts';

/** How members pay money in and spend it, as the club's administrators have set it up. */
export interface CashWallet {
  /** Whether the club offers the wallet to its members. */
  IsEnable?: boolean;
  /** The features that take money from the wallet. */
  Module?: Record<string, WalletModule>;
  /** What members can buy to fill it. */
  Packages?: Record<string, WalletPackage>;
  /** The card accounts that take the money for it, each for a venue. */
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
  /** In per cent of the amount. */
  BonusPercent?: Amount;
  /** What it comes to with the bonus, as the administrators have put it down. */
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
 * Whether members can pay for the feature from the wallet; not where the club names no such thing.
 * Courts offer it also in a club that has set up none.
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

/** A package that members can buy now, with its key. */
export interface OfferedPackage extends WalletPackage {
  Key: string;
}

export function offeredPackages(wallet: CashWallet): OfferedPackage[] {
  return recordsWithKeys(asRecords<WalletPackage>(wallet.Packages)).filter(isOffered);
}

export function isOffered({ IsActive, IsEnable }: WalletPackage): boolean {
  return IsActive === true && IsEnable === true;
}

/** What the package adds to its price, "2.50". */
export function packageBonus({ Amount, BonusPercent }: WalletPackage): string | undefined {
  return moneyText(
    decimal(Amount)
      ?.times(decimal(BonusPercent) ?? 0)
      .div(100),
  );
}

/** The account that takes money for the wallet from the members of a venue, with its key. */
export function topUpAccount(
  wallet: CashWallet,
  clubKey: string,
): (TopUpAccount & { Key: string }) | undefined {
  return recordsWithKeys(asRecords<TopUpAccount>(wallet.StripeConnect)).find(
    ({ ClubKey, IsEnable }) => ClubKey === clubKey && IsEnable === true,
  );
}
