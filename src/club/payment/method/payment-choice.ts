import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { of } from 'rxjs';
import type { WithKey } from '../../../services/cloud/database.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { derivedRead, liveRead } from '../../../services/cloud/live-read.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import {
  type Amount,
  type AnyAmount,
  asMoney,
  isSameAmount,
  moneyText,
  normalisedAmount,
  sumOf,
} from '../../money/money.ts';
import { GatewayPage } from '../gateway/gateway-page.ts';
import { canHaveSurcharge, cardSurcharge } from './card-surcharge.ts';
import {
  type ActivityKeys,
  type CardType,
  type Charge,
  chargesPath,
  type GatewayName,
  type PaymentSetup,
  paymentSetupsPath,
} from './payment-setup.ts';
import { type PriceState, priceState } from './price-state.ts';

export type PaymentMethod<Name extends GatewayName = GatewayName> = WithKey<PaymentSetup<Name>>;

/** Text below a payment method, such as the balance of a wallet. */
export interface MethodNote {
  readonly text: string;
  /** Whether members can't choose the method for now. */
  readonly blocksPayment: boolean;
  /** A button that solves the problem, such as one to top up the wallet. */
  readonly remedy?: { readonly name: string; readonly begin: () => void };
}

/** The payment method that the member has chosen, with the amounts. */
export interface ChosenMethod<Name extends GatewayName = GatewayName> {
  readonly method: PaymentMethod<Name>;
  /** Empty for a method without card types. */
  readonly cardTypeName: string;
  readonly surcharge: string;
  /** Includes the surcharge. */
  readonly total: string;
}

/** What a page passes to `setOptions`. */
interface PaymentOptions {
  /** The activity whose payment methods apply. Undefined if the feature has its own methods. */
  readonly activity?: ActivityKeys;
  /**
   * Selects the methods for this payment from those of the activity. Returns undefined until
   * everything that decides this has loaded.
   */
  readonly methods: (setups: readonly PaymentMethod[]) => readonly PaymentMethod[] | undefined;
  readonly noteOn?: (method: PaymentMethod) => MethodNote | undefined;
  /** The amount before discounts. Percentage surcharges are based on it. */
  readonly subtotal: Amount;
  /**
   * Codes of the card types with a surcharge. By default, these are all types that clubs can charge
   * for.
   */
  readonly chargedCards?: readonly string[];
  /**
   * Replaces the club's card surcharge, for example with an admin fee. It also applies if the rest
   * costs nothing.
   */
  readonly surcharge?: (card: CardType | undefined) => Amount;
  /**
   * The amount to pay, without the surcharge. Undefined until it has loaded. Use null if the club
   * has set no price.
   */
  readonly amount: () => AnyAmount;
  /** Keeps the total as the club has written it if there is no surcharge: "65", not "65.00". */
  readonly keepsDecimals?: boolean;
}

/**
 * The member's choice of payment method and card type. The page provides this service, gets it with
 * `injectPaymentChoice`, calls `setOptions` and shows `<club-payment-methods>`. The first method that
 * can be chosen and its first card type are selected until the member chooses others.
 */
@Injectable()
export class PaymentChoice<Accepted extends GatewayName = GatewayName> {
  /** Set by `injectPaymentChoice`. Members can't choose any other methods. */
  accepts: readonly Accepted[] = [];

  private readonly firebase = inject(FirebaseService);
  private readonly gatewayPage = inject(GatewayPage);
  private readonly overlays = inject(Overlays);
  private readonly options = signal<PaymentOptions | undefined>(undefined);
  /** Read before the methods, so that no method shows without its surcharge. */
  private readonly charges = this.live<Charge>(chargesPath);
  private readonly setups = this.live<PaymentMethod>(paymentSetupsPath);

  private readonly available = computed(() => {
    const setups = this.setups();
    return setups && this.options()?.methods(setups);
  });
  /** Undefined until the club's setups have loaded. */
  readonly methods = derivedRead(this.available, () =>
    this.setups() && !this.available() ? 'loading' : this.setups.state(),
  );

  private readonly chosenKey = linkedSignal<
    readonly PaymentMethod[] | undefined,
    string | undefined
  >({
    source: () => this.methods()?.filter((method) => !this.noteOn(method)?.blocksPayment),
    computation: (methods, before) =>
      methods?.find(({ $key }) => $key === before?.value)?.$key ?? methods?.[0]?.$key,
  });
  readonly method = computed(() =>
    this.methods()
      ?.filter((method) => this.isAccepted(method))
      .find(({ $key }) => $key === this.chosenKey()),
  );

  readonly cardTypes = computed<readonly CardType[]>(() =>
    Object.values(this.method()?.PaymentSubCategory ?? {}),
  );
  readonly cardIndex = linkedSignal({ source: this.chosenKey, computation: () => 0 });
  readonly cardType = computed<CardType | undefined>(() => this.cardTypes()[this.cardIndex()]);

  /** Index of the last chosen card type that can have a surcharge. */
  private readonly namedCard = linkedSignal({ source: this.chosenKey, computation: () => 0 });
  /** The card type's name in the payment request. Empty for methods without card types. */
  readonly cardTypeName = computed(() => {
    const card = this.cardTypes()[this.namedCard()];
    return card && canHaveSurcharge(card) ? card.PaymentGatewaySubCategoryName : '';
  });

  readonly surcharge = computed(() => {
    const [card, options] = [this.cardType(), this.options()];
    if (options?.surcharge) return moneyText(options.surcharge(card)) ?? '0.00';
    if (!asMoney(options?.amount())?.gt(0)) return '0.00';
    const isCharged =
      options?.chargedCards?.includes(String(card?.PaymentGatewaySubCategoryCode)) ?? true;
    return card && options && isCharged
      ? cardSurcharge(card, this.charges() ?? [], options.subtotal)
      : '0.00';
  });

  /** Only "payable" and "free" let the member continue. */
  readonly price = computed<PriceState>(() => {
    const options = this.options();
    const areChargesLoaded = this.charges() !== undefined && this.methods() !== undefined;
    return options && areChargesLoaded ? priceState(options.amount(), this.surcharge()) : 'loading';
  });

  /** Includes the surcharge. */
  readonly total = computed(() => {
    const amount = this.options()?.amount();
    return this.options()?.keepsDecimals && isSameAmount(this.surcharge(), 0)
      ? normalisedAmount(amount)
      : moneyText(sumOf([amount, this.surcharge()]));
  });

  /** Undefined if there is no method to choose. */
  readonly chosen = computed<ChosenMethod<Accepted> | undefined>(() => {
    const method = this.method();
    return (
      method && {
        method,
        cardTypeName: this.cardTypeName(),
        surcharge: this.surcharge(),
        total: this.total(),
      }
    );
  });

  /**
   * Runs the check before a payment. Discounts and charges are live reads, so they can change while
   * it runs. Returns false if the total is no longer the one on the button.
   */
  async keepsTotal(check: () => Promise<boolean>): Promise<boolean> {
    const total = this.total();
    if (!(await check())) return false;
    if (this.total() === total) return true;
    const text = 'The total has changed. Please check it and try again.';
    this.overlays.toast(text, { kind: 'info', duration: 8000, closeButton: true });
    return false;
  }

  setOptions(options: PaymentOptions): void {
    this.options.set(options);
  }

  noteOn(method: PaymentMethod): MethodNote | undefined {
    if (!this.isAccepted(method)) {
      return { text: 'Not available for this payment', blocksPayment: true };
    }
    // The app has to see the result, because nobody else records a payment with Paytm.
    if (method.PaymentGatewayName === 'paytm' && !this.gatewayPage.canSeeResult()) {
      return { text: 'Only available in the phone app', blocksPayment: true };
    }
    return this.options()?.noteOn?.(method);
  }

  choose(method: PaymentMethod): void {
    this.chosenKey.set(method.$key);
  }

  chooseCard(index: number): void {
    this.cardIndex.set(index);
    const card = this.cardType();
    if (card && canHaveSurcharge(card)) this.namedCard.set(index);
  }

  private isAccepted(method: PaymentMethod): method is PaymentMethod<Accepted> {
    const accepted: readonly GatewayName[] = this.accepts;
    return accepted.includes(method.PaymentGatewayName);
  }

  private live<T extends object>(path: (activity: ActivityKeys) => string) {
    return liveRead(() => {
      const options = this.options();
      return (
        options && (options.activity ? this.firebase.getAll<T>(path(options.activity)) : of([]))
      );
    });
  }
}

/**
 * Lists the methods that the page's Pay button can handle. The chosen method is then one of them, so
 * lint reports each one that the page's `switch` forgets.
 */
export function injectPaymentChoice<Accepted extends GatewayName>(
  accepts: readonly Accepted[],
): PaymentChoice<Accepted> {
  const choice = inject<PaymentChoice<Accepted>>(PaymentChoice);
  choice.accepts = accepts;
  return choice;
}
