import type { Amount } from '../../money/money.ts';

export type GatewayName =
  | 'StripeConnect'
  | 'Stripe'
  | 'RealEx'
  | 'paytm'
  | 'PayPal'
  | 'BACS'
  | 'Cash'
  | 'Childcare'
  | 'CashTopup';

/** A payment method that a club offers for an activity. */
export interface PaymentSetup<Name extends GatewayName = GatewayName> {
  PaymentGatewayName: Name;
  /** What the setup is for, such as "Session Management" or "Court Booking". */
  SetupType?: string;
  IsActive?: boolean;
  /** Courts use this in place of `IsActive`. */
  IsEnable?: boolean;
  PaymentSubCategory?: Record<string, CardType>;
  Properties?: Record<string, GatewayProperties>;
}

export interface CardType {
  PaymentGatewaySubCategoryCode: string | number;
  PaymentGatewaySubCategoryName: string;
}

/** The account that receives the money. */
export interface GatewayProperties {
  /**
   * For card accounts, this key creates card tokens. For all others, only the platform needs it.
   * Never log it or add it to any other request.
   */
  SharedSecret?: string;
  MerchantID?: string;
  /** The card account's id. */
  UserId?: string;
  Currency?: string;
}

/** A club's surcharge for a card type. */
export interface Charge {
  ChargeCode: string | number;
  AbsoluteValue?: Amount;
  /** "2.5" means 2.5%. */
  PercentageValue?: Amount;
}

export interface ActivityKeys {
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  readonly ActivityKey: string;
}

export function paymentSetupsPath({ ParentClubKey, ClubKey, ActivityKey }: ActivityKeys): string {
  return `Activity/${ParentClubKey}/${ClubKey}/${ActivityKey}/PaymentSetup`;
}

export function chargesPath({ ParentClubKey, ClubKey }: ActivityKeys): string {
  return `Club/Type2/${ParentClubKey}/${ClubKey}/Charges`;
}

export function gatewayCurrency(setup: Pick<PaymentSetup, 'Properties'>): string | undefined {
  return gatewayAccount(setup)?.Currency;
}

export function gatewayAccount(
  setup: Pick<PaymentSetup, 'Properties'> | undefined,
): GatewayProperties | undefined {
  return Object.values(setup?.Properties ?? {})[0];
}
