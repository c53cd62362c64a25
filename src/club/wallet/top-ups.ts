import { inject, Injectable } from '@angular/core';
import { PresentRecords } from '../../services/cloud/present-records.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { NestWallet } from '../../services/web/nest/nest-wallet.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { type Amount, moneyText } from '../money/money.ts';
import { HostedCheckout } from '../payment/hosted-checkout.ts';
import { gatewayCurrency } from '../payment/payment-setup.ts';
import {
  cashWalletPath,
  isOffered,
  type OfferedPackage,
  type TopUpAccount,
  type WalletPackage,
} from './cash-wallet.ts';

/** Fills the signed-in member's wallet. What comes in is the platform's to reckon and to note. */
@Injectable({ providedIn: 'root' })
export class TopUps {
  private readonly checkout = inject(HostedCheckout);
  private readonly member = inject(SignedInMember).person;
  private readonly nest = inject(NestWallet);
  private readonly overlays = inject(Overlays);
  private readonly present = inject(PresentRecords);

  /**
   * What the package costs at this moment, which is what the platform would take. Where that isn't
   * what the member has seen, or the package can't be bought, the member is told.
   */
  async priceNow({ Key }: OfferedPackage, seen: Amount): Promise<Amount> {
    const path = `${cashWalletPath(this.member()?.parentClubKey ?? '')}/Packages/${Key}`;
    const pack = await this.present.readOne<WalletPackage>(path);
    if (pack === undefined) return undefined;
    if (!pack || !isOffered(pack)) {
      this.overlays.toast('This package is not on sale any more.', { kind: 'error' });
      return undefined;
    }
    if (moneyText(pack.Amount) !== moneyText(seen)) {
      this.overlays.toast('The price of this package has changed.', { kind: 'info' });
    }
    return pack.Amount;
  }

  /** True when the member has left the card page, whatever became of the payment. */
  async pay({ Key }: OfferedPackage, account: TopUpAccount | undefined): Promise<boolean> {
    const [member, currency] = [this.member(), gatewayCurrency(account ?? {})];
    if (!member || !currency) {
      this.checkout.tellFailure();
      return false;
    }
    return this.checkout.pay(() =>
      this.nest.topUpCheckout({
        packageId: Key,
        currency,
        memberKey: member.memberKey,
        parentclubKey: member.parentClubKey,
        clubKey: member.clubKey,
      }),
    );
  }
}
