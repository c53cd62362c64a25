/*
 * Lets a parent save a card for the kids' app. The chosen child and the parent lead to the club's
 * card account, and that account leads to the parent's customer record. The form passes the typed
 * card with both to SavedCards, and the page closes only after the card was sent. Without a child
 * or a parent, the page shows a hint instead of the form.
 */
import { Component, inject, input } from '@angular/core';
import type { KidsLoginDetails } from '../../../club/kids-app/kids-accounts.ts';
import { KidsCards } from '../../../club/kids-app/kids-cards.ts';
import type { Household, HouseholdChild } from '../../../club/member/household.ts';
import { type ParentClub, parentClubPath } from '../../../club/parent-club/parent-club.ts';
import {
  cardChecks,
  type CardDetails,
  emptyCard,
} from '../../../club/payment/card/card-details.ts';
import { SavedCards } from '../../../club/payment/card/saved-cards.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { injectForm, type SubmitResult } from '../../../services/forms/form.ts';
import { injectGoBack } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { CardScreen } from '../../../widgets/card-form/card-screen.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Saves a parent's card for payments for the kids' app. */
@Component({
  selector: 'club-addcardqvkids',
  imports: [CardScreen, ListStatus, PageHeader],
  template: `
    <club-page-header heading="Add Card" />
    @if (childDetails() && parentMemberKey()) {
      <club-card-screen [form]="form" button="Save" [clubIcon]="club()?.ParentClubAppIconURL" />
    } @else {
      <main>
        <club-list-status heading="No child chosen" icon="people">
          Tap one of your children on the Family page.
        </club-list-status>
      </main>
    }
  `,
})
export class AddcardqvkidsPage {
  readonly childDetails = input<HouseholdChild>();
  readonly kidsLoginDetails = input<KidsLoginDetails>();
  /** The parent's whole record, not just the key. */
  readonly parentMemberKey = input<Household>();

  private readonly cards = inject(KidsCards);
  private readonly firebase = inject(FirebaseService);
  private readonly goBack = injectGoBack();
  private readonly overlays = inject(Overlays);
  private readonly savedCards = inject(SavedCards);

  /**
   * Only needed for the club's icon. Without a child or a parent club key there is nothing to
   * read.
   */
  protected readonly club = liveRead(() => {
    const { ParentClubKey } = this.childDetails() ?? {};
    return ParentClubKey && this.firebase.live<ParentClub>(parentClubPath(ParentClubKey));
  });
  /**
   * Needs both the child and the parent; the activity may be missing. It is read again when one of
   * these inputs changes.
   */
  private readonly account = liveRead(() => {
    const [child, parent] = [this.childDetails(), this.parentMemberKey()];
    const { primaryActivity = '' } = this.kidsLoginDetails() ?? {};
    return child && parent && this.cards.account(child, primaryActivity, parent.$key);
  });
  /**
   * Depends on the account above: until that has arrived with a UserId, the customer stays
   * undefined. A change of account leads to a new lookup.
   */
  private readonly customer = liveRead(() => {
    const [parent, accountId] = [this.parentMemberKey(), this.account()?.UserId];
    return parent && accountId ? this.cards.customer(parent.$key, accountId) : undefined;
  });

  protected readonly form = injectForm({
    initialValues: () => emptyCard,
    checks: cardChecks,
    errorDuration: 2000,
    loader: "Please don't press back or close button...",
    // The arrow function reads the account and customer when the parent submits, not when the form
    // is created.
    send: (card) => this.addCardtoStripe(card),
  });

  private async addCardtoStripe(card: CardDetails): Promise<SubmitResult> {
    // Either may still be missing here, because loading or a failed read doesn't stop the form
    // from being sent. SavedCards.save gets undefined in that case, also for an account that is
    // null, and its result tells the form what happened.
    const [account, customer] = [this.account() ?? undefined, this.customer()];
    const result = await this.savedCards.save(card, account, customer?.ID);
    // Any other result goes back to the form with the page still open, so that the parent can
    // correct the card or try again.
    if (result.kind !== 'sent') return result;
    this.overlays.toast('Card Added...', { duration: 2000 });
    this.overlays.toast('Card added successfully...', { duration: 3000, closeButton: true });
    await this.goBack();
    return result;
  }
}
