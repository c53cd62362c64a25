/*
 * Shows the subscription it is given and lets the parent cancel it. The texts are all derived from
 * `subscriptionDetails`, so the page loads nothing itself. Cancelling has two safeguards, a typed
 * word and a question, before the request goes out. The page then closes whatever the outcome, and
 * the page below has to read the new state for itself.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { KidsAccounts, type KidsLoginDetails } from '../../../club/kids-app/kids-accounts.ts';
import { renewalDate, subscriptionName } from '../../../club/kids-app/subscription-texts.ts';
import type { HouseholdChild } from '../../../club/member/household.ts';
import { asMoney } from '../../../club/money/money.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { injectGoBack } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import type { KidsAppSubscription } from '../../../services/web/nest/nest-qvkids.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Field } from '../../../widgets/field/field.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** A child's subscription to the kids' app. Parents can cancel it here. */
@Component({
  selector: 'club-subscriptiondetails',
  imports: [Amount, Field, ListStatus, PageHeader],
  templateUrl: './subscriptiondetails.html',
})
export class SubscriptiondetailsPage {
  readonly subscriptionDetails = input<KidsAppSubscription | null>();
  readonly memebrdetails = input<HouseholdChild>();
  readonly loginDetails = input<KidsLoginDetails>();

  private readonly accounts = inject(KidsAccounts);
  private readonly goBack = injectGoBack();
  private readonly overlays = inject(Overlays);

  /**
   * True while the parent is being asked to type the word that allows cancelling. `keep` ends this
   * and clears the text, so a later attempt starts empty.
   */
  protected readonly isCancel = signal(false);
  protected readonly cancelText = signal('');

  protected readonly name = computed(() => subscriptionName(this.subscriptionDetails()));
  /**
   * True for an amount of 0 and false for 5. Without a readable amount it is undefined, which also
   * counts as not free.
   */
  protected readonly isFree = computed(() => asMoney(this.subscriptionDetails()?.Amount)?.eq(0));
  protected readonly start = computed(() =>
    dateText(this.subscriptionDetails()?.EnrolledOnLocal, 'D-MMM-YYYY'),
  );
  protected readonly renewal = computed(() => renewalDate(this.subscriptionDetails()));

  protected keep(): void {
    this.cancelText.set('');
    this.isCancel.set(false);
  }

  /**
   * `oneAtATime` keeps a second tap from starting another run while the question or the request is
   * still open.
   */
  protected readonly cancel = oneAtATime(async () => {
    const subscription = this.subscriptionDetails();
    // The word has to match exactly, so 'cancel' or 'CANCEL ' with a space does nothing.
    if (!subscription || this.cancelText() !== 'CANCEL') return;
    const question = 'Are you sure you want to cancel the subscription?';
    if (!(await this.overlays.confirm('Cancel', question, { removes: true }))) return;
    const isCancelled = await this.accounts.cancel(subscription);
    if (isCancelled) this.overlays.toast('Subscription cancelled...', { duration: 2000 });
    else this.overlays.toast('Something went wrong...', { kind: 'error', duration: 2000 });
    // Runs after a failure too, so another try starts from the previous page.
    await this.goBack();
  });
}
