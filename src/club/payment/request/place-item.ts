import type { Amount } from '../../money/money.ts';

/** A place in a session that is being paid for. */
interface PaidPlace {
  SessionKey: string;
  ActivityKey: string;
  CoachKey: string;
  ClubKey: string;
  CoachName: string;
  FinancialYearKey: string;
  ParentClubKey: string;
  SessionName: string;
  SessionFee: Amount;
  MemberKey: string;
  ParentMemberKey: string;
  MemberClubKey?: string;
}

/** A place in a payment request. All kinds of sessions use the same fields. */
export interface PlaceItem extends PaidPlace {
  AmountPaid?: Amount;
  IsPaid: boolean;
  PaymentDate: string;
  TransactionNo: string;
  /** The total discount, for payments that the club verifies itself. */
  DiscountAmount?: string;
}

/** Creates an unpaid item. `paymentDate` has no leading zeros: "2025-3-7". */
export function placeItem(place: Readonly<PaidPlace>, paymentDate: string): PlaceItem {
  return {
    SessionKey: place.SessionKey,
    ActivityKey: place.ActivityKey,
    CoachKey: place.CoachKey,
    ClubKey: place.ClubKey,
    CoachName: place.CoachName,
    FinancialYearKey: place.FinancialYearKey,
    ParentClubKey: place.ParentClubKey,
    SessionName: place.SessionName,
    SessionFee: place.SessionFee,
    MemberKey: place.MemberKey,
    ParentMemberKey: place.ParentMemberKey,
    MemberClubKey: place.MemberClubKey,
    IsPaid: false,
    PaymentDate: paymentDate,
    TransactionNo: '',
  };
}
