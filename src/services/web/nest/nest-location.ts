import { inject, Injectable } from '@angular/core';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** The address of a place whose position is asked for. */
export interface PlaceAddress {
  readonly clubKey: string;
  readonly clubName?: string;
  readonly firstLineAddress?: string;
  readonly postCode?: string;
  readonly state?: string;
  readonly city?: string;
  readonly country?: string;
}

/** Without a location where the address isn't known. */
export interface PlaceDetails {
  readonly clubKey: string;
  readonly MapDetails?: {
    readonly location?: { readonly lat?: number | string; readonly lng?: number | string };
  };
}

/** Where places lie: `/location/…` */
@Injectable({ providedIn: 'root' })
export class NestLocation {
  private readonly nest = inject(NestRequests);

  placeDetails(
    addressList: readonly PlaceAddress[],
  ): Promise<NestResponse<readonly PlaceDetails[] | null>> {
    return this.nest.post('/location/getplacedetails', { addressList });
  }
}
