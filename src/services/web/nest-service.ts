import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { WebRequests } from './web-requests.ts';

/** How the nest service answers, also when it refuses. */
export interface NestResponse<T = unknown> {
  /** 200 when the request went through. */
  readonly status: number;
  /** "SUCCESS" when a payment or booking went through. */
  readonly type?: string;
  readonly data: T;
  /** For the member to read. */
  readonly message?: string;
}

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

/** A member's message to the club's administrators. */
export interface AdminPush {
  readonly parentClubKey: string;
  readonly memberKey: string;
  readonly messegeHeader: string;
  readonly messegeBody: string;
  readonly sentTo: 'admin';
}

/** The platform's nest service. */
@Injectable({ providedIn: 'root' })
export class NestService {
  private readonly web = inject(WebRequests);
  private readonly address = clubSettings.production.nestURL;

  promotions<T>(parentClubKey: string): Promise<NestResponse<T>> {
    const query = new URLSearchParams({ parentclub: parentClubKey });
    return this.web.get(`${this.address}/superadmin/getparentclubpromotion?${query}`);
  }

  registerDevice(device: DeviceTokenRegistration): Promise<NestResponse> {
    return this.web.post(`${this.address}/superadmin/device`, device);
  }

  publishPush(push: AdminPush): Promise<NestResponse> {
    return this.web.post(`${this.address}/pushnotification/publish`, push);
  }

  publishBulkPush(push: object): Promise<NestResponse> {
    return this.web.post(`${this.address}/pushnotification/publishbulkpush`, push);
  }
}
