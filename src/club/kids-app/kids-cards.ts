/*
 * Looks up a parent's card in two steps that use different sources. The platform's server names
 * the card account for a child's club and activity, and the database holds the customer record
 * under the parent's key and that account's id. A caller therefore needs an account id before it
 * can read the customer.
 */
import { inject, Injectable } from '@angular/core';
import { defer, type Observable } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { type KidsCardAccount, NestQvkids } from '../../services/web/nest/nest-qvkids.ts';
import type { HouseholdChild } from '../member/household.ts';
import { type CardCustomer, cardCustomerPath } from './card-customer.ts';

/** Finds where parents' cards for the kids' app are saved. */
@Injectable({ providedIn: 'root' })
export class KidsCards {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestQvkids);

  /** The card account of the child's primary activity. */
  account(
    { ParentClubKey = '', ClubKey = '' }: HouseholdChild,
    activityKey: string,
    parentMemberKey: string,
  ): Observable<KidsCardAccount | null> {
    const keys = { parentClubKey: ParentClubKey, clubKey: ClubKey };
    // The request starts on subscription, not on the call, and each new subscription sends it
    // again.
    return defer(() => this.nest.cardAccount({ parentMemberKey, activityKey, ...keys }));
  }

  customer(memberKey: string, accountId: string): Observable<CardCustomer | null> {
    return this.firebase.live(cardCustomerPath(memberKey, accountId));
  }
}
