import type { Merge } from '../../../services/cloud/merge.ts';
import { asRecords } from '../../../services/cloud/parse-record.ts';
import { withoutNullish } from '../../../services/cloud/without-nullish.ts';
import type { DiscountLine } from '../amounts/discounts.ts';
import type { ChosenMethod } from '../method/payment-choice.ts';

/** The payment modes in the club's records. */
export type PaymentMode = 'Online' | 'Cash' | 'BACS' | 'Childcare';

/** The club verifies these payments itself before it marks them as paid. */
export type OfflinePaymentMode = Exclude<PaymentMode, 'Online'>;

/**
 * One attempt to pay. It's saved before any money moves. Its key becomes the transaction number in
 * all other records. Abandoned requests aren't deleted, and stay unpaid.
 */
export interface PaymentRequest {
  PaymentMode: PaymentMode;
  /** Only for card payments. */
  PaymentCardType?: string;
  /** The card surcharge. Only for card payments. */
  ExtraCharge?: string;
  TotalAmount: string;
  SubTotalAmount: string;
  IsPaid: boolean;
  /** The request's own key once it's paid, and empty before. */
  TransactionNo: string;
  OrderNo?: string;
}

/** The fields that are known before the payment. */
export type PaymentRequestFields = Omit<PaymentRequest, 'IsPaid' | 'TransactionNo'>;

/** `subTotal` is the amount without the card surcharge. */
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

/** For something that costs nothing. Its records show it as paid online. */
export function freeRequestFields(OrderNo: string): PaymentRequestFields {
  return {
    PaymentMode: 'Online',
    ExtraCharge: '0.00',
    TotalAmount: '0.00',
    SubTotalAmount: '0.00',
    OrderNo,
  };
}

/** A request with the key under which it will be saved. */
export interface KeyedPaymentRequest<Stored extends PaymentRequest = PaymentRequest> {
  /** `Session`, `HolidayCamp`, `Tournament/<key>` … */
  readonly kind: string;
  readonly key: string;
  readonly record: Stored;
}

export function paymentRequestsPath(kind: string): string {
  return `PaymentGatewayInfo/${kind}`;
}

export function requestPath({ kind, key }: Pick<KeyedPaymentRequest, 'kind' | 'key'>): string {
  return `${paymentRequestsPath(kind)}/${key}`;
}

/**
 * A request that needs no payment page, because there was nothing to pay. Its places are marked as
 * paid too.
 */
export function paidRequest<Request extends KeyedPaymentRequest>(request: Request): Request {
  const paid = { IsPaid: true, TransactionNo: request.key };
  const paidItems = (items: unknown) =>
    Object.fromEntries(
      Object.entries(asRecords(items)).map(([key, item]) => [key, { ...item, ...paid }]),
    );
  const places = Object.entries(request.record)
    .filter(([field]) => ['SessionDetails', 'CampDetails'].includes(field))
    .map(([field, items]) => [field, paidItems(items)]);
  const record = { ...request.record, ...Object.fromEntries(places), ...paid };
  return { ...request, record };
}

export function requestMerge(request: KeyedPaymentRequest): Merge {
  return { path: requestPath(request), fields: withoutNullish(request.record) };
}

/** A discount of a paid item, as the request stores it. */
export interface PaymentItemDiscount {
  DiscountName: string;
  DiscountType: DiscountLine['DiscountType'];
  /** The amount deducted. */
  DiscountApplied: string;
  /** The club's setting: "5", or "10 %". */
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

/** Creates a record with a new key for each child. Undefined for an empty list. */
export function underNewKeys<T>(
  children: readonly T[],
  newKey: () => string,
): Record<string, T> | undefined {
  return children.length
    ? Object.fromEntries(children.map((child) => [newKey(), child]))
    : undefined;
}
