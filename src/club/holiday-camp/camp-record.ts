import { dateRangeText } from '../../services/calendar/date-text.ts';
import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import type { Amount } from '../money/money.ts';
import type { DiscountEntry } from '../payment/amounts/discounts.ts';
import type { CampMember } from './member-camp.ts';

/**
 * A holiday camp. The club's administration writes this record. The app only writes to its `Member`
 * map.
 */
export interface HolidayCamp {
  CampName: string;
  /** "501": one day, "502": several days. */
  CampType?: string | number;
  /** "YYYY-MM-DD", like the other dates. */
  StartDate?: string;
  EndDate?: string;
  /** The last day of the discount for early payment. */
  PayByDate?: string;
  /** Free text, such as "Mon,Tue". */
  Days?: string;
  /** Hours, or "3:30". */
  DurationPerDay?: string | number;
  AgeGroup?: string;
  Description?: string;
  ImageUrl?: string;
  ParentClubKey: string;
  ClubKey: string;
  ClubName?: string;
  VenueKey?: string;
  VenueName?: string;
  VenueType?: string;
  VenueAddress?: string;
  VenuePostCode?: string;
  /** For all sessions. */
  FullAmountForMember?: Amount;
  FullAmountForNonMember?: Amount;
  /** For all sessions of one day. */
  PerDayAmountForMember?: Amount;
  PerDayAmountForNonMember?: Amount;
  /** Whether `SquadSize` limits the number of people in each session. */
  IsrestrictedSquadSize?: boolean;
  SquadSize?: number | string;
  MinSessionBooking?: number | string;
  /** Missing means no. */
  IsAllowCashPayment?: boolean;
  /** Missing means yes. */
  AllowChildCare?: boolean;
  /** False hides the camp. */
  IsEnable?: boolean;
  IsActive?: boolean;
  Instruction?: string;
  MemberAllowmentText?: string;
  Moderator?: string;
  EarlyDropFees?: Amount;
  LatePickUpFees?: Amount;
  IsAllowEarlyDropAndLatePickUp?: boolean;
  IsAllowMemberEnrollment?: boolean;
  IsMultiSports?: boolean;
  IsPromotionPushFlag?: boolean;
  /** The first one decides which payment methods and email addresses apply. */
  Activity?: Record<string, { ActivityKey: string; ActivityName: string }>;
  Coach?: Record<string, { CoachKey: string; CoachName: string }>;
  Session?: Record<string, CampSession>;
  Discounts?: Record<string, CampDiscount>;
  /** Places by the person's key. */
  Member?: Record<string, CampMember>;
}

/** A day or part of a day that can be booked separately. */
export interface CampSession {
  SessionName: string;
  /** "2019-8-5" */
  SessionDate: string;
  Day?: string;
  StartTime?: string;
  EndTime?: string;
  Duration?: string | number;
  AmountForMember?: Amount;
  AmountForNonMember?: Amount;
  /** The app ignores inactive sessions. */
  IsActive?: boolean;
}

/** `discountCodes` lists the codes. */
export interface CampDiscount extends DiscountEntry {
  IsEnable?: boolean;
  /** The number of sessions from which the discount applies. */
  NoofSessions?: number | string;
  /** Whether every child gets the sibling discount, not all but the first. */
  IsApplyToAll?: boolean;
}

export function campsPath(parentClubKey: string): string {
  return `HolidayCamp/${parentClubKey}`;
}

/** Converts fields that can contain other types in the club's records. */
export function readCamp<Camp extends HolidayCamp>(camp: Camp): Camp {
  return {
    ...camp,
    ...parseRecord<HolidayCamp>(camp, {
      AgeGroup: asText,
      Description: asText,
      VenueName: asText,
      Activity: asRecords,
      Coach: asRecords,
      Session: asRecords,
      Discounts: asRecords,
      Member: asRecords,
    }),
    CampName: asText(camp.CampName),
  };
}

/** Undefined if the app doesn't know the type. */
export function campKind({ CampType }: Pick<HolidayCamp, 'CampType'>): string | undefined {
  const kinds: Readonly<Record<string, string>> = { 501: 'Single-day Camp', 502: 'Multi-day Camp' };
  return kinds[String(CampType)];
}

/** "5-Aug-2019", or "5-Aug-2019 To 9-Aug-2019" for a camp of several days. */
export function campDates({
  CampType,
  StartDate,
  EndDate,
}: Pick<HolidayCamp, 'CampType' | 'StartDate' | 'EndDate'>): string | undefined {
  const isOfSeveralDays = String(CampType) === '502';
  return dateRangeText(StartDate, isOfSeveralDays ? EndDate : undefined, ' To ') || undefined;
}

/** The key of the activity that decides which payment methods and email addresses apply. */
export function activityOf({ Activity }: Pick<HolidayCamp, 'Activity'>): string {
  const [first] = Object.values(asRecords<{ ActivityKey?: string }>(Activity));
  return first?.ActivityKey ?? '';
}
