import { inject, Injectable } from '@angular/core';
import type { CheckoutSession } from '../payment-requests.ts';
import type { PlaceAddress, PlaceDetails } from './nest-location.ts';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** What stands above the list of events. */
export interface EventCaption {
  readonly CaptionHeader?: string;
  readonly CaptionSubHeader?: string;
}

/** Tickets that a member books, sent as a form in this order. */
export interface EventBookingRequest {
  readonly amount: string | 0;
  readonly description: string;
  readonly currency: string;
  /** The service tells free bookings by it. */
  readonly source: 'test' | 'tok_free';
  /** Who books. */
  readonly memberKey: string;
  readonly parentclubKey: string;
  readonly clubKey: string;
  /** Who the tickets are for. */
  readonly ticketMemberKey: string;
  readonly ticketMemberName: string;
  /** Where the account lies that takes the money; "free" for none. */
  readonly activityKey: string;
  readonly setupKey: string;
  readonly memberclubKey: string;
  readonly selectedEvent: object;
}

/** The club's events and their tickets: `/events/…`. The first three answer without a frame. */
@Injectable({ providedIn: 'root' })
export class NestEvents {
  private readonly nest = inject(NestRequests);

  caption(ParentClubKey: string): Promise<Readonly<Record<string, EventCaption>> | null> {
    return this.nest.post('/events/getcaption', { ParentClubKey });
  }

  /** Those to come. The service spells the key so. */
  present(parentCLubKey: string): Promise<{ readonly events?: unknown } | null> {
    return this.nest.post('/events/history', {
      parentCLubKey,
      loggedInType: 'admin',
      loggedInKey: '',
      filterType: 'present',
    });
  }

  /** Where places lie. */
  placeDetails(clubList: readonly PlaceAddress[]): Promise<readonly PlaceDetails[] | null> {
    return this.nest.post('/events/getplacedetails', { clubList });
  }

  checkout(request: EventBookingRequest): Promise<CheckoutSession> {
    return this.nest.submitForm('/events/eventPaymentsession', request);
  }

  bookFree(request: EventBookingRequest): Promise<NestResponse> {
    return this.nest.submitForm('/events/paybystripeconnect', request);
  }
}
