import { inject, Injectable, signal } from '@angular/core';
import { exhaustMap, filter, share, Subject, switchMap, takeUntil, timer } from 'rxjs';
import { FreshRecords } from '../../services/cloud/fresh-records.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { NestWallet } from '../../services/web/nest/nest-wallet.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import type { PaymentTarget } from '../payment/check/payable.ts';
import { UnconfirmedPayments } from '../payment/check/unconfirmed-payments.ts';
import type { PaymentPageResult } from '../payment/gateway/gateway-page.ts';
import { HostedCheckout } from '../payment/gateway/hosted-checkout.ts';
import { gatewayCurrency } from '../payment/method/payment-setup.ts';
import {
  cashWalletPath,
  isOffered,
  type OfferedPackage,
  packageChanges,
  type TopUpAccount,
  type WalletPackage,
} from './cash-wallet.ts';
import { Wallets } from './wallets.ts';

/** Milliseconds after which a payment that hasn't arrived counts as abandoned. */
const ARRIVAL_TIMEOUT = 10 * 60_000;

/**
 * Whether the platform still sells a package as the page shows it. If not, the member has seen why.
 * "unknown" means that it can't be read.
 */
type PackageCheck =
  | { readonly kind: 'unchanged' | 'withdrawn' | 'unknown' }
  | { readonly kind: 'changed'; readonly current: OfferedPackage };

/** Tops up the signed-in member's wallet. The platform adds the bonus and records the payment. */
@Injectable({ providedIn: 'root' })
export class TopUps {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly checkout = inject(HostedCheckout);
  private readonly member = inject(SignedInMember).person;
  private readonly nest = inject(NestWallet);
  private readonly overlays = inject(Overlays);
  private readonly freshRecords = inject(FreshRecords);
  private readonly wallets = inject(Wallets);

  private readonly lastRead = signal<readonly PaymentTarget[]>([]);
  /** The wallet as it was last read, for the pay screen. */
  readonly paysFor = this.lastRead.asReadonly();

  /** The wallet before a payment, once the member has left the card page. */
  private readonly awaited = new Subject<PaymentTarget>();
  /**
   * Emits when a top-up arrives, even if the member is already back at the wallet. Only asks the
   * platform while there are subscribers.
   */
  readonly arrivals = this.awaited.pipe(
    switchMap((wallet) =>
      this.unconfirmed.recordedOutcome([wallet]).pipe(takeUntil(timer(ARRIVAL_TIMEOUT))),
    ),
    share(),
  );

  /** Re-reads the package, because the platform charges its current price and adds its bonus. */
  async checkPackage(shown: OfferedPackage): Promise<PackageCheck> {
    const { Key } = shown;
    const path = `${cashWalletPath(this.member()?.parentClubKey ?? '')}/Packages/${Key}`;
    const records = await this.freshRecords.read<WalletPackage>([path]);
    if (!records) return { kind: 'unknown' };
    const [pack] = records;
    if (!pack || !isOffered(pack)) {
      this.overlays.toast('This package is no longer available.', { kind: 'error' });
      return { kind: 'withdrawn' };
    }
    const changes = packageChanges(shown, pack);
    if (!changes.length) return { kind: 'unchanged' };
    const names = new Intl.ListFormat('en-GB').format(changes);
    const verb = changes.length > 1 ? 'have' : 'has';
    this.overlays.toast(`The ${names} of this package ${verb} changed.`, { kind: 'info' });
    return { kind: 'changed', current: { ...pack, Key } };
  }

  /** Call this when the page opens. If the wallet is topped up later, `pay` asks before paying. */
  async open(): Promise<void> {
    this.lastRead.set([]);
    await this.refresh();
  }

  /** An earlier payment may have reached the wallet since the last read. */
  private async refresh(): Promise<PaymentTarget | undefined> {
    const wallet = await this.readWallet();
    this.lastRead.set(wallet ? [wallet] : []);
    return wallet;
  }

  async pay(
    { Key }: OfferedPackage,
    account: TopUpAccount | undefined,
  ): Promise<PaymentPageResult> {
    const [member, currency] = [this.member(), gatewayCurrency(account ?? {})];
    const [before] = this.lastRead();
    const wallet = member && currency && (await this.refresh());
    if (!wallet) {
      this.checkout.showError();
      return 'not started';
    }
    // The pay screen already says that the last payment is unconfirmed.
    if (await this.unconfirmed.readStartedAt([wallet])) return 'not started';
    const isToppedUpSince = before && before.path !== wallet.path;
    if (isToppedUpSince && !(await this.confirmPayingAgain())) return 'not started';
    const checkout = () =>
      this.nest.topUpCheckout({
        packageId: Key,
        currency,
        memberKey: member.memberKey,
        parentclubKey: member.parentClubKey,
        clubKey: member.clubKey,
      });
    const result = await this.checkout.pay(checkout, [wallet]);
    if (result === 'ended') this.awaited.next(wallet);
    return result;
  }

  /** Another phone may already have topped up the wallet. */
  private confirmPayingAgain(): Promise<boolean> {
    const question = 'Your wallet has already been topped up. Do you want to add more?';
    return this.overlays.confirm('Top up again?', question);
  }

  /** The path contains the time of the last top-up, so it changes with each payment. */
  private async readWallet(): Promise<PaymentTarget | undefined> {
    const member = this.member();
    if (!member) return undefined;
    const history = await this.wallets.history(member).catch((failure: unknown) => {
      console.error("Couldn't load the wallet's history", failure);
      return 'unknown' as const;
    });
    if (history === 'unknown') return undefined;
    const income = (history ?? []).filter(({ transactionType }) => Number(transactionType) === 2);
    // The platform doesn't sort them.
    const last = income
      .map(({ UpdatedAt }) => asText(UpdatedAt))
      .sort()
      .at(-1);
    const path = `Wallet/${member.memberKey}/${last ?? ''}`;
    const confirmation = timer(0, 2000).pipe(
      exhaustMap(() => this.readWallet()),
      filter((now) => now !== undefined && now.path !== path),
    );
    return { path, name: 'Wallet', shownIn: 'your wallet', confirmation };
  }
}
