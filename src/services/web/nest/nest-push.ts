import { inject, Injectable } from '@angular/core';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** A push notification from a member to the club's administrators. */
export interface AdminPush {
  readonly parentClubKey: string;
  readonly memberKey: string;
  readonly messegeHeader: string;
  readonly messegeBody: string;
  readonly sentTo: 'admin';
}

/** Push notifications from members: `/pushnotification/…` */
@Injectable({ providedIn: 'root' })
export class NestPush {
  private readonly nest = inject(NestRequests);

  publish(push: AdminPush): Promise<NestResponse> {
    return this.nest.post('/pushnotification/publish', push);
  }

  publishBulk(push: object): Promise<NestResponse> {
    return this.nest.post('/pushnotification/publishbulkpush', push);
  }
}
