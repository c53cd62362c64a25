import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { cardChecks, type CardDetails, emptyCard } from '../../../club/payment/card-details.ts';
import { CardTokens } from '../../../club/payment/card-tokens.ts';
import { gatewayAccount, type PaymentSetup } from '../../../club/payment/payment-setup.ts';
import { SavedCards } from '../../../club/payment/saved-cards.ts';
import type { SubscribedSession } from '../../../club/subscription/session-subscription.ts';
import type { Fault } from '../../../services/forms/checks.ts';
import { injectForm } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { CardScreen } from '../../../widgets/card-form/card-screen.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Adds a card to those that the club's card account keeps for the member. */
@Component({
  selector: 'club-add-new-card',
  imports: [CardScreen, EmptyList, PageHeader],
  templateUrl: './add-new-card.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddNewCard {
  readonly Session = input<SubscribedSession>();
  /** The method whose account keeps the card. */
  readonly PaymentAccount = input<PaymentSetup>();
  /** The account's customer, for whom it is kept. */
  readonly StripeMemberID = input<string>();
  readonly ParentClubImgUrl = input<string>();

  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly savedCards = inject(SavedCards);
  private readonly tokens = inject(CardTokens);

  /** Where the card goes; nowhere when the page was opened without it. */
  protected readonly customer = computed(() => {
    const accountId = gatewayAccount(this.PaymentAccount())?.UserId;
    const custmerId = this.StripeMemberID();
    return accountId && custmerId ? { custmerId, accountId } : undefined;
  });

  protected readonly form = injectForm({
    start: () => emptyCard,
    checks: cardChecks,
    faultTime: 2000,
    loader: 'Saving card...',
    send: (card) => this.AddNewCard(card),
  });

  private async AddNewCard(card: CardDetails): Promise<Fault<never> | undefined> {
    const customer = this.customer();
    if (!customer) return undefined;
    const token = await this.tokens.tokenFor(card, gatewayAccount(this.PaymentAccount()));
    if (token.kind === 'refused') {
      return { message: token.message, duration: 2500, closeButton: true };
    }
    const outcome = await this.savedCards.add({ ...customer, source: token.id });
    if (outcome.kind === 'refused') return { message: outcome.message || 'Failed to add card' };
    this.overlays.toast('Card added sucssessfully', { duration: 2000 });
    await this.navigation.pop();
    return undefined;
  }
}
