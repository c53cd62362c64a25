import type { Amount } from '../money/money.ts';
import type { MapCoordinates } from '../venue/geocoder.ts';

/** An event as the club's administrators have written it. */
export interface EventRecord extends EventReductions, MapCoordinates {
  ParentClubKey: string;
  EventName: string;
  IsPublish?: boolean;
  /** Shown first, above the others. */
  IsTitleEvent?: boolean;
  TitleImageUrl?: string;
  VenueName?: string;
  /** Name and key of the place where it is held. */
  Location?: string;
  LocationKey?: string;
  /** "YYYY-MM-DD", like `EventEndDate`. */
  EventStartDate: string;
  EventEndDate: string;
  /** "19:30", like `EndTime`. */
  StartTime?: string;
  EndTime?: string;
  /** A date alone closes the booking as that day begins in Greenwich. */
  BookingUntil?: string;
  /** Who organises it. */
  UserName?: string;
  /** These may hold markup. */
  EventSummary?: string;
  EventDesc?: string;
  /** What the button to the tickets says. */
  TicketLabel?: string;
  /** Free without it. */
  Paid?: boolean;
  Cost?: Amount;
  Fee?: Amount;
  TicketType?: Readonly<Record<string, TicketTypeRecord>>;
  /** The most tickets that one booking takes. */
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
  /** Where the account lies that takes the money; a free event has none. */
  VenueKey?: string;
  PaymentActivityKey?: string;
  PaymentKey?: string;
}

/** What an event takes off the price of its tickets. */
export interface EventReductions {
  DiscountAvail?: boolean;
  DiscountName?: string;
  /** The first day without the discount. */
  DiscountValidUntil?: string;
  /** With a percentage beside it, the most that the percentage takes off. */
  DiscountAmt?: Amount;
  DiscountPercentage?: Amount;
  IsCouponCodeAvail?: boolean;
  CouponName?: string;
  CouponCode?: string;
  CouponValidUntil?: string;
  /** For how many bookings a member can use it. */
  CouponTimesAllowed?: Amount;
  CouponCodeVal?: Amount;
  CouponCodePercen?: Amount;
  /** Whether a coupon counts besides the discount. */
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
  /** Comes on top of each ticket. */
  Fee?: Amount;
  /** How many one booking takes; none without it. */
  Capacity?: Amount;
}

/** The terms of an event: two texts, and the documents under keys of their own. */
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

/** Where a member's bookings of one event lie. */
export function eventBookingsPath(event: {
  readonly parentClubKey: string;
  readonly eventKey: string;
  readonly memberKey: string;
}): string {
  return `${eventsPath(event.parentClubKey)}/${event.eventKey}/Member/${event.memberKey}`;
}
