import { inject, Injectable, signal } from '@angular/core';
import { exhaustMap, filter, timer } from 'rxjs';
import { FreshRecords } from '../../services/cloud/fresh-records.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { NestWallet } from '../../services/web/nest/nest-wallet.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { type Amount, moneyText } from '../money/money.ts';
import type { Payable } from '../payment/check/payable.ts';
import { UnconfirmedPayments } from '../payment/check/unconfirmed-payments.ts';
import { HostedCheckout } from '../payment/gateway/hosted-checkout.ts';
import { gatewayCurrency } from '../payment/method/payment-setup.ts';
import {
  cashWalletPath,
  isOffered,
  type OfferedPackage,
  type TopUpAccount,
  type WalletPackage,
} from './cash-wallet.ts';
import { Wallets } from './wallets.ts';

/** Fills the signed-in member's wallet. What comes in is the platform's to reckon and to note. */
@Injectable({ providedIn: 'root' })
export class TopUps {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly checkout = inject(HostedCheckout);
  private readonly member = inject(SignedInMember).person;
  private readonly nest = inject(NestWallet);
  private readonly overlays = inject(Overlays);
  private readonly freshRecords = inject(FreshRecords);
  private readonly wallets = inject(Wallets);

  private readonly looked = signal<readonly Payable[]>([]);
  /** The wallet as it was looked at last, for the pay screen. */
  readonly paysFor = this.looked.asReadonly();

  /**
   * What the package costs at this moment, which is what the platform would take. Where that isn't
   * what the member has seen, or the package can't be bought, the member is told.
   */
  async priceNow({ Key }: OfferedPackage, seen: Amount): Promise<Amount> {
    const path = `${cashWalletPath(this.member()?.parentClubKey ?? '')}/Packages/${Key}`;
    const pack = await this.freshRecords.readOne<WalletPackage>(path);
    if (pack === undefined) return undefined;
    if (!pack || !isOffered(pack)) {
      this.overlays.toast('This package is no longer available.', { kind: 'error' });
      return undefined;
    }
    if (moneyText(pack.Amount) !== moneyText(seen)) {
      this.overlays.toast('The price of this package has changed.', { kind: 'info' });
    }
    return pack.Amount;
  }

  /** For a page that opens: what comes in from now on is news to the member. */
  async open(): Promise<void> {
    this.looked.set([]);
    await this.look();
  }

  /** Looks at the wallet anew: a payment that was begun may have filled it meanwhile. */
  private async look(): Promise<Payable | undefined> {
    const wallet = await this.wallet();
    this.looked.set(wallet ? [wallet] : []);
    return wallet;
  }

  /** True when the member has left the card page, whatever became of the payment. */
  async pay({ Key }: OfferedPackage, account: TopUpAccount | undefined): Promise<boolean> {
    const [member, currency] = [this.member(), gatewayCurrency(account ?? {})];
    const [before] = this.looked();
    const wallet = member && currency && (await this.look());
    if (!wallet) {
      this.checkout.tellFailure();
      return false;
    }
    // The pay screen says that the last payment has no outcome yet.
    if (this.unconfirmed.startedAt([wallet])) return false;
    if (before && before.path !== wallet.path && !(await this.confirmPayingAgain())) return false;
    const checkout = () =>
      this.nest.topUpCheckout({
        packageId: Key,
        currency,
        memberKey: member.memberKey,
        parentclubKey: member.parentClubKey,
        clubKey: member.clubKey,
      });
    return this.checkout.pay(checkout, [wallet]);
  }

  /** Another phone may have done meanwhile what the member wants to do. */
  private confirmPayingAgain(): Promise<boolean> {
    const question = 'Your wallet has already been topped up. Do you want to add more?';
    return this.overlays.confirm('Top up again?', question);
  }

  /** Known by the last money that came in, so that it is another one after each payment. */
  private async wallet(): Promise<Payable | undefined> {
    const member = this.member();
    if (!member) return undefined;
    const history = await this.wallets.history(member).catch((failure: unknown) => {
      console.error('The wallet could not be looked at', failure);
      return null;
    });
    if (history === null) return undefined;
    const income = (history ?? []).filter(({ transactionType }) => Number(transactionType) === 2);
    // The platform may list them in any order.
    const last = income
      .map(({ UpdatedAt }) => asText(UpdatedAt))
      .sort()
      .at(-1);
    const path = `Wallet/${member.memberKey}/${last ?? ''}`;
    const confirmation = timer(0, 2000).pipe(
      exhaustMap(() => this.wallet()),
      filter((now) => now !== undefined && now.path !== path),
    );
    return { path, name: 'Wallet', confirmation };
  }
}
