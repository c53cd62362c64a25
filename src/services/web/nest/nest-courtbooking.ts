/*
 * Turns questions about courts, booked time and extra costs, and the bookings themselves, into
 * requests to the nest service. Reads go out as GET parameters, costs and payments as forms, and a
 * cancellation as a PUT. The class keeps no state of its own between calls: `NestRequests` carries
 * each request, and the caller gets its promise unchanged.
 */
import { inject, Injectable } from '@angular/core';
import type { CheckoutSession } from '../payment-requests.ts';
import type {
  BookedCourts,
  BookedTimeResponse,
  CourtPaymentRequest,
  CourtSlotQuery,
  CourtSlotResponse,
  FloodlightCost,
  FloodlightCostRequest,
  GuestCost,
  GuestCostRequest,
  MemberAtVenue,
} from './court-requests.ts';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** Courts and restaurant tables: `/courtbooking/…` */
@Injectable({ providedIn: 'root' })
export class NestCourtbooking {
  private readonly nest = inject(NestRequests);

  slots<Setup>(query: CourtSlotQuery): Promise<CourtSlotResponse<Setup>> {
    // `Setup` is the caller's claim and isn't checked here. The answer's data can also be a
    // message or null, so narrow it before reading `allCourtSlots`.
    return this.nest.get('/courtbooking/getmulticourtslot', { ...query });
  }

  /** The prices of a court at different times of day. */
  priceBands<Band>(court: {
    readonly activityKey: string;
    readonly courtKey: string;
    readonly clubKey: string;
    readonly parentKey: string;
    readonly isMember: string;
  }): Promise<NestResponse<readonly Band[] | null>> {
    return this.nest.get('/courtbooking/pricebandlist', court);
  }

  /** A member's total booking time for an activity at a venue. */
  totalBookedTime(member: MemberAtVenue & { readonly activityKey: string }): BookedTimeResponse {
    const { memberKey, clubKey, parentClubKey, activityKey } = member;
    // The filter is one parameter that holds JSON text: {"type":"ALL"}. The activity is a
    // parameter of its own.
    return this.nest.get('/courtbooking/filtercourts_V3', {
      courtKey: 'ALL',
      memberKey,
      clubKey,
      parentClubKey,
      activityKey,
      query: JSON.stringify({ type: 'ALL' }),
    });
  }

  /** As `totalBookedTime`, but on one day: "2027-03-05". */
  bookedTimeOnDay(
    date: string,
    member: MemberAtVenue & { readonly activityKey: string },
  ): BookedTimeResponse {
    const { memberKey, clubKey, activityKey, parentClubKey } = member;
    // The day goes into `extra` as JSON, such as {"date":"2027-03-05"}, not into `query` as in
    // `totalBookedTime`.
    return this.nest.get('/courtbooking/filteralltable_V3', {
      courtKey: 'all',
      memberKey,
      clubKey,
      activityKey,
      parentClubKey,
      extra: JSON.stringify({ date }),
    });
  }

  /** All slots that a member has booked at a venue. */
  bookedTimeAtVenue(member: MemberAtVenue): BookedTimeResponse {
    return this.booked('ALL', member, { type: 'ALL' });
  }

  /** A member's bookings of one court on one day. `value` is the day's midnight in UTC. */
  bookedTimeOfCourt(courtKey: string, value: number, member: MemberAtVenue): BookedTimeResponse {
    // For 5 March 2027, `value` is 1804204800000 and the filter becomes
    // {"type":"DATE","value":1804204800000}. Midnight in local time would differ by the zone's
    // offset.
    return this.booked(courtKey, member, { type: 'DATE', value });
  }

  floodlightCost(request: FloodlightCostRequest): Promise<NestResponse<FloodlightCost | null>> {
    return this.nest.submitForm('/courtbooking/floodlightcost_v2', request);
  }

  /**
   * Guest slots carry a weekday where floodlight slots carry a date, so the two slot lists can't
   * be swapped.
   */
  guestCost(request: GuestCostRequest): Promise<NestResponse<GuestCost | null>> {
    return this.nest.submitForm('/courtbooking/guestcost_v3', request);
  }

  /** For slots that the app worked out itself. The response has one price for all of them. */
  floodlightTotal(request: FloodlightCostRequest): Promise<NestResponse<FloodlightCost | null>> {
    return this.nest.submitForm('/courtbooking/floodlightcost', request);
  }

  /**
   * Shares its types with `guestCost` but calls another endpoint. `slot` is optional in the
   * answer, so don't count on a share for each slot.
   */
  guestTotal(request: GuestCostRequest): Promise<NestResponse<GuestCost | null>> {
    return this.nest.submitForm('/courtbooking/guestcost', request);
  }

  /**
   * Takes the same request as the paid bookings, with "blank" as its `setupKey` and `paymentMode`.
   */
  bookFree(request: CourtPaymentRequest): Promise<NestResponse> {
    return this.nest.submitForm('/courtbooking/paybystripeconnectcourtview', request);
  }

  /**
   * Resolves to a `CheckoutSession`, unlike the other four ways to book, which resolve to a
   * `NestResponse`.
   */
  checkout(request: CourtPaymentRequest): Promise<CheckoutSession> {
    return this.nest.submitForm('/courtbooking/createPaymentCourtBookingSession', request);
  }

  /**
   * The paths are easy to mix up: this one contains "offline", `payByTransfer` uses "payOffline",
   * and "cash" stands in the path of `payFromWallet`.
   */
  payInCash(request: CourtPaymentRequest): Promise<NestResponse> {
    return this.nest.submitForm('/courtbooking/paybyofflinecourtView', request);
  }

  payFromWallet(request: CourtPaymentRequest): Promise<NestResponse> {
    return this.nest.submitForm('/courtbooking/paybycashtopupcourtbooking', request);
  }

  payByTransfer(request: CourtPaymentRequest): Promise<NestResponse> {
    return this.nest.submitForm('/courtbooking/payOffline', request);
  }

  activeBookings(parentClubKey: string, memberKey: string): BookedCourts {
    // Both keys are strings, so the compiler won't notice if they are swapped. The parent club's
    // comes first in the path.
    return this.nest.get(`/courtbooking/allactivebooking/${parentClubKey}/${memberKey}`);
  }

  pastBookings(parentClubKey: string, memberKey: string): BookedCourts {
    return this.nest.get(`/courtbooking/allpastbooking/${parentClubKey}/${memberKey}`);
  }

  /** The response can be empty or have no status. */
  cancel(id: number | string, cancelby: string): Promise<Partial<NestResponse> | null> {
    return this.nest.put('/courtbooking/cancelslotwithid', { id, cancelby, cancelreason: '' });
  }

  /**
   * Serves both `bookedTimeAtVenue` and `bookedTimeOfCourt`, which differ only in court and
   * filter. Picking three keys out of the member keeps other fields, such as an `activityKey` on
   * the same object, out of the request.
   */
  private booked(
    courtKey: string,
    { memberKey, clubKey, parentClubKey }: MemberAtVenue,
    query: object,
  ): BookedTimeResponse {
    return this.nest.get('/courtbooking/filtercourts_V2', {
      courtKey,
      memberKey,
      clubKey,
      parentClubKey,
      query: JSON.stringify(query),
    });
  }
}
