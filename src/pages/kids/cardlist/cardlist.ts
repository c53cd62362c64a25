import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { KidsAccounts, type KidsLoginDetails } from '../../../club/kids-app/kids-accounts.ts';
import { firstChargeDate } from '../../../club/kids-app/subscription-texts.ts';
import type { KidsSubscriptionType } from '../../../club/kids-app/subscription-types.ts';
import type { Household, HouseholdChild } from '../../../club/member/household.ts';
import { ClubCurrency } from '../../../club/parent-club/currency.ts';
import { HostedCheckout } from '../../../club/payment/gateway/hosted-checkout.ts';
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
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CardlistPage {
  readonly childDetails = input<HouseholdChild>();
  /** The parent's whole record, not just the key. */
  readonly parentMemberKey = input<Household>();
  readonly selectedSubscriptionType = input<KidsSubscriptionType>();
  readonly setupDetails = input<KidsAppSetup | null>();
  readonly kidsLoginDetails = input<KidsLoginDetails>();

  private readonly accounts = inject(KidsAccounts);
  private readonly checkout = inject(HostedCheckout);
  protected readonly currency = inject(ClubCurrency).current;
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  protected readonly start = computed(() => firstChargeDate(this.setupDetails()?.TrialInDays));

  protected readonly pay = oneAtATime(async () => {
    const [child, parent] = [this.childDetails(), this.parentMemberKey()];
    const type = this.selectedSubscriptionType();
    if (!child || !parent || !type) return;
    if (await this.isSubscribed(child)) return;
    const hasLeftCardPage = await this.checkout.pay(
      () => this.accounts.checkout(child.Key, parent.$key, type.value),
      [this.accounts.payable(child)],
    );
    if (hasLeftCardPage) await this.navigation.reset();
  });

  /** Another phone may already have paid. */
  private async isSubscribed(child: HouseholdChild): Promise<boolean> {
    const login = await this.overlays
      .withLoader('Please wait...', () => this.accounts.login(child.Key))
      .catch(() => undefined);
    if (!login?.SubscriptionStatus) return false;
    const message = `${child.FirstName} already has a subscription.`;
    this.overlays.toast(message, { kind: 'info', duration: 4000 });
    await this.navigation.pop();
    return true;
  }
}
