import type { Amount } from '../../money/money.ts';

/** A place in a session that a payment pays. */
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

/** What a payment request has of each place that it pays, whatever kind of session it is in. */
export interface PlaceItem extends PaidPlace {
  AmountPaid?: Amount;
  IsPaid: boolean;
  PaymentDate: string;
  TransactionNo: string;
  /** What the discounts took off, on payments that the club checks itself. */
  DiscountAmount?: string;
}

/** As it stands before any money moves. The date is without leading zeros: "2025-3-7". */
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
