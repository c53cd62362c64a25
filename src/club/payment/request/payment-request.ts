import type { Merge } from '../../../services/cloud/merge.ts';
import { withoutNullish } from '../../../services/cloud/without-nullish.ts';
import type { DiscountLine } from '../dues/discounts.ts';
import type { ChosenMethod } from '../method/payment-choice.ts';

/** How a payment is made, as the club's records name it. */
export type PaymentMode = 'Online' | 'Cash' | 'BACS' | 'Childcare';

/** The modes that the club checks itself before it calls a payment paid. */
export type OfflinePaymentMode = Exclude<PaymentMode, 'Online'>;

/**
 * One attempt to pay. It is written before any money moves; its key is the payment's transaction
 * number everywhere else. Nobody deletes it, and an abandoned attempt stays unpaid.
 */
export interface PaymentRequest {
  PaymentMode: PaymentMode;
  /** Name of the chosen card type, on payments by card. */
  PaymentCardType?: string;
  /** The card surcharge, on payments by card. */
  ExtraCharge?: string;
  TotalAmount: string;
  SubTotalAmount: string;
  IsPaid: boolean;
  /** Its own key once it is paid. */
  TransactionNo: string;
  OrderNo?: string;
}

/** What is known of a payment before its request is written. */
export type PaymentRequestFields = Omit<PaymentRequest, 'IsPaid' | 'TransactionNo'>;

/** Of a payment by card, whatever it pays; `subTotal` is without the card's surcharge. */
export function cardRequestFields(
  { cardTypeName, surcharge, total }: ChosenMethod,
  subTotal: string,
  OrderNo: string,
): PaymentRequestFields {
  return {
    PaymentMode: 'Online',
    PaymentCardType: cardTypeName,
    ExtraCharge: surcharge,
    TotalAmount: total,
    SubTotalAmount: subTotal,
    OrderNo,
  };
}

/** A request with its place, which is known before it is written. */
export interface KeyedPaymentRequest<Stored extends PaymentRequest = PaymentRequest> {
  /** `Session`, `HolidayCamp`, `Tournament/<key>` … */
  readonly kind: string;
  readonly key: string;
  readonly record: Stored;
}

/** Where requests of a kind lie. */
export function paymentRequestsPath(kind: string): string {
  return `PaymentGatewayInfo/${kind}`;
}

export function requestPath({ kind, key }: Pick<KeyedPaymentRequest, 'kind' | 'key'>): string {
  return `${paymentRequestsPath(kind)}/${key}`;
}

export function requestMerge(request: KeyedPaymentRequest): Merge {
  return { path: requestPath(request), fields: withoutNullish(request.record) };
}

/** A discount of a paid item, as the request stores it. */
export interface PaymentItemDiscount {
  DiscountName: string;
  DiscountType: DiscountLine['DiscountType'];
  /** The money taken off. */
  DiscountApplied: string;
  /** The value that the club has set. */
  Discount: string;
}

export function itemDiscount(line: DiscountLine): PaymentItemDiscount {
  return {
    DiscountName: line.Label,
    DiscountType: line.DiscountType,
    DiscountApplied: line.DiscountAmount,
    Discount: line.ValueOfDeduction,
  };
}

/** A record's children under new keys, in the given order; none for an empty list. */
export function underNewKeys<T>(
  children: readonly T[],
  newKey: () => string,
): Record<string, T> | undefined {
  return children.length
    ? Object.fromEntries(children.map((child) => [newKey(), child]))
    : undefined;
}
