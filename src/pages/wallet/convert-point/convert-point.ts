/*
 * Shows what the member's points are worth and converts all of them at a tap. The page that opens
 * this one hands over the balance and the loyalty setup. A tap runs sendConversion behind a
 * blocking loader, and its outcome decides the toast and whether the page closes.
 */
import { Component, computed, inject, input } from '@angular/core';
import { LoyaltyCards } from '../../../club/loyalty/loyalty-card.ts';
import type { LoyaltySetup } from '../../../club/loyalty/loyalty-setup.ts';
import { pointsValue } from '../../../club/loyalty/points-value.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ClubCurrency } from '../../../club/parent-club/currency.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Picture } from '../../../widgets/picture/picture.ts';

/** Converts all the member's points into money in the wallet. */
@Component({
  selector: 'club-convert-point',
  imports: [Amount, Icon, ListStatus, PageHeader, Picture],
  templateUrl: './convert-point.html',
  styleUrl: './convert-point.css',
})
export class ConvertPoint {
  /** An empty list if the member's venue has no loyalty points. */
  readonly loyaltySetup = input<LoyaltySetup | readonly never[]>([]);
  readonly totalPointBalance = input(0);
  readonly ParentClubAppIconURL = input<string>();

  private readonly cards = inject(LoyaltyCards);
  private readonly currency = inject(ClubCurrency).current;
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  /**
   * Reads the empty list as a setup whose fields are all missing, so whatever uses it has to allow
   * for undefined fields.
   */
  protected readonly setup = computed(() => this.loyaltySetup() as Partial<LoyaltySetup>);
  /**
   * For example, 250 points at a factor of 100 give 2.50.
   */
  protected readonly amountoutofloyalty = computed(() =>
    pointsValue(this.totalPointBalance(), this.setup()),
  );

  /**
   * A second tap during a conversion must not start another, as the points would be sent twice.
   */
  protected readonly convert = oneAtATime(async () => {
    const outcome = await this.overlays.withBlockingLoader('', () => this.sendConversion());
    switch (outcome) {
      case 'converted':
        this.overlays.toast('Conversion Successful...', { duration: 2000 });
        return this.navigation.pop();
      // Goes back instead of staying, because the balance is an input that this page doesn't
      // refresh itself. Another try here would send the same outdated number.
      case 'changed': {
        const text = 'Your points have changed. Please check them and try again.';
        this.overlays.toast(text, { kind: 'info', duration: 5000 });
        return this.navigation.pop();
      }
      // Stays on the page, so that the member can tap again.
      case 'failed':
        this.overlays.toast('Something went wrong...', { kind: 'error', duration: 2000 });
        return false;
    }
  });

  /**
   * Reads the currency at the tap, since it may arrive after the page has opened. Without a
   * currency or a member it fails before anything is sent. It passes the balance that the member
   * saw, so a different one on the platform can be noticed and reported as changed.
   */
  private async sendConversion() {
    const [currency, { member }] = [this.currency()?.CurrencyCode, this];
    if (!currency || !member) return 'failed';
    return this.cards.convertToCash(this.totalPointBalance(), this.setup(), member, currency);
  }
}
