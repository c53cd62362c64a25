import { inject, Injectable } from '@angular/core';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** Whose customer to make, at the card account of which activity. */
export interface CardInputObj {
  readonly parentMemberKey: string;
  readonly activityKey: string;
  readonly parentClubKey: string;
  readonly clubKey: string;
}

/** A child's login at the kids' app. */
export interface KidsAppLogin {
  readonly Id: string;
  /** The name that the child signs in with. */
  readonly UserId: string;
}

/** The accounts of parents, at the card service too: `/qvkids/…` */
@Injectable({ providedIn: 'root' })
export class NestQvkids {
  private readonly nest = inject(NestRequests);

  /** The member's customer at a card account; no data or an empty id where there is none yet. */
  cardCustomer(
    stripeConnectedAccountId: string,
    parentKey: string,
  ): Promise<NestResponse<{ readonly ID?: string } | null>> {
    return this.nest.get('/qvkids/stripememberId', { stripeConnectedAccountId, parentKey });
  }

  /** The login itself; an error, an empty answer or a record without fields where there is none. */
  loginStatus(childKey: string): Promise<Partial<KidsAppLogin> | null | undefined> {
    return this.nest.get(`/qvkids/loginstatus/${childKey}`);
  }

  createCardCustomer(customer: CardInputObj): Promise<NestResponse> {
    return this.nest.post('/qvkids/useraccount', customer);
  }

  /** Whether the club has the kids' app. */
  async isOffered(parentClubKey: string): Promise<boolean> {
    const answer = await this.nest.get<NestResponse | null>(`/qvkids/checkstatus/${parentClubKey}`);
    return (answer?.data ?? null) !== null;
  }
}
