import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { KidsAccounts, type KidsLoginDetails } from '../../../club/kids-app/kids-accounts.ts';
import { firstChargeDate } from '../../../club/kids-app/subscription-texts.ts';
import {
  isSameOffer,
  type KidsSubscriptionType,
  offeredSubscriptions,
} from '../../../club/kids-app/subscription-types.ts';
import type { Household, HouseholdChild } from '../../../club/member/household.ts';
import { asMoney } from '../../../club/money/money.ts';
import { ClubCurrency } from '../../../club/parent-club/currency.ts';
import { HostedCheckout } from '../../../club/payment/gateway/hosted-checkout.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import type { KidsAppSetup } from '../../../services/web/nest/nest-qvkids.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Shows the details of a subscription to the kids' app before the parent pays by card. */
@Component({
  selector: 'club-cardlist',
  imports: [Amount, ListStatus, PageHeader],
  templateUrl: './cardlist.html',
  styleUrl: './cardlist.css',
})
export class CardlistPage {
  readonly childDetails = input<HouseholdChild>();
  /** The parent's whole record, not just the key. */
  readonly parentMemberKey = input<Household>();
  readonly selectedSubscriptionType = input<KidsSubscriptionType>();
  /** The set-up page passes these two, but they aren't used. */
  readonly setupDetails = input<KidsAppSetup | null>();
  readonly kidsLoginDetails = input<KidsLoginDetails>();

  private readonly accounts = inject(KidsAccounts);
  private readonly checkout = inject(HostedCheckout);
  protected readonly currency = inject(ClubCurrency).current;
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly today = injectToday();

  protected readonly type = linkedSignal(() => this.selectedSubscriptionType());
  protected readonly isPriced = computed(() => asMoney(this.type()?.amount)?.gt(0) === true);
  protected readonly start = computed(() =>
    firstChargeDate(this.type()?.TrialInDays, this.today()),
  );

  protected readonly pay = oneAtATime(async () => {
    const [child, parent, type] = [this.childDetails(), this.parentMemberKey(), this.type()];
    if (!child || !parent || !type || !(await this.canPayFor(type, child))) return;
    const result = await this.checkout.pay(
      () => this.accounts.checkout(child.Key, parent.$key, type.value),
      [this.accounts.payable(child)],
    );
    if (result === 'ended') await this.navigation.reset();
  });

  /**
   * Another phone may already have paid, and the club may have changed the price. The platform
   * charges the current one.
   */
  private async canPayFor(type: KidsSubscriptionType, child: HouseholdChild): Promise<boolean> {
    const [login, setup] = await this.overlays.withLoader('Please wait...', () =>
      Promise.all([
        this.accounts.login(child.Key).catch(() => undefined),
        this.accounts.setup(child.ParentClubKey ?? '').catch((failure: unknown) => {
          console.error("Couldn't check the subscription's price", failure);
        }),
      ]),
    );
    if (login?.SubscriptionStatus) {
      this.showChange(`${child.FirstName || 'This child'} already has a subscription.`);
      await this.navigation.pop();
      return false;
    }
    // A child who can subscribe has a login. Without it, nobody knows if there is a subscription.
    if (!login || setup === undefined) {
      this.checkout.showError();
      return false;
    }
    const current = offeredSubscriptions(setup).find(({ value }) => value === type.value);
    if (current && isSameOffer(current, type)) return true;
    this.showChange('The club has changed this subscription. Please check it before you pay.');
    this.type.set(current);
    // The page below offers what is free now, or what else there is.
    if (!this.isPriced()) await this.navigation.pop();
    return false;
  }

  private showChange(message: string): void {
    this.overlays.toast(message, { kind: 'info', duration: 4000 });
  }
}
