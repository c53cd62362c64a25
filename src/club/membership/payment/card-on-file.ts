import { inject, Injectable } from '@angular/core';
import { defer, type Observable, of, switchMap } from 'rxjs';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { NestMembership } from '../../../services/web/nest/nest-membership.ts';
import type { Household } from '../../member/household.ts';
import { SavedCards } from '../../payment/card/saved-cards.ts';
import { gatewayAccount, type GatewayProperties } from '../../payment/method/payment-setup.ts';
import { membershipSetupPath } from '../membership-setup.ts';
import type { MembershipGateway } from './membership-gateway.ts';

/** The account to save a member's card with, and the member's customer id there. */
interface CardToKeep {
  readonly properties: GatewayProperties;
  readonly userStripeId: string;
}

/** Some venues ask their members to save a card for recurring payments. */
@Injectable({ providedIn: 'root' })
export class CardOnFile {
  private readonly cards = inject(SavedCards);
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestMembership);

  /** Undefined if the venue doesn't ask for a card, or the member has already saved one. */
  findAccountToSaveCard({
    ParentClubKey = '',
    ClubKey = '',
    StripeMemberID,
  }: Household): Observable<CardToKeep | undefined> {
    const customer = StripeMemberID?.ID;
    if (!customer || !ParentClubKey || !ClubKey) return of(undefined);
    const venue = { parentClubKey: ParentClubKey, clubKey: ClubKey };
    return this.firebase
      .live<boolean>(`${membershipSetupPath(venue)}/AddCard`)
      .pipe(
        switchMap((asksForCard) =>
          asksForCard === true ? defer(() => this.cardToKeep(customer, venue)) : of(undefined),
        ),
      );
  }

  private async cardToKeep(
    userStripeId: string,
    venue: { readonly parentClubKey: string; readonly clubKey: string },
  ): Promise<CardToKeep | undefined> {
    const response = await this.nest.gateways<MembershipGateway>('_blank', venue);
    const properties = gatewayAccount(response?.data?.[0]);
    if (!properties?.UserId) return undefined;
    const cards = await this.cards.list(properties.UserId, userStripeId);
    return cards.length ? undefined : { properties, userStripeId };
  }
}
