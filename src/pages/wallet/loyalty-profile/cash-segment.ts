/*
 * Shows the wallet's balance and its transactions, and keeps both up to date. One stream of load
 * signals drives two separate reads, so a return to the page or an arriving top-up refreshes the
 * balance and the history together. Each read falls back on its own earlier value when a response
 * is incomplete, so the screen doesn't go empty during a reload.
 */
import { Component, computed, inject, input } from '@angular/core';
import { defer, map, merge, startWith, switchMap } from 'rxjs';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { TopUps } from '../../../club/wallet/top-ups.ts';
import { walletRows } from '../../../club/wallet/wallet-history.ts';
import { type WalletBalance, Wallets } from '../../../club/wallet/wallets.ts';
import { localDate } from '../../../services/calendar/local-date-time.ts';
import {
  combinedState,
  derivedRead,
  type LiveRead,
  liveRead,
} from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { injectPageRevisits } from '../../../services/navigation/page-visits.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { WalletTransaction } from '../../../services/web/nest/nest-wallet.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { CardColour } from '../../../widgets/colour/card-colour.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { LoadedNumber } from '../../../widgets/loaded-number/loaded-number.ts';

/** The wallet's balance and its transactions. */
@Component({
  selector: 'club-cash-segment',
  imports: [Amount, CardColour, Icon, ListStatus, LoadedNumber],
  templateUrl: './cash-segment.html',
  styleUrl: './history.css',
})
export class CashSegment {
  readonly colour = input.required<string>();

  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly wallets = inject(Wallets);

  /** The balance and the history load now, at each return to the page, and after a top-up. */
  private readonly loads = merge(injectPageRevisits(), inject(TopUps).arrivals).pipe(
    startWith(undefined),
  );

  /** Keeps the earlier value of everything that a new response leaves out. */
  protected readonly balance: LiveRead<WalletBalance | undefined> = liveRead(() => {
    const { member } = this;
    if (!member) return undefined;
    // The same observable serves every load, so defer is needed to ask for the balance anew each
    // time.
    const read = defer(() => this.wallets.balance(member));
    // A new load signal makes switchMap drop a request still under way, so a late, older answer
    // can't replace a newer one. In the merge the later value wins: "0.00" stands until an amount
    // is known, then the earlier balance, then the response. A key that is present but undefined
    // still replaces the earlier value.
    return this.loads.pipe(
      switchMap(() => this.overlays.withLoaderWhileReading('Please wait', read)),
      map((response) => ({ amount: '0.00', ...this.balance(), ...response })),
    );
  });
  /** Without a date, a blank keeps the line, so that nothing moves when the date arrives. */
  protected readonly updatedOn = computed(() => localDate(this.balance()?.updatedOn) ?? '\u00a0');
  protected readonly history: LiveRead<readonly WalletTransaction[] | undefined> = liveRead(() => {
    const { member } = this;
    if (!member) return undefined;
    // A response without a list keeps the rows already shown. If there are none yet, it counts as
    // an empty history.
    return this.loads.pipe(
      switchMap(() => this.wallets.history(member)),
      map((response) => response ?? this.history() ?? []),
    );
  });
  protected readonly rows = computed(() => walletRows(this.history() ?? []));
  /**
   * Takes the state from both reads, so that the status covers the balance as well as the history.
   */
  protected readonly reads = derivedRead(this.history, () =>
    combinedState(this.balance, this.history),
  );

  /**
   * Needs no result from the top-up page, as coming back from it reloads both reads.
   */
  protected gotoPackage(): void {
    void this.navigation.push('TopupWallet');
  }
}
