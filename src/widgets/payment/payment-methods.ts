import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { PaymentChoice, type PaymentMethod } from '../../club/payment/method/payment-choice.ts';
import type { GatewayName } from '../../club/payment/method/payment-setup.ts';
import { Icon } from '../icon/icon.ts';
import type { IconName } from '../icon/icons.ts';
import { ListStatus } from '../list-status/list-status.ts';

interface MethodLook {
  readonly name: string;
  readonly icon: IconName;
}

const looks: Readonly<Record<GatewayName, MethodLook>> = {
  StripeConnect: { name: 'Card', icon: 'card' },
  Stripe: { name: 'Card', icon: 'card' },
  RealEx: { name: "Card, on the bank's page", icon: 'card' },
  paytm: { name: 'Paytm', icon: 'wallet' },
  PayPal: { name: 'PayPal', icon: 'wallet' },
  BACS: { name: 'Bank transfer', icon: 'bank' },
  Cash: { name: 'Cash', icon: 'cash' },
  Childcare: { name: 'Childcare voucher', icon: 'ticket' },
  CashTopup: { name: 'Wallet', icon: 'wallet' },
};

let lists = 0;

/** The ways to pay, with the card types of the chosen one, from the page's `PaymentChoice`. */
@Component({
  selector: 'club-payment-methods',
  imports: [Icon, ListStatus],
  templateUrl: './payment-methods.html',
  styleUrl: './payment-methods.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PaymentMethods {
  protected readonly choice = inject(PaymentChoice);
  protected readonly methods = computed(() =>
    this.choice
      .methods()
      ?.map((method) => ({ method, look: lookOf(method), note: this.choice.noteOn(method) })),
  );
  /** Pages below this one may show a list too. */
  protected readonly group = `payment-methods-${lists++}`;
}

/** Clubs may have set up a method that the app has no name for. */
function lookOf({ PaymentGatewayName: name }: PaymentMethod): MethodLook {
  return looks[name] ?? { name, icon: 'wallet' };
}
