/*
 * Derives what the card shows from its inputs: the setup gives the figures and the name of the
 * points, and the setup together with the points gives the money. These are computed values, so
 * they follow when an input changes.
 */
import { Component, computed, input } from '@angular/core';
import { cardFigures } from '../../club/loyalty/loyalty-card.ts';
import type { LoyaltySetup } from '../../club/loyalty/loyalty-setup.ts';
import { pointsValue } from '../../club/loyalty/points-value.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import type { LiveRead } from '../../services/cloud/live-read.ts';
import { Amount } from '../amount/amount.ts';
import { LoadedNumber } from '../loaded-number/loaded-number.ts';
import { Picture } from '../picture/picture.ts';

/** The content of a loyalty card. The venue's setup decides if it shows points, money or both. */
@Component({
  selector: 'club-loyalty-card',
  imports: [Amount, LoadedNumber, Picture],
  templateUrl: './loyalty-card.html',
  styleUrl: './loyalty-card.css',
})
export class LoyaltyCard {
  /** Without a setup, the card shows no numbers. */
  readonly setup = input.required<LoyaltySetup | null | undefined>();
  /**
   * The whole read, because it carries its state besides the number.
   */
  readonly points = input.required<LiveRead<number | undefined>>();
  readonly memberName = input.required<string>();
  readonly clubIcon = input<string>();

  protected readonly figures = computed(() => cardFigures(this.setup() ?? {}));
  protected readonly pointName = computed(() => asText(this.setup()?.LoyaltyPointName));
  /**
   * The first call gets the read, the second its current number, which may be undefined. A missing
   * setup counts as an empty one.
   */
  protected readonly money = computed(() => pointsValue(this.points()(), this.setup() ?? {}));
}
