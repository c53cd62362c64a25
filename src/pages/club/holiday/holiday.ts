/*
 * Shows the closing days of the member's club in two tabs, one for the current financial year and
 * one for the next. The parent club's years are read first; `years` picks two of them by today's
 * date, and their keys start the two holiday reads. `shown` gives the rows of the chosen tab
 * together with a state that covers both stages. The member is taken once, when the page is
 * created, so a later change of member isn't followed.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import {
  type FinancialYear,
  type PickedYears,
  yearLabel,
  yearsAt,
} from '../../../club/holiday/financial-year.ts';
import { Holidays } from '../../../club/holiday/holidays.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { derivedRead, liveRead } from '../../../services/cloud/live-read.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Segments } from '../../../widgets/segments/segments.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/**
 * The keys have to equal the names of the tabs, because the template looks the text up with
 * `tab()`.
 */
const noHolidays = {
  current: 'It seems there are no holidays of this club for current financial year',
  next: 'No holidays updated',
};

/** Days on which the member's own club is closed, in this financial year and the next. */
@Component({
  selector: 'club-holiday',
  imports: [ListStatus, PageHeader, Segments, ShortcutBar],
  template: `
    <club-page-header heading="Calendar" [menu]="false" />
    @if (hasVenue) {
      <div class="above">
        <club-segments label="Financial year" [of]="tabs()" [(shown)]="tab" />
      </div>
      <main>
        <ul class="list">
          @for (holiday of shown(); track holiday.key) {
            <li class="card row">
              <span class="who">
                <b>{{ holiday.days }}</b>
                {{ holiday.name }}
              </span>
            </li>
          }
        </ul>
        <club-list-status [of]="shown" [heading]="noHolidays[tab()]" />
      </main>
    } @else {
      <main>
        <club-list-status heading="Each venue has its own holidays">
          You don't belong to a venue yet. Please ask the club when it's closed.
        </club-list-status>
      </main>
    }
    <club-shortcut-bar page="Holiday" />
  `,
})
export class Holiday {
  private readonly holidays = inject(Holidays);
  private readonly member = inject(SignedInMember).person();
  /** School and holiday-camp members don't belong to a venue. */
  protected readonly hasVenue = !!this.member?.clubKey;
  protected readonly noHolidays = noHolidays;
  protected readonly tab = signal<'current' | 'next'>('current');

  /**
   * Years belong to the parent club, but they are read only for a member with a venue, as the
   * template shows no list otherwise.
   */
  private readonly allYears = liveRead(
    () => this.member?.clubKey && this.holidays.years(this.member.parentClubKey),
  );
  /** If none of the club's years includes today, the ones found before stay. */
  private readonly years = linkedSignal<
    readonly WithKey<FinancialYear>[] | undefined,
    Partial<PickedYears<WithKey<FinancialYear>>>
  >({
    source: this.allYears,
    // While no years have arrived, an empty list is searched. If `yearsAt` finds nothing, the
    // previous pick is kept; the first time there is none, so the result is `{}` and both tabs use
    // their fallback labels.
    computation: (years, before) => yearsAt(years ?? [], today()) ?? before?.value ?? {},
  });
  /**
   * The names are the values that `tab` can hold, and `as const` keeps them as literal types, so a
   * wrong name fails to compile.
   */
  protected readonly tabs = computed(() => {
    const { current, next } = this.years();
    return [
      { name: 'current', label: current ? yearLabel(current) : 'This year' },
      { name: 'next', label: next ? yearLabel(next) : 'Next year' },
    ] as const;
  });

  /**
   * Both lists exist from the start, whichever tab is shown. The `computed` around a key passes on
   * only a changed text, so a year whose record changes but whose key stays doesn't start its list
   * again.
   */
  private readonly lists = {
    current: this.listOf(computed(() => this.years().current?.$key)),
    next: this.listOf(computed(() => this.years().next?.$key)),
  };
  protected readonly shown = derivedRead(
    () => this.lists[this.tab()]() ?? [],
    () => {
      // The years come first: until they are loaded, a list has no key and its own state would say
      // nothing about a slow or failed read of the years. Once they are loaded, the state of the
      // chosen list counts.
      const years = this.allYears.state();
      return years === 'loaded' ? this.lists[this.tab()].state() : years;
    },
  );

  /**
   * Reads the holidays of one year. The key is a function called inside the live read, so the list
   * moves to another year when the key changes, and reads nothing while there is no key or member.
   */
  private listOf(yearKey: () => string | undefined) {
    return liveRead(() => {
      const key = yearKey();
      return key && this.member && this.holidays.of(this.member, key);
    });
  }
}
