import type { CalendarDay } from '../../../services/calendar/calendar-day.ts';
import type { Merge } from '../../../services/cloud/merge.ts';
import { asRecords } from '../../../services/cloud/parse-record.ts';
import type { PersonKeys } from '../../member/person-record.ts';
import { kindFromSignedUpType, signedUpType } from '../../member/signed-up-type.ts';
import { type Amount, difference, type Money, moneyText, sumOf } from '../../money/money.ts';
import {
  itemDiscount,
  type KeyedPaymentRequest,
  type PaymentItemDiscount,
  type PaymentRequest,
  type PaymentRequestFields,
  underNewKeys,
} from '../../payment/request/payment-request.ts';
import {
  mergesForAllCopies,
  mergesForCopies,
  type PlaceCopyPaths,
} from '../../place/place-copies.ts';
import { dueSessions } from '../basket/camp-discounts.ts';
import type { CheckoutCamp } from '../basket/checkout-camp.ts';
import { sessionPrice } from '../camp-price.ts';
import { campPlacePaths, type MemberHolidayCamp } from '../member-camp.ts';

/** Pays for all places that the member has ticked in the basket. */
interface CampPaymentRequest extends PaymentRequest {
  CampDetails: Record<string, CampPaymentItem>;
}

export interface CampPaymentItem {
  /** What had already been paid for the place. */
  CampPaidAmount: string;
  SignedUpType: number;
  ActivityKey: string;
  CampKey: string;
  ClubKey: string;
  ParentClubKey: string;
  CampName: string;
  /** Before the discounts. */
  CampFee: Amount;
  MemberKey: string;
  ParentMemberKey: string;
  /** The same as `CampFee`, even before the payment. */
  AmountPaid: Amount;
  MemberClubKey: string;
  IsPaid: boolean;
  PaymentDate: string;
  TransactionNo: string;
  IsHolidayCampMember: boolean;
  Session: PaidCampSession[];
  Discount?: Record<string, PaymentItemDiscount>;
}

interface PaidCampSession {
  SessionKey: string;
  SessionName?: string;
  SessionDate?: string;
  AmountDue: Amount;
}

export type CampRequest = KeyedPaymentRequest<CampPaymentRequest>;

/** What all items of a request have in common. */
interface CampPaymentContext {
  readonly member: PersonKeys;
  /** The activity whose payment methods apply. */
  readonly activityKey: string;
  readonly today: CalendarDay;
  readonly newKey: () => string;
}

export function campPaymentRequest(
  fields: PaymentRequestFields,
  places: readonly CheckoutCamp[],
  context: CampPaymentContext,
): CampRequest {
  const items = places.map((place) => paymentItem(place, context));
  const CampDetails = underNewKeys(items, context.newKey) ?? {};
  const record = { ...fields, IsPaid: false, TransactionNo: '', CampDetails };
  return { kind: 'HolidayCamp', key: context.newKey(), record };
}

function paymentItem(
  place: CheckoutCamp,
  { member, activityKey, today, newKey }: CampPaymentContext,
): CampPaymentItem {
  return {
    CampPaidAmount: moneyText(place.AmountPaid) ?? '0.00',
    SignedUpType: signedUpType(member.kind),
    ActivityKey: activityKey,
    CampKey: place.$key,
    ClubKey: place.ClubKey ?? '',
    ParentClubKey: place.ParentClubKey ?? '',
    CampName: place.CampName ?? '',
    CampFee: place.AmountDue,
    MemberKey: place.MemberKey,
    ParentMemberKey: place.ParentMemberKey,
    AmountPaid: place.AmountDue,
    MemberClubKey: place.MemberClubKey,
    IsPaid: false,
    PaymentDate: today,
    TransactionNo: '',
    IsHolidayCampMember: place.IsHolidayCampMember,
    Session: dueSessions(place).map((session) => ({
      SessionKey: session.Key,
      SessionName: session.SessionName,
      SessionDate: session.SessionDate,
      AmountDue: sessionPrice(session, place.IsEnable === true),
    })),
    Discount: underNewKeys(place.DiscountDetails.map(itemDiscount), newKey),
  };
}

/** What the item costs without a card surcharge, which is for the whole request. */
export function amountAfterDiscounts({ CampFee, Discount }: CampPaymentItem): Money {
  const discounts = Object.values(asRecords<PaymentItemDiscount>(Discount));
  return difference(CampFee, sumOf(discounts.map(({ DiscountApplied }) => DiscountApplied)));
}

/** Without a name, the club couldn't tell which session was paid. */
export function hasNamedSessions(place: CheckoutCamp): boolean {
  return dueSessions(place).every(({ Key, SessionName }) => Key && SessionName);
}

interface PaidCampDetails {
  readonly today: CalendarDay;
  /** The member's message to the club. */
  readonly message?: string;
  /** Reads a place as it is now. Needed if some time has passed since the request was written. */
  readonly currentPlace?: (path: string) => MemberHolidayCamp;
}

/**
 * Marks the places, and their unpaid sessions, as paid or pending in both copies. Only the request
 * contains the discounts.
 */
export function campPaidMerges(
  { key, record }: CampRequest,
  { today, message, currentPlace }: PaidCampDetails,
): Merge[] {
  const transaction = { TransactionNo: key, TransactionDate: today };
  const paid = {
    PaidBy: record.PaymentMode,
    AmountPayStatus: record.PaymentMode === 'Online' ? 'Paid' : 'Pending Verification',
  };
  return Object.entries(record.CampDetails).flatMap(([itemKey, item]) => {
    const paths = copiesOf(item);
    const place = {
      ...paid,
      CashPayTo: '',
      DiscountAmount: '0.00',
      AmountDue: '0',
      AmountPaid: moneyText(sumOf([item.CampFee, item.CampPaidAmount])),
      ...(currentPlace && stillDue(item, currentPlace(paths.member))),
    };
    const session = { ...paid, ...transaction };
    return [
      ...mergesForAllCopies(paths, place),
      ...mergesForAllCopies(paths, transaction, `Transaction/${key}`),
      ...Object.values(item.Session ?? []).flatMap(({ SessionKey, AmountDue }) =>
        mergesForCopies(
          paths,
          { session, member: { ...session, AmountPaid: AmountDue } },
          `Session/${SessionKey}`,
        ),
      ),
      ...(message === undefined
        ? []
        : mergesForAllCopies(paths, { Comments: message }, `CommentsByUser/${itemKey}`)),
    ];
  });
}

/** Sessions that were added while the payment page was open aren't paid yet. */
function stillDue(
  item: CampPaymentItem,
  place: MemberHolidayCamp,
): Pick<MemberHolidayCamp, 'AmountDue' | 'AmountToShow' | 'AmountPayStatus'> | undefined {
  if (!hasAddedSessions(item, place)) return undefined;
  const rest = moneyText(difference(place.AmountDue, item.CampFee));
  return { AmountDue: rest, AmountToShow: rest, AmountPayStatus: 'Due' };
}

export function hasAddedSessions(item: CampPaymentItem, place: MemberHolidayCamp): boolean {
  const paid = Object.values(item.Session ?? []).map(({ SessionKey }) => SessionKey);
  return dueSessions(place).some(({ Key }) => !paid.includes(Key));
}

export function copiesOf(item: CampPaymentItem): PlaceCopyPaths {
  const { ParentClubKey, CampKey, MemberKey, MemberClubKey, SignedUpType } = item;
  return campPlacePaths(CampKey, {
    ParentClubKey,
    memberKey: MemberKey,
    memberClubKey: MemberClubKey,
    memberKind: kindFromSignedUpType(SignedUpType),
  });
}
