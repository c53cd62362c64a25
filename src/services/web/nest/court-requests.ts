import type { NestResponse } from './nest-requests.ts';

/** Whose slots are wanted: the answer depends on who asks. */
export interface CourtSlotQuery {
  /** "2027-03-05" */
  readonly date: string;
  readonly activityKey: string;
  readonly clubKey: string;
  readonly parentKey: string;
  /** A court's key, the code of a surface, or "all". */
  readonly courtKey: string;
  /** "true" or "false", a blank and the member's key. */
  readonly isMember: string;
  /** "Fri" */
  readonly day: string;
  /** The first and the last second of the day in epoch milliseconds. */
  readonly startDate: string;
  readonly endDate: string;
}

/** A slot as the service prices it for who asks. Numbers can come as text. */
export interface CourtSlot {
  readonly StartHour: number | string;
  readonly StartMin: number | string;
  readonly EndHour: number | string;
  readonly EndMin: number | string;
  readonly Price: number | string;
  /** False once somebody has it, or when the court is closed. */
  readonly IsEnable: boolean;
  /** Of who has it; "admin" for the club's administrators. */
  readonly MemberKey?: string;
  readonly MemberName?: string;
  /** Stands in place of a price of 0. */
  readonly text?: string;
}

/** The slots of each court by its key. The service spells out in text that there is no setup. */
export type CourtSlotAnswer<Setup> = NestResponse<
  | {
      readonly bookingDetails?: Setup;
      readonly allCourtSlots?: Readonly<
        Record<string, { readonly slots?: readonly CourtSlot[] } | undefined>
      >;
    }
  | string
  | null
>;

/** How long a member has booked; `slots` is there where the service knows them one by one. */
export interface BookedTime {
  readonly totalBookingTimeInMin?: number | string;
  readonly slots?: readonly {
    /** Epoch milliseconds within the booked day. */
    readonly slotsKey: number | string;
    /** Minutes. */
    readonly duration: number | string;
  }[];
}

export type BookedTimeAnswer = Promise<NestResponse<BookedTime | null>>;

/** Whose bookings are wanted, and where. */
export interface MemberAt {
  readonly memberKey: string;
  /** The venue. */
  readonly clubKey: string;
  readonly parentClubKey: string;
}

interface SlotToPrice {
  readonly StartHour: number | string;
  readonly StartMin: number | string;
  readonly EndHour: number | string;
  readonly EndMin: number | string;
  readonly CourtKey?: string;
}

export interface FloodlightCostRequest {
  readonly ClubKey: string;
  readonly ActivityKey: string;
  readonly ParentClubKey: string;
  readonly IsMember: boolean;
  /** Each with its day, "2027-03-05". */
  readonly floodlightdata: readonly (SlotToPrice & { readonly Date: string })[];
}

export interface GuestCostRequest {
  readonly ClubKey: string;
  readonly ActivityKey: string;
  readonly ParentClubKey: string;
  readonly NoofGuest: number;
  /** Each with its weekday, "Fri". */
  readonly Guestdata: readonly (SlotToPrice & { readonly Day: string })[];
}

/** The share of a slot, by its court and times. */
type SlotShare<Price extends string> = Required<SlotToPrice> &
  Readonly<Record<Price, number | string>>;

export interface FloodlightCost {
  readonly floodLightFees?: number | string;
  readonly slot?: readonly SlotShare<'floodlightfees'>[];
}

export interface GuestCost {
  readonly guestfees?: number | string;
  readonly slot?: readonly SlotShare<'guestprice'>[];
}

/**
 * A booking with its payment, sent as a form in this order. Some names are spelled so, and those of
 * a slot's end differ from those of its start.
 */
export interface CourtPaymentRequest {
  readonly parentClubKey: string;
  readonly clubKey: string;
  readonly activityKey: string;
  readonly courtKey: string;
  /** "blank" for a free booking. */
  readonly setupKey: string;
  readonly amount: number;
  /** "blank" for a free booking. */
  readonly paymentMode: string;
  readonly discount: '0';
  readonly description: 'booking court';
  readonly currency: string;
  readonly source: 'tok_reg' | 'n/a' | '';
  readonly bookingParentMemberKey: string;
  readonly CourtName: string;
  readonly VanueName: string;
  readonly members: readonly { readonly memberKey: string; readonly amount: number | string }[];
  readonly ExtraProperties: {
    readonly Comments?: string;
    readonly guestPrice?: number;
    readonly floodLightPrice?: number;
    readonly noofGuest?: number;
    readonly date?: string;
  };
  readonly slots: readonly CourtPaymentSlot[];
}

export interface CourtPaymentSlot {
  readonly Price: number | string;
  readonly endHour: number | string;
  readonly StartHour: number | string;
  readonly StartMin: number | string;
  /** Of the member's hold. */
  readonly blockedKey: string;
  readonly courtKey: string;
  /** Epoch milliseconds of the day's noon. */
  readonly date: string;
  readonly endMin: number | string;
  readonly floodlightprice: number | string;
  readonly guestprice: number;
  /** "Fri 5 Mar" */
  readonly FormattedSlotDate: string;
}

/** A booking in a member's history. */
export interface BookedCourt {
  readonly Id: number | string;
  /** A moment of the booked day, in UTC. */
  readonly booking_date: string;
  /** "18:00:00" */
  readonly slot_start_time: string;
  readonly slot_end_time: string;
  readonly courtname?: string;
  readonly court_type?: string;
  readonly name?: string;
  readonly activitykey: string;
  readonly clubkey: string;
  /** True once it has been cancelled. */
  readonly IsEnable?: boolean;
}

export type BookedCourts = Promise<NestResponse<readonly BookedCourt[] | null>>;
