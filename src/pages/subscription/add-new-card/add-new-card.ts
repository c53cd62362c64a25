/*
 * Collects card details in a form and saves them under a known account and customer. The form
 * hands the details to addCard, which turns the outcome of the save into a result for the form
 * and, after a success, closes the page. Both the account's UserId and the customer's id must be
 * present before a card can be kept.
 */
import { Component, computed, inject, input } from '@angular/core';
import {
  cardChecks,
  type CardDetails,
  emptyCard,
} from '../../../club/payment/card/card-details.ts';
import { SavedCards } from '../../../club/payment/card/saved-cards.ts';
import { gatewayAccount, type PaymentSetup } from '../../../club/payment/method/payment-setup.ts';
import type { SubscribedSession } from '../../../club/subscription/session-subscription.ts';
import { injectForm, type SubmitResult } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { CardScreen } from '../../../widgets/card-form/card-screen.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Adds a card to the member's saved cards in the club's card account. */
@Component({
  selector: 'club-add-new-card',
  imports: [CardScreen, ListStatus, PageHeader],
  templateUrl: './add-new-card.html',
})
export class AddNewCard {
  readonly Session = input<SubscribedSession>();
  /** The payment method with the card account. */
  readonly PaymentAccount = input<PaymentSetup>();
  /** The member's id in the card account. */
  readonly StripeMemberID = input<string>();
  readonly ParentClubImgUrl = input<string>();

  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly savedCards = inject(SavedCards);

  /**
   * Undefined inputs are passed on as they are, so canKeep checks the result for a UserId.
   */
  private readonly account = computed(() => gatewayAccount(this.PaymentAccount()));
  /** Whether the account and the member's id are known. They aren't if a menu opened the page. */
  protected readonly canKeep = computed(() => this.account()?.UserId && this.StripeMemberID());

  protected readonly form = injectForm({
    initialValues: () => emptyCard,
    checks: cardChecks,
    errorDuration: 2000,
    loader: 'Saving card...',
    send: (card) => this.addCard(card),
  });

  private async addCard(card: CardDetails): Promise<SubmitResult> {
    const result = await this.savedCards.save(card, this.account(), this.StripeMemberID());
    // The spread keeps the error's message, and the longer duration is added for errors from
    // saving: 2500 here against the form's 2000.
    if (result.kind === 'error') return { ...result, duration: 2500 };
    // Any other outcome goes back unchanged, without a success toast, and the page stays open.
    if (result.kind !== 'sent') return result;
    this.overlays.toast('Card added successfully', { duration: 2000 });
    // The form gets its result after the pop has finished, so for the form the card is still being
    // sent until then.
    await this.navigation.pop();
    return result;
  }
}
