/*
 * Shows a card form and saves the entered card for a customer at a card account. The form appears
 * only if both the account and the customer id were passed in, otherwise a notice takes its place.
 * On submission, the form passes the checked card to `addCard`, which saves it and goes back. The
 * result is returned to the form in each case, so that the form can deal with failures.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { ParentClub } from '../../../club/parent-club/parent-club.ts';
import {
  cardChecks,
  type CardDetails,
  emptyCard,
} from '../../../club/payment/card/card-details.ts';
import { SavedCards } from '../../../club/payment/card/saved-cards.ts';
import type { GatewayProperties } from '../../../club/payment/method/payment-setup.ts';
import { injectForm, type SubmitResult } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { CardScreen } from '../../../widgets/card-form/card-screen.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Saves a member's card for recurring membership payments. */
@Component({
  selector: 'club-addcardmembership',
  imports: [CardScreen, ListStatus, PageHeader],
  template: `
    <club-page-header heading="Add Card" [menu]="false" />
    @if (canKeep()) {
      <club-card-screen
        [form]="form"
        button="Confirm"
        [clubIcon]="parentClubInfo()?.ParentClubAppIconURL"
      />
    } @else {
      <main>
        <club-list-status heading="You can't add a card here" icon="card">
          If the club needs your card, it'll ask on the Memberships page.
        </club-list-status>
      </main>
    }
  `,
})
export class AddcardmembershipPage {
  /** The card account that saves the card. */
  readonly properties = input<GatewayProperties>();
  /** The member's customer id at that account. */
  readonly userStripeId = input<string>();
  /**
   * Used only for the icon on the card screen, so the card can be saved without it.
   */
  readonly parentClubInfo = input<ParentClub>();

  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly savedCards = inject(SavedCards);

  /**
   * Gives the customer id rather than `true`, or an empty or undefined value if either part is
   * missing. The template only tests whether it's truthy.
   */
  protected readonly canKeep = computed(() => this.properties()?.UserId && this.userStripeId());

  protected readonly form = injectForm({
    initialValues: () => emptyCard,
    checks: cardChecks,
    errorDuration: 2000,
    loader: "Please don't press back or close button...",
    // The inputs have no values yet while this field is being initialised. `addCard` reads them
    // when the form is sent, by which time they're set.
    send: (card) => this.addCard(card),
  });

  private async addCard(card: CardDetails): Promise<SubmitResult> {
    const result = await this.savedCards.save(card, this.properties(), this.userStripeId());
    // A card that wasn't saved leaves the page open, with no success toast. The form receives the
    // result as it is.
    if (result.kind !== 'sent') return result;
    this.overlays.toast('Card added successfully...', { closeButton: true });
    // Awaited before returning, so the submission isn't finished until the navigation is.
    await this.navigation.pop();
    return result;
  }
}
