import type { Amount } from '../money/money.ts';
import type { MapCoordinates } from '../venue/geocoder.ts';

/** An event. The club's administrators edit these records. */
export interface EventRecord extends EventReductions, MapCoordinates {
  ParentClubKey: string;
  EventName: string;
  IsPublish?: boolean;
  /** Shown first, above the others. */
  IsTitleEvent?: boolean;
  TitleImageUrl?: string;
  VenueName?: string;
  /** The name and key of its location. */
  Location?: string;
  LocationKey?: string;
  /** "YYYY-MM-DD", like `EventEndDate`. */
  EventStartDate: string;
  EventEndDate: string;
  /** "19:30", like `EndTime`. */
  StartTime?: string;
  EndTime?: string;
  /** A date without a time closes the booking when that day begins in UTC. */
  BookingUntil?: string;
  /** The organiser. */
  UserName?: string;
  /** These can contain HTML. */
  EventSummary?: string;
  EventDesc?: string;
  /** The text of the button that opens the tickets. */
  TicketLabel?: string;
  /** The event is free unless this is true. */
  Paid?: boolean;
  Cost?: Amount;
  Fee?: Amount;
  TicketType?: Readonly<Record<string, TicketTypeRecord>>;
  /** The maximum number of tickets in one booking. */
  Capacity?: Amount;
  CapacityLeft?: Amount;
  MinimumBooking?: Amount;
  Policy?: Readonly<Record<string, PolicyEntry>>;
  Sponsor?: Readonly<Record<string, Sponsor>>;
  IsFacebookAvail?: boolean;
  Facebook?: string;
  IsInstagramAvail?: boolean;
  Instagram?: string;
  IsTwitterAvail?: boolean;
  Twitter?: string;
  IsWebsiteAvail?: boolean;
  Website?: string;
  BookingInstruction?: string;
  /** These name the account that receives the payments. Free events have none. */
  VenueKey?: string;
  PaymentActivityKey?: string;
  PaymentKey?: string;
}

/** The discount and the coupon of an event. */
export interface EventReductions {
  DiscountAvail?: boolean;
  DiscountName?: string;
  /** The first day without the discount. */
  DiscountValidUntil?: string;
  /** If there is a percentage too, this is the most that it takes off. */
  DiscountAmt?: Amount;
  DiscountPercentage?: Amount;
  IsCouponCodeAvail?: boolean;
  CouponName?: string;
  CouponCode?: string;
  CouponValidUntil?: string;
  /** The number of bookings for which a member can use it. */
  CouponTimesAllowed?: Amount;
  CouponCodeVal?: Amount;
  CouponCodePercen?: Amount;
  /** Whether the coupon can be combined with the discount. */
  AllowCouponDiscount?: boolean;
}

export interface TicketTypeRecord {
  TicketType: string;
  Categories?: Readonly<Record<string, TicketCategory>>;
}

export interface TicketCategory {
  Category: string;
  /** Price of one ticket. */
  Cost?: Amount;
  /** Added to the price of each ticket. */
  Fee?: Amount;
  /** The maximum number in one booking. If this is missing, none can be booked. */
  Capacity?: Amount;
}

/** The terms of an event. Apart from the two texts, each field is a document. */
export type PolicyEntry = Readonly<Record<string, string | EventDocument>> & {
  readonly PolicyTitle?: string;
  readonly Description?: string;
};

export interface EventDocument {
  DownloadUrl?: string;
  MimeType?: string;
  /** "pdf", "jpg" or "jpeg" */
  FileType?: string;
}

export interface Sponsor {
  SponsorName?: string;
  SponsorImageUrl?: string;
}

export function eventsPath(parentClubKey: string): string {
  return `Events/Admin/${parentClubKey}`;
}

export function eventBookingsPath(event: {
  readonly parentClubKey: string;
  readonly eventKey: string;
  readonly memberKey: string;
}): string {
  return `${eventsPath(event.parentClubKey)}/${event.eventKey}/Member/${event.memberKey}`;
}
