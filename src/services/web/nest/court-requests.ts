import type { NestResponse } from './nest-requests.ts';

/** The service needs to know the member, because prices and slots depend on who asks. */
export interface CourtSlotQuery {
  /** "2027-03-05" */
  readonly date: string;
  readonly activityKey: string;
  readonly clubKey: string;
  readonly parentKey: string;
  /** A court's key, the code of a surface, or "all". */
  readonly courtKey: string;
  /** Whether they are a member, a space, and their key: "true -Nx7". */
  readonly isMember: string;
  /** "Fri" */
  readonly day: string;
  /** The first second of the day in epoch milliseconds. `endDate` is the last. */
  readonly startDate: string;
  readonly endDate: string;
}

/** A slot with its price for the member who asked. Numbers can come as text. */
export interface CourtSlot {
  readonly StartHour: number | string;
  readonly StartMin: number | string;
  readonly EndHour: number | string;
  readonly EndMin: number | string;
  readonly Price: number | string;
  /** False if the slot is taken or the court is closed. */
  readonly IsEnable: boolean;
  /** Key of the member who has booked the slot. "admin" for the club's administrators. */
  readonly MemberKey?: string;
  readonly MemberName?: string;
  /** Shown instead of a price of 0. */
  readonly text?: string;
}

/** The slots of each court, by the court's key. Without a booking setup, the data is a message. */
export type CourtSlotResponse<Setup> = NestResponse<
  | {
      readonly bookingDetails?: Setup;
      readonly allCourtSlots?: Readonly<
        Record<string, { readonly slots?: readonly CourtSlot[] } | undefined>
      >;
    }
  | string
  | null
>;

/** How much time a member has booked. Only some endpoints list the slots one by one. */
export interface BookedTime {
  readonly totalBookingTimeInMin?: number | string;
  readonly slots?: readonly {
    /** Epoch milliseconds within the booked day. */
    readonly slotsKey: number | string;
    /** Minutes. */
    readonly duration: number | string;
  }[];
}

export type BookedTimeResponse = Promise<NestResponse<BookedTime | null>>;

export interface MemberAtVenue {
  readonly memberKey: string;
  /** The venue's key. */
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
  /** Slots with their dates: "2027-03-05". */
  readonly floodlightdata: readonly (SlotToPrice & { readonly Date: string })[];
}

export interface GuestCostRequest {
  readonly ClubKey: string;
  readonly ActivityKey: string;
  readonly ParentClubKey: string;
  readonly NoofGuest: number;
  /** Slots with their weekdays: "Fri". */
  readonly Guestdata: readonly (SlotToPrice & { readonly Day: string })[];
}

/** A slot's part of the total cost. */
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
 * A booking with its payment. Sent as a form, with the fields in this order. The service expects
 * these misspelt names, and the different capitals in `StartHour` and `endHour`.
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
  /** Key of the record that holds the slot for the member. */
  readonly blockedKey: string;
  readonly courtKey: string;
  /** Noon of the day, in epoch milliseconds. */
  readonly date: string;
  readonly endMin: number | string;
  readonly floodlightprice: number | string;
  readonly guestprice: number;
  /** "Fri 5 Mar" */
  readonly FormattedSlotDate: string;
}

/** A booking in a member's booking history. */
export interface BookedCourt {
  readonly Id: number | string;
  /** A time on the booked day, in UTC. */
  readonly booking_date: string;
  /** "18:00:00" */
  readonly slot_start_time: string;
  readonly slot_end_time: string;
  readonly courtname?: string;
  readonly court_type?: string;
  readonly name?: string;
  readonly activitykey: string;
  readonly clubkey: string;
  /** True means cancelled. */
  readonly IsEnable?: boolean;
}

export type BookedCourts = Promise<NestResponse<readonly BookedCourt[] | null>>;
