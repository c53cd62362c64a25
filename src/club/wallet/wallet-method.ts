import { computed, inject, Injectable, signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { catchError, EMPTY, filter, of, startWith, switchMap, take } from 'rxjs';
import { Navigation } from '../../services/navigation/navigation.ts';
import { injectPageRevisits } from '../../services/navigation/page-visits.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { type Amount, decimal } from '../money/money.ts';
import { ClubCurrency } from '../parent-club/currency.ts';
import type { MethodNote } from '../payment/method/payment-choice.ts';
import { type CashWallet, isWalletAccepted, type WalletFeature } from './cash-wallet.ts';
import { Wallets } from './wallets.ts';

/**
 * The wallet among the ways to pay for a feature. A page provides it, tells it the feature, and
 * hands its note to the choice of the payment.
 */
@Injectable()
export class WalletMethod {
  private readonly currency = inject(ClubCurrency).current;
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly wallets = inject(Wallets);

  private readonly feature = signal<WalletFeature | undefined>(undefined);
  /** Without any feature where the club's wallet could not be read: it is not offered then. */
  private readonly setup = toSignal(
    this.member
      ? this.wallets.setup(this.member).pipe(
          take(1),
          catchError(() => of<CashWallet>({})),
        )
      : of(null),
  );

  /** Whether members can pay for the feature from the wallet; no value until that is known. */
  readonly isOffered = computed(() => {
    const [setup, feature] = [this.setup(), this.feature()];
    return setup === undefined || !feature ? undefined : isWalletAccepted(setup, feature);
  });
  private readonly returns = injectPageRevisits();
  /** Asked again when the member comes back, perhaps from filling the wallet. */
  private readonly balance = toSignal(
    toObservable(this.isOffered).pipe(
      filter((isOffered) => isOffered === true),
      switchMap(() => this.returns.pipe(startWith(undefined))),
      switchMap(() => (this.member ? this.wallets.balance(this.member) : EMPTY)),
    ),
  );

  setFeature(feature: WalletFeature): void {
    this.feature.set(feature);
  }

  /** What the member has, and whether that covers the total. */
  noteOn(total: Amount): MethodNote | undefined {
    const balance = this.balance();
    if (!balance) return undefined;
    const amount = `${this.currency()?.CurrencySymbol ?? ''}${balance.amount}`;
    const [held, needed] = [decimal(balance.amount), decimal(total) ?? 0];
    // A court takes no wallet that it would empty.
    const isEnough = this.feature() === 'courts' ? held?.gt(needed) : held?.gte(needed);
    return isEnough
      ? { text: `Balance avaliable ${amount}`, blocksPayment: false }
      : {
          text: `Insufficient Balance (${amount})`,
          blocksPayment: true,
          remedy: {
            name: 'TopUp',
            begin: () => void this.navigation.push('LoyaltyProfile'),
          },
        };
  }
}
