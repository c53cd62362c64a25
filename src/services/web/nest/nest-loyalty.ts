import { inject, Injectable } from '@angular/core';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** The loyalty points: `/loyalty/…` */
@Injectable({ providedIn: 'root' })
export class NestLoyalty {
  private readonly nest = inject(NestRequests);

  /** The points that a member has. */
  balance(
    memberKey: string,
  ): Promise<NestResponse<{ readonly updatedBalance?: number | string } | null>> {
    return this.nest.get(`/loyalty/${memberKey}`);
  }
}
