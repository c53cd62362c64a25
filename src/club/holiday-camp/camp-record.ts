import { dateText } from '../../services/calendar/date-text.ts';
import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import type { Amount } from '../money/money.ts';
import type { DiscountEntry } from '../payment/dues/discounts.ts';
import type { CampMember } from './member-camp.ts';

/** A holiday camp as the club's administration keeps it. The app writes nothing but its places. */
export interface HolidayCamp {
  CampName: string;
  /** "501": one day, "502": several days. */
  CampType?: string | number;
  /** "YYYY-MM-DD", like the other dates. */
  StartDate?: string;
  EndDate?: string;
  /** The last day of the discount for early payment. */
  PayByDate?: string;
  /** In the club's own words. */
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
  /** Whether each session takes no more than `SquadSize` people. */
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
  /** The first one decides how the club is paid and written to. */
  Activity?: Record<string, { ActivityKey: string; ActivityName: string }>;
  Coach?: Record<string, { CoachKey: string; CoachName: string }>;
  Session?: Record<string, CampSession>;
  Discounts?: Record<string, CampDiscount>;
  /** Who has a place, by the person's key. */
  Member?: Record<string, CampMember>;
}

/** One day or part of a day, which can be booked by itself. */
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
  /** Otherwise the app doesn't know the session. */
  IsActive?: boolean;
}

/** Each kind of discount has a code of its own, from "3000" to "3006". */
export interface CampDiscount extends DiscountEntry {
  IsEnable?: boolean;
  /** From how many sessions on the discount holds. */
  NoofSessions?: number | string;
  /** Every child gets the sibling discount, not all but the first. */
  IsApplyToAll?: boolean;
}

export function campsPath(parentClubKey: string): string {
  return `HolidayCamp/${parentClubKey}`;
}

/** With the fields that the app takes apart or goes through as what they should be. */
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

/** How texts name the camp's kind; no value for one that the app doesn't know. */
export function campKind({ CampType }: Pick<HolidayCamp, 'CampType'>): string | undefined {
  const kinds: Readonly<Record<string, string>> = { 501: 'Singleday Camp', 502: 'Multiday Camp' };
  return kinds[String(CampType)];
}

/** "5-Aug-2019", or "5-Aug-2019 To 9-Aug-2019" for a camp of several days. */
export function campDates(
  camp: Pick<HolidayCamp, 'CampType' | 'StartDate' | 'EndDate'>,
): string | undefined {
  const isOfSeveralDays = String(camp.CampType) === '502';
  const dates = isOfSeveralDays ? [camp.StartDate, camp.EndDate] : [camp.StartDate];
  return dates.flatMap((date) => dateText(date, 'D-MMM-YYYY') ?? []).join(' To ') || undefined;
}

/** The key of the activity by which the club is paid for the camp and written to about it. */
export function activityOf({ Activity }: Pick<HolidayCamp, 'Activity'>): string {
  const [first] = Object.values(asRecords<{ ActivityKey?: string }>(Activity));
  return first?.ActivityKey ?? '';
}
