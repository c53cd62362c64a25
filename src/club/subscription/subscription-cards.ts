import { inject, Injectable } from '@angular/core';
import { concatWith, defer, firstValueFrom, map, NEVER, type Observable } from 'rxjs';
import { Family } from '../member/family.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { type SavedCard, SavedCards } from '../payment/card/saved-cards.ts';
import { gatewayAccount, type PaymentSetup } from '../payment/method/payment-setup.ts';
import type { SubscribedSession } from './session-subscription.ts';
import { SessionSubscriptions } from './session-subscriptions.ts';

/** The saved cards that can pay for a subscription. */
interface SubscriptionCards {
  /** The club's card account. Without one, there are no cards. */
  readonly method?: PaymentSetup;
  /** The member's id at the card service. */
  readonly customerId?: string;
  readonly cards: readonly SavedCard[];
}

@Injectable()
export class CardsForSubscription {
  private readonly family = inject(Family);
  private readonly savedCards = inject(SavedCards);
  private readonly subscriptions = inject(SessionSubscriptions);

  /** Reads the cards once. A card that is added later shows when the page opens again. */
  of(session: SubscribedSession, member: PersonKeys): Observable<SubscriptionCards> {
    return defer(() => this.read(session, member)).pipe(concatWith(NEVER));
  }

  private async read(session: SubscribedSession, member: PersonKeys): Promise<SubscriptionCards> {
    const [method, parentMemberKey] = await Promise.all([
      this.subscriptions.methodFor(session),
      firstValueFrom(this.cardHolder(member)),
    ]);
    const accountId = gatewayAccount(method)?.UserId;
    if (!accountId || !parentMemberKey) return { method, cards: [] };
    const customerId = await this.savedCards.findOrCreateCustomer(accountId, {
      parentMemberKey,
      activityKey: session.ActivityKey,
      parentClubKey: member.parentClubKey,
      clubKey: member.clubKey,
    });
    const cards = customerId ? await this.savedCards.list(accountId, customerId) : [];
    return { method, customerId, cards };
  }

  /** A child uses the parent's cards. Undefined if the club has no record of the member. */
  private cardHolder(member: PersonKeys): Observable<string | undefined> {
    return this.family.person(member).pipe(
      map((person) => person && ((person.IsChild && person.ParentKey) || member.memberKey)),
      map((key) => key ?? undefined),
    );
  }
}
