import { inject, Injectable } from '@angular/core';
import { concatWith, defer, firstValueFrom, map, NEVER, type Observable } from 'rxjs';
import { Family } from '../member/family.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { type SavedCard, SavedCards } from '../payment/card/saved-cards.ts';
import { gatewayAccount, type PaymentSetup } from '../payment/method/payment-setup.ts';
import type { SubscribedSession } from './session-subscription.ts';
import { SessionSubscriptions } from './session-subscriptions.ts';

/** What a member can pay a subscription with. */
interface SubscriptionCards {
  /** The club's own card account; without one there are no cards. */
  readonly method?: PaymentSetup;
  /** For whom the account keeps the cards. */
  readonly customerId?: string;
  readonly cards: readonly SavedCard[];
}

@Injectable()
export class CardsForSubscription {
  private readonly family = inject(Family);
  private readonly savedCards = inject(SavedCards);
  private readonly subscriptions = inject(SessionSubscriptions);

  /** Asked for once: a card that is added meanwhile shows when the page opens the next time. */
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
    const customerId = await this.savedCards.customerAt(accountId, {
      parentMemberKey,
      activityKey: session.ActivityKey,
      parentClubKey: member.parentClubKey,
      clubKey: member.clubKey,
    });
    const cards = customerId ? await this.savedCards.list(accountId, customerId) : [];
    return { method, customerId, cards };
  }

  /** A child uses the cards of the parent; nobody who isn't known to the club has any. */
  private cardHolder(member: PersonKeys): Observable<string | undefined> {
    return this.family.person(member).pipe(
      map((person) => person && ((person.IsChild && person.ParentKey) || member.memberKey)),
      map((key) => key ?? undefined),
    );
  }
}
