import { Component, computed, inject, input } from '@angular/core';
import { PaymentChoice, type PaymentMethod } from '../../club/payment/method/payment-choice.ts';
import type { GatewayName } from '../../club/payment/method/payment-setup.ts';
import { Icon } from '../icon/icon.ts';
import type { IconName } from '../icon/icons.ts';
import { ListStatus } from '../list-status/list-status.ts';

interface MethodLabel {
  readonly name: string;
  readonly icon: IconName;
}

const labels: Readonly<Record<GatewayName, MethodLabel>> = {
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

/** The payment methods from the page's `PaymentChoice`, with the card types of the chosen one. */
@Component({
  selector: 'club-payment-methods',
  imports: [Icon, ListStatus],
  templateUrl: './payment-methods.html',
  styleUrl: './payment-methods.css',
})
export class PaymentMethods {
  /** What to do if there is no method. By default, the member should ask the club. */
  readonly otherWay = input<string>();
  protected readonly choice = inject(PaymentChoice);
  protected readonly methods = computed(() => {
    const methods = this.choice.methods();
    const names = numberedNames(methods?.map((method) => labelOf(method).name) ?? []);
    return methods?.map((method, index) => ({
      method,
      name: names[index],
      icon: labelOf(method).icon,
      note: this.choice.noteOn(method),
    }));
  });
  /** Unique, because covered pages can contain a list too. */
  protected readonly group = `payment-methods-${lists++}`;
}

/** Who knows whether a payment went through: "Paytm", or "your bank" for a card. */
export function paymentProvider(method: GatewayName): string {
  const { name, icon } = labels[method];
  return icon === 'card' ? 'your bank' : name;
}

/** Clubs can set up methods that the app doesn't know. Those show the name from the record. */
function labelOf({ PaymentGatewayName: name }: PaymentMethod): MethodLabel {
  return labels[name] ?? { name, icon: 'wallet' };
}

/** Clubs can have several accounts for cards. The second "Card" becomes "Card 2". */
function numberedNames(names: readonly string[]): readonly string[] {
  return names.map((name, index) => {
    const earlier = names.slice(0, index).filter((one) => one === name).length;
    return earlier ? `${name} ${earlier + 1}` : name;
  });
}
