import type { Amount } from '../../money/money.ts';

/** The payment methods that the app knows by name. */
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
export interface PaymentSetup {
  PaymentGatewayName: GatewayName;
  /** What the setup serves, such as "Session Management" or "Court Booking". */
  SetupType?: string;
  IsActive?: boolean;
  /** What courts go by, in place of `IsActive`. */
  IsEnable?: boolean;
  PaymentSubCategory?: Record<string, CardType>;
  Properties?: Record<string, GatewayProperties>;
}

export interface CardType {
  PaymentGatewaySubCategoryCode: string | number;
  PaymentGatewaySubCategoryName: string;
}

/** The account that takes the money. */
export interface GatewayProperties {
  /**
   * For a card account the key under which the card service makes tokens. For others it is for the
   * platform alone. It goes into no log and no other request.
   */
  SharedSecret?: string;
  MerchantID?: string;
  /** The card account's id. */
  UserId?: string;
  Currency?: string;
}

/** What a club adds for a kind of card. */
export interface Charge {
  ChargeCode: string | number;
  AbsoluteValue?: Amount;
  /** In per cent. */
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

/** The currency in which a method takes money; none where its setup names none. */
export function gatewayCurrency(setup: Pick<PaymentSetup, 'Properties'>): string | undefined {
  return gatewayAccount(setup)?.Currency;
}

/** The account that a method pays into; none where its setup names none. */
export function gatewayAccount(
  setup: Pick<PaymentSetup, 'Properties'> | undefined,
): GatewayProperties | undefined {
  return Object.values(setup?.Properties ?? {})[0];
}
