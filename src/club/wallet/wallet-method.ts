import { computed, inject, Injectable, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { catchError, merge, of, startWith, switchMap, take } from 'rxjs';
import { liveRead } from '../../services/cloud/live-read.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { injectPageRevisits, PageVisits } from '../../services/navigation/page-visits.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { type Amount, asMoney, orZero } from '../money/money.ts';
import { ClubCurrency } from '../parent-club/currency.ts';
import type { MethodNote } from '../payment/method/payment-choice.ts';
import { canTopUp, type CashWallet, isWalletAccepted, type WalletFeature } from './cash-wallet.ts';
import { TopUps } from './top-ups.ts';
import { Wallets } from './wallets.ts';

/**
 * The wallet as a payment method for one feature. A page provides this service, calls `setFeature`,
 * and passes the result of `noteOn` to its `PaymentChoice`.
 */
@Injectable()
export class WalletMethod {
  private readonly currency = inject(ClubCurrency);
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly visits = inject(PageVisits);
  private readonly wallets = inject(Wallets);

  private readonly feature = signal<WalletFeature | undefined>(undefined);
  /** If the settings can't be read, they count as empty, so that the wallet isn't offered. */
  private readonly setup = toSignal(
    this.member
      ? this.wallets.setup(this.member).pipe(
          take(1),
          catchError(() => of<CashWallet>({})),
        )
      : of(null),
  );

  /** Undefined until the settings have loaded and the page has called `setFeature`. */
  readonly isOffered = computed(() => {
    const [setup, feature] = [this.setup(), this.feature()];
    return setup === undefined || !feature ? undefined : isWalletAccepted(setup, feature);
  });
  /** The member may have topped up. */
  private readonly changes = merge(injectPageRevisits(), inject(TopUps).arrivals);
  private readonly balance = liveRead(() => {
    const { member } = this;
    if (!member || !this.isOffered()) return undefined;
    return this.changes.pipe(
      startWith(undefined),
      switchMap(() => this.wallets.balance(member)),
    );
  });

  setFeature(feature: WalletFeature): void {
    this.feature.set(feature);
  }

  /** Shows the balance, and blocks the payment if the balance doesn't cover the total. */
  noteOn(total: Amount): MethodNote | undefined {
    if (this.balance.state() === 'failed') {
      const tryAgain = () => this.visits.markRevisited(document.body);
      return {
        text: "We can't check your balance",
        blocksPayment: true,
        remedy: { name: 'Try again', begin: tryAgain },
      };
    }
    const balance = this.balance();
    if (!balance) return undefined;
    const amount = this.currency.format(balance.amount);
    const [available, needed] = [asMoney(balance.amount), orZero(total)];
    // A court booking can't use up the whole balance.
    const isEnough = this.feature() === 'courts' ? available?.gt(needed) : available?.gte(needed);
    return isEnough
      ? { text: `Balance available ${amount}`, blocksPayment: false }
      : {
          text: `Insufficient Balance (${amount})`,
          blocksPayment: true,
          remedy: canTopUp(this.setup() ?? {}, this.member?.clubKey ?? '')
            ? { name: 'Top Up', begin: () => void this.navigation.push('LoyaltyProfile') }
            : undefined,
        };
  }
}
