import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { cardFigures } from '../../club/loyalty/loyalty-card.ts';
import type { LoyaltySetup } from '../../club/loyalty/loyalty-setup.ts';
import { pointsValue } from '../../club/loyalty/points-value.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import { Amount } from '../amount/amount.ts';

/** What stands on a member's loyalty card: their points, or what these are worth, as the venue says. */
@Component({
  selector: 'club-loyalty-card',
  imports: [Amount],
  templateUrl: './loyalty-card.html',
  styleUrl: './loyalty-card.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoyaltyCard {
  /** Without one the card shows no figure. */
  readonly setup = input.required<LoyaltySetup | null | undefined>();
  /** No value while they aren't known yet. */
  readonly points = input.required<number | undefined>();
  readonly memberName = input.required<string>();
  readonly clubIcon = input<string>();

  protected readonly figures = computed(() => cardFigures(this.setup() ?? {}));
  protected readonly pointName = computed(() => asText(this.setup()?.LoyaltyPointName));
  protected readonly money = computed(() => pointsValue(this.points(), this.setup() ?? {}));
}
