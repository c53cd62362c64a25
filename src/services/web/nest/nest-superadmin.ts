import { inject, Injectable } from '@angular/core';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** The device on which a member has signed in. */
export interface DeviceTokenRegistration {
  readonly platformType: 'ANDROID' | 'IOS' | '';
  readonly deviceToken: string;
  /** The email address that the member signed in with. */
  readonly deviceDetails: string;
  readonly memberKey: string;
  readonly memberType: 'member';
  readonly parentclubKey: string;
  readonly appName: 'member';
}

export interface VenueName {
  readonly ClubKey: string;
  readonly ClubName: string;
}

/** Promotions, venues and members' devices: `/superadmin/…` */
@Injectable({ providedIn: 'root' })
export class NestSuperadmin {
  private readonly nest = inject(NestRequests);

  promotions<T>(parentClubKey: string): Promise<NestResponse<T>> {
    return this.nest.get('/superadmin/getparentclubpromotion', { parentclub: parentClubKey });
  }

  venues(parentKey: string): Promise<NestResponse<readonly VenueName[] | null>> {
    return this.nest.get('/superadmin/venue', { parentKey });
  }

  registerDevice(device: DeviceTokenRegistration): Promise<NestResponse> {
    return this.nest.post('/superadmin/device', device);
  }
}
