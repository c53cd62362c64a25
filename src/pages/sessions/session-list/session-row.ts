/*
 * Derives the days, duration, group and price of one row from its inputs, and leaves it to the
 * parent to act on the two outputs. The values are computed, so they follow when the session or
 * the payer changes.
 */
import { Component, computed, input, output } from '@angular/core';
import { listedPrice } from '../../../club/session/listed-price.ts';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import type { Payer } from '../../../club/session/session-fee.ts';
import { categoryText, durationText } from '../../../club/session/session-texts.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Avatar } from '../../../widgets/avatar/avatar.ts';

/** A session in the list, with the price for the member. */
@Component({
  selector: 'club-session-row',
  imports: [Amount, Avatar],
  host: { class: 'card row', role: 'listitem' },
  templateUrl: './session-row.html',
  styleUrl: './session-row.css',
})
export class SessionRow {
  readonly session = input.required<ListedSession>();
  /** The member. No price shows until this is set. */
  readonly payer = input<Payer>();
  /**
   * Neither output carries a value, so the parent has to know which session the row belongs to.
   */
  readonly opened = output();
  readonly coachOpened = output();

  /**
   * "Tue,Thu" becomes "Tue Thu".
   */
  protected readonly days = computed(() => this.session().Days.replaceAll(',', ' '));
  protected readonly duration = computed(() => durationText(this.session()));
  protected readonly group = computed(() => categoryText(this.session()));
  /**
   * Stays undefined without a payer, and is worked out again once one arrives.
   */
  protected readonly price = computed(() => {
    const payer = this.payer();
    return payer && listedPrice(this.session(), payer);
  });
}
