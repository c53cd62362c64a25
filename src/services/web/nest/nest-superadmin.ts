import { inject, Injectable } from '@angular/core';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** The device that a member signed in on. */
export interface DeviceTokenRegistration {
  readonly platformType: 'ANDROID' | 'IOS' | '';
  readonly deviceToken: string;
  /** The e-mail address that the member signed in with. */
  readonly deviceDetails: string;
  readonly memberKey: string;
  readonly memberType: 'member';
  readonly parentclubKey: string;
  readonly appName: 'member';
}

/** A place where the club plays, as the service names it. */
export interface VenueName {
  readonly ClubKey: string;
  readonly ClubName: string;
}

/** What the club shows and whom it reaches: `/superadmin/…` */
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
