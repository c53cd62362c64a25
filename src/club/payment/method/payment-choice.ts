import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { of } from 'rxjs';
import type { WithKey } from '../../../services/cloud/database.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { derivedRead, liveRead } from '../../../services/cloud/live-read.ts';
import { type Amount, moneyText, normalisedAmount, totalText } from '../../money/money.ts';
import { canHaveSurcharge, cardSurcharge } from './card-surcharge.ts';
import {
  type ActivityKeys,
  type CardType,
  type Charge,
  chargesPath,
  type PaymentSetup,
  paymentSetupsPath,
} from './payment-setup.ts';

export type PaymentMethod = WithKey<PaymentSetup>;

/** What the member reads under a way to pay, such as the balance of a wallet. */
export interface MethodNote {
  readonly text: string;
  /** Whether it keeps the member from choosing this way. */
  readonly blocksPayment: boolean;
  /** What can be done about it. */
  readonly remedy?: { readonly name: string; readonly begin: () => void };
}

/** How the member has chosen to pay, and what that comes to. */
export interface ChosenMethod {
  readonly method: PaymentMethod;
  /** Empty for a method without card types. */
  readonly cardTypeName: string;
  readonly surcharge: string;
  /** What is paid in the end. */
  readonly total: string;
}

/** What a feature offers to choose from. */
interface PaymentOffer {
  /** For which activity the club has set up ways to pay; none where the feature knows its own. */
  readonly activity?: ActivityKeys;
  /**
   * The methods for this payment, out of all that are set up for the activity; no value while
   * something about them isn't known yet.
   */
  readonly methods: (setups: readonly PaymentMethod[]) => readonly PaymentMethod[] | undefined;
  readonly noteOn?: (method: PaymentMethod) => MethodNote | undefined;
  /** The dues before any discount, of which a card surcharge can be a share. */
  readonly dues: Amount;
  /** The codes of the card types that cost more; without it all that clubs can charge for. */
  readonly chargedCards?: readonly string[];
  /** What comes on top, where the feature has a rule of its own; no card type for a method without. */
  readonly surcharge?: (card: CardType | undefined) => Amount;
  /** What is paid without a surcharge. */
  readonly amount: () => Amount;
  /** Leaves the amount as the record has it where nothing comes on top. */
  readonly asStored?: boolean;
}

/**
 * The choice of a payment method and card type. A page provides it, tells the offer, and shows it
 * with the payment methods widget; the first method and its first card type are chosen until the
 * member chooses others.
 */
@Injectable()
export class PaymentChoice {
  private readonly firebase = inject(FirebaseService);
  private readonly offer = signal<PaymentOffer | undefined>(undefined);
  /** Asked for first, so that no method shows without its surcharge. */
  private readonly charges = this.live<Charge>(chargesPath);
  private readonly setups = this.live<PaymentMethod>(paymentSetupsPath);

  private readonly offered = computed(() => {
    const setups = this.setups();
    return setups && this.offer()?.methods(setups);
  });
  /** No value until the club's setups have arrived. */
  readonly methods = derivedRead(this.offered, () =>
    this.setups() && !this.offered() ? 'waiting' : this.setups.state(),
  );

  private readonly chosenKey = linkedSignal<
    readonly PaymentMethod[] | undefined,
    string | undefined
  >({
    source: this.methods,
    computation: (methods, before) =>
      methods?.find(({ $key }) => $key === before?.value)?.$key ?? methods?.[0]?.$key,
  });
  readonly method = computed(() => this.methods()?.find(({ $key }) => $key === this.chosenKey()));

  readonly cardTypes = computed<readonly CardType[]>(() =>
    Object.values(this.method()?.PaymentSubCategory ?? {}),
  );
  readonly cardIndex = linkedSignal({ source: this.chosenKey, computation: () => 0 });
  readonly cardType = computed<CardType | undefined>(() => this.cardTypes()[this.cardIndex()]);

  /** The last chosen card type that clubs can charge for. */
  private readonly namedCard = linkedSignal({ source: this.chosenKey, computation: () => 0 });
  /** What the payment request names the card; empty for a method without card types. */
  readonly cardTypeName = computed(() => {
    const card = this.cardTypes()[this.namedCard()];
    return card && canHaveSurcharge(card) ? card.PaymentGatewaySubCategoryName : '';
  });

  readonly surcharge = computed(() => {
    const [card, offer] = [this.cardType(), this.offer()];
    if (offer?.surcharge) return moneyText(offer.surcharge(card)) ?? '0.00';
    const isCharged =
      offer?.chargedCards?.includes(String(card?.PaymentGatewaySubCategoryCode)) ?? true;
    return card && offer && isCharged
      ? cardSurcharge(card, this.charges() ?? [], offer.dues)
      : '0.00';
  });

  /** Whether the total has the number of decimals that the record has. */
  readonly asStored = computed(() => this.offer()?.asStored === true && !Number(this.surcharge()));
  /** What is paid in the end. */
  readonly total = computed(() => {
    const amount = this.offer()?.amount();
    return this.asStored() ? normalisedAmount(amount) : totalText([amount, this.surcharge()]);
  });

  /** None while no method is offered. */
  readonly chosen = computed<ChosenMethod | undefined>(() => {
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

  setOptions(offer: PaymentOffer): void {
    this.offer.set(offer);
  }

  noteOn(method: PaymentMethod): MethodNote | undefined {
    return this.offer()?.noteOn?.(method);
  }

  choose(method: PaymentMethod): void {
    this.chosenKey.set(method.$key);
  }

  chooseCard(index: number): void {
    this.cardIndex.set(index);
    const card = this.cardType();
    if (card && canHaveSurcharge(card)) this.namedCard.set(index);
  }

  private live<T extends object>(path: (activity: ActivityKeys) => string) {
    return liveRead(() => {
      const offer = this.offer();
      return offer && (offer.activity ? this.firebase.getAll<T>(path(offer.activity)) : of([]));
    });
  }
}
