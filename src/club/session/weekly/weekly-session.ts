import type { Amount } from '../../money/money.ts';

/** What only a weekly session has. Members book its dates one by one. */
export interface WeeklyFields {
  /** By key, in the club's order. */
  Sessions?: Record<string, SessionDate>;
  /** The fee for all dates on one day. */
  FeesPerDayForMember?: Amount;
  FeesPerDayForNonMember?: Amount;
  /** If this isn't set, a fee of 0 doesn't make the session free. */
  IsPaid?: boolean;
  /** "No Limit", or a number of weeks. `isBookingOpen` says how it counts. */
  AdvSessionsBooking?: number | string;
  /** "All", or how many coming dates are shown. */
  AdvanceVisibleSes?: number | string;
  /** Whether `Capacity` limits the places on each date. */
  ApplyCapacityRestriction?: boolean;
  Capacity?: number | string;
  /** The minimum number of dates in one booking. */
  MinSesToBook?: number | string;
  /** Whether the club approves new people before they book. */
  isApproveFirstBook?: boolean;
  approvetext?: string;
  IsAllowPaylater?: boolean;
  PaymentTerms?: string;
  Description?: string;
  /** The app only copies these fields into the member's place. */
  AgeLevel?: string;
  ImageUrl?: string;
  NoOfSessions?: number | string;
  IsDiscountAvailable?: boolean;
  IsAdvBookAvailable?: boolean;
  IsAllowBACSPayment?: boolean;
  IsAllowCashPayment?: boolean;
  IsAllowFeeAmendment?: boolean;
}

/** One date of a weekly session. A day can have several. */
export interface SessionDate {
  SessionName?: string;
  /** "2027-03-05" */
  SessionDate: string;
  /** "Fri" */
  Day?: string;
  /** 24-hour time: "17:05". */
  StartTime?: string;
  EndTime?: string;
  /** Minutes. */
  Duration?: number | string;
  AmountForMember?: Amount;
  AmountForNonMember?: Amount;
  IsActive?: boolean;
  /** False if the club has cancelled the date. */
  IsPresent?: boolean;
}
