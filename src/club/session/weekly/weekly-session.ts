import type { Amount } from '../../money/money.ts';

/** What only a weekly session has. Members book its dates one by one. */
export interface WeeklyFields {
  /** By their keys, in the order in which the club lists them. */
  Sessions?: Record<string, SessionDate>;
  /** What a day costs, with all its dates. */
  FeesPerDayForMember?: Amount;
  FeesPerDayForNonMember?: Amount;
  /** Without it a fee of 0 doesn't make the session free. */
  IsPaid?: boolean;
  /** "No Limit", or for how many weeks before its first day it can be booked. */
  AdvSessionsBooking?: number | string;
  /** "All", or how many of the dates to come show. */
  AdvanceVisibleSes?: number | string;
  /** Whether `Capacity` limits the places on each date. */
  ApplyCapacityRestriction?: boolean;
  Capacity?: number | string;
  /** The least number of dates to book at once. */
  MinSesToBook?: number | string;
  /** Whether the club approves of new people before they book. */
  isApproveFirstBook?: boolean;
  approvetext?: string;
  IsAllowPaylater?: boolean;
  PaymentTerms?: string;
  Description?: string;
  /** These only go on into the person's copy of a place. */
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
  /** False: the club has cancelled it. */
  IsPresent?: boolean;
}
