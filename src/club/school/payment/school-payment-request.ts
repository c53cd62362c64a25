/*
 * Builds the record that asks for payment of a school place, and the database merges that follow
 * from it. The place is first turned into an item of the request. The merges are later made from
 * that item alone, so the request carries every key needed to find the copies of the place again.
 */
import type { Merge } from '../../../services/cloud/merge.ts';
import { paidStatusFields } from '../../payment/request/paid-status-fields.ts';
import type {
  KeyedPaymentRequest,
  PaymentRequest,
  PaymentRequestFields,
} from '../../payment/request/payment-request.ts';
import { type PlaceItem, placeItem } from '../../payment/request/place-item.ts';
import { mergesForAllCopies, type PlaceCopyPaths } from '../../place/place-copies.ts';
import { copiesToPay, type SchoolPlaceToPay } from './school-place-to-pay.ts';

/** Always pays for one place, at the session's fee. */
export interface SchoolPaymentRequest extends PaymentRequest {
  /**
   * The key of the item is newly generated and isn't the key of the session or the member.
   */
  SessionDetails: Record<string, SchoolPaymentItem>;
}

export interface SchoolPaymentItem extends PlaceItem {
  /** Whether the member's copy of the place is stored under `SchoolMember`. */
  IsSchoolSessionMember: boolean;
  SessionSchoolKey: string;
}

export type SchoolRequest = KeyedPaymentRequest<SchoolPaymentRequest>;

export function schoolPaymentRequest(
  fields: PaymentRequestFields,
  place: SchoolPlaceToPay,
  { paymentDate, newKey }: { readonly paymentDate: string; readonly newKey: () => string },
): SchoolRequest {
  // The item and the request get separate keys, so `newKey` runs twice, first for the item.
  const SessionDetails = { [newKey()]: schoolPaymentItem(place, paymentDate) };
  // The fixed fields come after the spread, so a new request starts as unpaid whatever `fields`
  // holds.
  const record = { ...fields, IsPaid: false, TransactionNo: '', SessionDetails };
  return { kind: 'SchoolSession', key: newKey(), record };
}

export function schoolPaymentItem(place: SchoolPlaceToPay, paymentDate: string): SchoolPaymentItem {
  // These defaults replace only undefined. A place without a fee is requested at "0.00".
  const { $key: SessionKey, SessionFee = '0.00', FinancialYearKey = '', SchoolKey = '' } = place;
  // The fields after the spread win over those of `placeItem`: the whole fee is paid, without a
  // discount.
  return {
    ...placeItem({ ...place, SessionKey, SessionFee, FinancialYearKey }, paymentDate),
    AmountPaid: SessionFee,
    IsSchoolSessionMember: place.IsSchoolMember,
    SessionSchoolKey: SchoolKey,
    DiscountAmount: '0',
  };
}

/** Marks all copies of the place as paid, or as pending if it wasn't paid by card. */
export function schoolPaidMerges(
  { key, record }: SchoolRequest,
  date: string,
  cashPayTo = '',
): Merge[] {
  // The request's key goes into the payment, which ties the paid status to this request.
  const payment = { mode: record.PaymentMode, cashPayTo, requestKey: key, date };
  return Object.values(record.SessionDetails).flatMap((item) =>
    mergesForAllCopies(
      copiesOf(item),
      paidStatusFields(payment, item.SessionFee, item.DiscountAmount),
    ),
  );
}

/** Saves the member's message with the place. */
export function schoolComment({ record }: SchoolRequest, message: string): Merge[] {
  // The path ends in the item's key, which is new for each request, so messages from two requests
  // get different paths.
  return Object.entries(record.SessionDetails).flatMap(([key, item]) =>
    mergesForAllCopies(copiesOf(item), { Comments: message }, `CommentsByUser/${key}`),
  );
}

/**
 * Reverses the renaming in `schoolPaymentItem`: `SessionKey` becomes `$key` again, and
 * `IsSchoolSessionMember` becomes `IsSchoolMember`. Both are needed to work out the paths.
 */
export function copiesOf(item: SchoolPaymentItem): PlaceCopyPaths {
  return copiesToPay({
    ...item,
    $key: item.SessionKey,
    MemberClubKey: item.MemberClubKey ?? '',
    IsSchoolMember: item.IsSchoolSessionMember,
  });
}
