/*
 * Lists the packages on offer and passes the chosen one to the payment page. The wallet's record
 * gives both the packages and the venue's card account, so the two come from the same load. The
 * template sets `selectedpack`, and `continue` reads it together with the signed-in member.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ClubCurrency } from '../../../club/parent-club/currency.ts';
import {
  canTopUp,
  type OfferedPackage,
  offeredPackages,
  packageBonus,
  topUpAccount,
} from '../../../club/wallet/cash-wallet.ts';
import { Wallets } from '../../../club/wallet/wallets.ts';
import { initialResult } from '../../../services/cloud/initial-result.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The packages that members can buy to top up their wallet. */
@Component({
  selector: 'club-topup-wallet',
  imports: [Amount, ListStatus, PageHeader],
  templateUrl: './topup-wallet.html',
  styleUrl: './topup-wallet.css',
})
export class TopupWallet {
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly wallets = inject(Wallets);

  /** Loaded once, so that the packages don't change while the member compares them. */
  protected readonly wallet = liveRead(
    () => this.member && initialResult(this.wallets.setup(this.member)),
  );
  /**
   * The list is empty while the wallet is undefined, and also when the member's venue can't take
   * top-ups, even if the record contains packages.
   */
  protected readonly packages = computed(() => {
    const wallet = this.wallet() ?? {};
    return canTopUp(wallet, this.member?.clubKey ?? '') ? offeredPackages(wallet) : [];
  });
  protected readonly selectedpack = signal<OfferedPackage | undefined>(undefined);
  protected readonly currency = inject(ClubCurrency).current;
  protected readonly bonusOf = packageBonus;

  protected continue(): void {
    const chosen = this.selectedpack();
    // Without a signed-in member there are no keys to pass on, so this case ends at the same
    // toast.
    if (!chosen || !this.member) {
      this.overlays.toast('Please select a pack', { kind: 'error', duration: 2000 });
      return;
    }
    const { parentClubKey, clubKey } = this.member;
    // `totalamout` repeats the package's price. The payment page shows and charges that input
    // until its own check finds that the package has changed.
    void this.navigation.push('topUpPayment', {
      package: { ...chosen, IsSelect: true },
      stripeStoredDetails: topUpAccount(this.wallet() ?? {}, clubKey),
      totalamout: chosen.Amount,
      selectedParentClubKey: parentClubKey,
      ClubKey: clubKey,
    });
  }
}
