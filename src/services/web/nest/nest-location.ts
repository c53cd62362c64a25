import { inject, Injectable } from '@angular/core';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** An address to find on the map. `clubKey` can belong to a venue or another location. */
export interface GeocodeAddress {
  readonly clubKey: string;
  readonly clubName?: string;
  readonly firstLineAddress?: string;
  readonly postCode?: string;
  readonly state?: string;
  readonly city?: string;
  readonly country?: string;
}

/** `location` is missing if the service can't find the address. */
export interface GeocodeResult {
  readonly clubKey: string;
  readonly MapDetails?: {
    readonly location?: { readonly lat?: number | string; readonly lng?: number | string };
  };
}

/** Finds addresses on the map: `/location/…` */
@Injectable({ providedIn: 'root' })
export class NestLocation {
  private readonly nest = inject(NestRequests);

  geocode(
    addressList: readonly GeocodeAddress[],
  ): Promise<NestResponse<readonly GeocodeResult[] | null>> {
    return this.nest.post('/location/getplacedetails', { addressList });
  }
}
