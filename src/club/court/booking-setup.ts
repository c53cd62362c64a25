import type { Amount } from '../money/money.ts';
import type { ActivityKeys } from '../payment/method/payment-setup.ts';

/** How members book the courts of an activity at a venue. Numbers can be stored as text. */
export interface BookingSetup {
  ClubKey?: string;
  IsActive?: boolean;
  /** The first day that can be booked, in days from today. */
  DefaultCalenderDate?: number | string;
  /** The length of a slot in minutes. */
  CourtDuration?: number | string;
  /** How many hours a member may book on one day, and in total. */
  MaxBookinginaDay?: number | string;
  MaximumNumberofHoursInAdvance?: number | string;
  /** How many days can be booked, including today. Gold members and coaches can have more. */
  AdvanceBookingAllowed?: number | string;
  AdvanceBookingGold?: number | string;
  AdvanceBookingCoach?: number | string;
  IsAllowNonMember?: boolean;
  /** Members can cancel until this many hours before the start. */
  MemberCancellationAllowedHours?: number | string;
  AllowBacsPayment?: boolean;
  AllowCashPayment?: boolean;
  ShowMemberSearch?: boolean;
  IsAllowGuest?: boolean;
  AllowSplit?: boolean;
  disclaimer?: Disclaimer;
  /** Shown instead of the price if a slot costs nothing. */
  FreeCourtText?: string;
  FloodLightMemberFees?: Amount;
  FloodLightNonMemberFees?: Amount;
  PaymentOptionForFloodLight?: string;
  /** Pictures of a restaurant. */
  Image?: Record<string, { Type?: number | string; URL?: string }>;
}

/** What the club shows to members before they book. */
export interface Disclaimer {
  IsActive?: boolean;
  Header?: string;
  /** HTML. */
  Description?: string;
}

export function bookingSetupsPath(activity: Pick<ActivityKeys, 'ParentClubKey' | 'ActivityKey'>) {
  return `StandardCode/BookingSetup/${activity.ParentClubKey}/${activity.ActivityKey}`;
}

export function activeSetup<Setup extends BookingSetup>(
  setups: readonly Setup[],
): Setup | undefined {
  return setups.find(({ IsActive }) => IsActive !== false);
}

/** The setup in the form that pages pass on if the phone works out the slots. */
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

/** Without a setup, all limits are 0, so nothing can be booked. */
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

/** The length of a slot in minutes, from either form of the setup. NaN if neither has it. */
export function slotMinutes(setup: Partial<BookingRules & BookingSetup> = {}): number {
  return Number(setup.ActivityDuration ?? setup.CourtDuration);
}
