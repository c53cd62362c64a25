import { inject, Injectable } from '@angular/core';
import type { CheckoutSession } from '../payment-requests.ts';
import type { GeocodeAddress, GeocodeResult } from './nest-location.ts';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** The texts above the list of events. */
export interface EventCaption {
  readonly CaptionHeader?: string;
  readonly CaptionSubHeader?: string;
}

/** Books tickets. Sent as a form, with the fields in this order. */
export interface EventBookingRequest {
  readonly amount: string | 0;
  readonly description: string;
  readonly currency: string;
  /** "tok_free" marks a free booking. */
  readonly source: 'test' | 'tok_free';
  /** Key of the member who books. */
  readonly memberKey: string;
  readonly parentclubKey: string;
  readonly clubKey: string;
  /** Key of the person that the tickets are for. */
  readonly ticketMemberKey: string;
  readonly ticketMemberName: string;
  /** The activity whose card account gets the money. "free" for a free booking. */
  readonly activityKey: string;
  readonly setupKey: string;
  readonly memberclubKey: string;
  readonly selectedEvent: object;
}

/**
 * The club's events and their tickets: `/events/…`. The first three endpoints respond with plain
 * data, not with a `NestResponse`.
 */
@Injectable({ providedIn: 'root' })
export class NestEvents {
  private readonly nest = inject(NestRequests);

  caption(ParentClubKey: string): Promise<Readonly<Record<string, EventCaption>> | null> {
    return this.nest.post('/events/getcaption', { ParentClubKey });
  }

  /** Current and future events. `parentCLubKey` is the service's spelling. */
  upcoming(parentCLubKey: string): Promise<{ readonly events?: unknown } | null> {
    return this.nest.post('/events/history', {
      parentCLubKey,
      loggedInType: 'admin',
      loggedInKey: '',
      filterType: 'present',
    });
  }

  geocode(clubList: readonly GeocodeAddress[]): Promise<readonly GeocodeResult[] | null> {
    return this.nest.post('/events/getplacedetails', { clubList });
  }

  checkout(request: EventBookingRequest): Promise<CheckoutSession> {
    return this.nest.submitForm('/events/eventPaymentsession', request);
  }

  bookFree(request: EventBookingRequest): Promise<NestResponse> {
    return this.nest.submitForm('/events/paybystripeconnect', request);
  }
}
