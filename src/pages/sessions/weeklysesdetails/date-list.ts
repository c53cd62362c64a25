/*
 * Lists the dates of a weekly session for one payer and keeps track of which of them are ticked.
 * The inputs feed one computed list that pairs each shown date with its text, price, state and
 * tick, so it follows changes to the inputs, the ticks and the switch for past dates. A tap either
 * toggles the date's key in the two-way model shared with the parent or, if the date can't be
 * taken, shows an error and leaves the model as it was.
 */
import { Component, computed, inject, input, model, signal } from '@angular/core';
import { unavailableTexts } from '../../../club/enrolment/weekly/date-choice.ts';
import type { Payer } from '../../../club/session/session-fee.ts';
import type { Session } from '../../../club/session/session-record.ts';
import { datePrice } from '../../../club/session/weekly/date-prices.ts';
import {
  type OfferedDate,
  shownDates,
  type UnavailableReason,
} from '../../../club/session/weekly/session-dates.ts';
import { withKeyToggled } from '../../../services/lists/with-key-toggled.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { rangeText } from '../../../services/texts/joined-texts.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';

const states: Readonly<Record<UnavailableReason, string>> = {
  cancelled: '*Cancelled',
  booked: 'Session already booked',
  over: 'Session already expired',
  full: 'Session full',
};

/** The dates of a weekly session, with checkboxes, prices and availability. */
@Component({
  selector: 'club-date-list',
  imports: [Amount, ListStatus],
  templateUrl: './date-list.html',
  styleUrl: './date-list.css',
})
export class DateList {
  readonly session = input.required<Session>();
  readonly dates = input.required<readonly OfferedDate[]>();
  readonly payer = input.required<Payer>();
  /** False until a person is chosen. */
  readonly canTick = input.required<boolean>();
  /** The keys of the ticked dates, in the order of the taps. */
  readonly ticked = model.required<readonly string[]>();

  private readonly overlays = inject(Overlays);

  protected readonly withPast = signal(false);
  /**
   * A key can stay in the model after its date has become unavailable. The row then shows no tick,
   * whatever the model holds.
   */
  protected readonly rows = computed(() =>
    shownDates(this.dates(), this.session(), this.withPast()).map((date) => ({
      date,
      what: nameAndTimes(date),
      price: datePrice(date, this.payer()),
      state: stateOf(date),
      isTicked: !date.unavailableReason && this.ticked().includes(date.Key),
    })),
  );

  protected tick({ Key, unavailableReason }: OfferedDate, tap: Event): void {
    const error = this.errorFor(unavailableReason);
    if (error) {
      tap.preventDefault(); // leaves the checkbox unchanged
      this.overlays.toast(error, { kind: 'error' });
      return;
    }
    this.ticked.update((keys) => withKeyToggled(keys, Key));
  }

  /**
   * With no person chosen, a cancelled date still gives its own text, while a full or free one
   * asks for a member. Undefined lets the tick go ahead.
   */
  private errorFor(reason: UnavailableReason | undefined): string | undefined {
    // Without a chosen person, a full date can be one that the family has booked.
    if (!this.canTick() && (!reason || reason === 'full')) return 'Please select a member';
    return reason && unavailableTexts[reason];
  }
}

/** "Week 2 · 09:00 - 10:00" */
function nameAndTimes({ SessionName, StartTime, EndTime }: OfferedDate): string {
  return [SessionName, rangeText(StartTime, EndTime, ' - ')].filter(Boolean).join(' · ');
}

/**
 * The first match wins, so a paid date that is cancelled reads "*Cancelled". With 3 places left
 * the text is "3 available"; an undefined number gives no text.
 */
function stateOf({ unavailableReason, isPaid, placesLeft }: OfferedDate): string | undefined {
  if (unavailableReason) return states[unavailableReason];
  if (isPaid) return 'Already paid';
  return placesLeft === undefined ? undefined : `${placesLeft} available`;
}
