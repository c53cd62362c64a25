import type { Amount } from '../money/money.ts';
import type { ActivityKeys } from '../payment/method/payment-setup.ts';

/** How members book the courts of an activity at a venue. Numbers can be stored as text. */
export interface BookingSetup {
  ClubKey?: string;
  IsActive?: boolean;
  /** The first day that can be booked, in days from today. */
  DefaultCalenderDate?: number | string;
  /** Minutes of a slot. */
  CourtDuration?: number | string;
  /** The hours that a member may book on one day, and in all. */
  MaxBookinginaDay?: number | string;
  MaximumNumberofHoursInAdvance?: number | string;
  /** How many days can be booked, today included; gold members and coaches can have more. */
  AdvanceBookingAllowed?: number | string;
  AdvanceBookingGold?: number | string;
  AdvanceBookingCoach?: number | string;
  IsAllowNonMember?: boolean;
  /** Until so many hours before the start a member may cancel. */
  MemberCancellationAllowedHours?: number | string;
  AllowBacsPayment?: boolean;
  AllowCashPayment?: boolean;
  ShowMemberSearch?: boolean;
  IsAllowGuest?: boolean;
  AllowSplit?: boolean;
  disclaimer?: Disclaimer;
  /** What a slot says that costs nothing. */
  FreeCourtText?: string;
  FloodLightMemberFees?: Amount;
  FloodLightNonMemberFees?: Amount;
  PaymentOptionForFloodLight?: string;
  /** Pictures of a restaurant. */
  Image?: Record<string, { Type?: number | string; URL?: string }>;
}

/** What the club wants read before somebody books. */
export interface Disclaimer {
  IsActive?: boolean;
  Header?: string;
  /** With markup. */
  Description?: string;
}

export function bookingSetupsPath(activity: Pick<ActivityKeys, 'ParentClubKey' | 'ActivityKey'>) {
  return `StandardCode/BookingSetup/${activity.ParentClubKey}/${activity.ActivityKey}`;
}

/** The one of a venue's setups that holds. */
export function activeSetup<Setup extends BookingSetup>(
  setups: readonly Setup[],
): Setup | undefined {
  return setups.find(({ IsActive }) => IsActive !== false);
}

/** The setup as the pages hand it on whose slots are made on the phone. */
export interface BookingRules {
  readonly ActivityDuration: number | string;
  readonly AdvanceBookingAllowed: number | string;
  readonly MaxBookingLimit: number | string;
  readonly MaxBookingForTotaldays: number | string;
  readonly IsAllowNonMember: boolean;
  readonly AllowSplit: boolean;
  readonly AllowBacsPayment: boolean;
  readonly AllowCashPayment: boolean;
  readonly FloodLightMemberFees: Amount;
  readonly FloodLightNonMemberFees: Amount;
  readonly PaymentOptionForFloodLight: string;
  readonly FreeCourtText: string;
  readonly disclaimer: Disclaimer;
}

/** Without a setup nothing can be booked. */
export function bookingRules(setup: BookingSetup = {}): BookingRules {
  return {
    ActivityDuration: setup.CourtDuration ?? 0,
    AdvanceBookingAllowed: setup.AdvanceBookingAllowed ?? 0,
    MaxBookingLimit: setup.MaxBookinginaDay ?? 0,
    MaxBookingForTotaldays: setup.MaximumNumberofHoursInAdvance ?? 0,
    IsAllowNonMember: setup.IsAllowNonMember ?? false,
    AllowSplit: setup.AllowSplit ?? false,
    AllowBacsPayment: setup.AllowBacsPayment ?? false,
    AllowCashPayment: setup.AllowCashPayment ?? false,
    FloodLightMemberFees: setup.FloodLightMemberFees ?? 0,
    FloodLightNonMemberFees: setup.FloodLightNonMemberFees ?? 0,
    PaymentOptionForFloodLight: setup.PaymentOptionForFloodLight ?? '',
    FreeCourtText: setup.FreeCourtText ?? '',
    disclaimer: { ...setup.disclaimer, Description: setup.disclaimer?.Description ?? '' },
  };
}

/** Minutes of a slot, from whichever of the two a page was handed; not a number where neither says. */
export function slotMinutes(setup: Partial<BookingRules & BookingSetup> = {}): number {
  return Number(setup.ActivityDuration ?? setup.CourtDuration);
}
