import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { type Amount, asMoney } from '../../../club/money/money.ts';
import { injectPaymentChoice, PaymentChoice } from '../../../club/payment/method/payment-choice.ts';
import {
  type OfferedPackage,
  packageBonus,
  type TopUpAccount,
} from '../../../club/wallet/cash-wallet.ts';
import { TopUps } from '../../../club/wallet/top-ups.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { PayScreen } from '../../../widgets/payment/pay-screen.ts';
import { PaymentSummary, type SummaryLine } from '../../../widgets/payment/payment-summary.ts';

/** Takes the payment for a package, then returns to the wallet. */
@Component({
  selector: 'club-top-up-payment',
  imports: [ListStatus, PageHeader, PaymentSummary, PayScreen],
  providers: [PaymentChoice],
  template: `
    <club-page-header heading="Top Up" [menu]="false" />
    @if (isPriced()) {
      <club-pay-screen
        [lines]="lines()"
        [payables]="topUps.paysFor()"
        [isPaying]="pay.isRunning()"
        (pay)="pay()"
      >
        @if (changed(); as pack) {
          <club-payment-summary
            [heading]="pack.DisplayName"
            [lines]="worthOf(pack)"
            hasTotalInFooter
          />
        }
      </club-pay-screen>
    } @else {
      <main>
        <club-list-status heading="Nothing to pay" icon="wallet">
          Choose a package in your wallet.
        </club-list-status>
      </main>
    }
  `,
})
export class topUpPayment implements OnInit {
  readonly package = input<OfferedPackage & { IsSelect?: boolean }>();
  readonly totalamout = input<Amount>();
  /** The card account of the member's venue. Undefined if the venue accepts no top-ups. */
  readonly stripeStoredDetails = input<TopUpAccount & { Key?: string }>();
  /** Other pages pass these keys, but the payment uses those of the signed-in member. */
  readonly selectedParentClubKey = input<string>();
  readonly ClubKey = input<string>();

  private readonly choice = injectPaymentChoice(['StripeConnect']);
  private readonly navigation = inject(Navigation);
  protected readonly topUps = inject(TopUps);

  /** The package as it is now, if it has changed since the member chose it. */
  protected readonly changed = signal<OfferedPackage | undefined>(undefined);
  protected readonly worthOf = packageWorth;
  private readonly price = computed(() => this.changed()?.Amount ?? this.totalamout());
  protected readonly isPriced = computed(() => asMoney(this.price())?.gt(0) === true);
  protected readonly lines = computed(() => [{ name: 'Amount', amount: this.price() }]);

  protected readonly pay = oneAtATime(async () => {
    const [pack, method] = [this.changed() ?? this.package(), this.choice.method()];
    if (!pack || !method) return;
    const check = await this.topUps.checkPackage({ ...pack, Amount: this.price() });
    if (check.kind === 'withdrawn') return this.returnToWallet();
    if (check.kind === 'changed') this.changed.set(check.current);
    if (check.kind !== 'unchanged') return;
    switch (method.PaymentGatewayName) {
      case 'StripeConnect': {
        const result = await this.topUps.pay(pack, this.stripeStoredDetails());
        if (result === 'ended') await this.returnToWallet();
      }
    }
  });

  ngOnInit(): void {
    void this.topUps.open();
    const account = this.stripeStoredDetails();
    this.choice.setOptions({
      methods: () =>
        account ? [{ ...account, $key: 'card', PaymentGatewayName: 'StripeConnect' }] : [],
      subtotal: this.totalamout(),
      surcharge: () => 0,
      amount: () => this.price(),
    });
  }

  /** Skips the page with the packages, which doesn't load them again. */
  private async returnToWallet(): Promise<void> {
    await this.navigation.pop(2);
  }
}

/** What the member gets for the price, as on the page with the packages. */
function packageWorth(pack: OfferedPackage): SummaryLine[] {
  const bonus = { name: 'Bonus', amount: packageBonus(pack) };
  return pack.TotalAmount ? [bonus, { name: 'Total', amount: pack.TotalAmount }] : [bonus];
}
