/*
 * Turns a match record into the short texts of a card: activity and type, hosts, start and venue.
 * Each text is computed from the match input, so a new record updates the card. Deleting is left
 * to the parent, which decides whether the button is shown and is told when it's tapped.
 */
import { Component, computed, input, output } from '@angular/core';
import { isPublic, matchType } from '../../../club/match/match-codes.ts';
import { startDay, startTime } from '../../../club/match/match-start.ts';
import type { MatchRecord } from '../../../services/web/match-records.ts';
import { Icon } from '../../../widgets/icon/icon.ts';

/** What is played, when and where. */
@Component({
  selector: 'club-match-facts',
  imports: [Icon],
  template: `
    <section class="card">
      <div class="top">
        <h2>{{ what() }}</h2>
        <club-icon [name]="isPublic() ? 'website' : 'lock'" />
        <span class="visually-hidden">{{ isPublic() ? 'Public' : 'Private' }}</span>
      </div>
      @if (hosts(); as hosts) {
        <p>Hosted by: {{ hosts }}</p>
      }
      <p class="line"><club-icon name="calendar" />{{ start() }}</p>
      @if (match().VenueName; as venue) {
        <p class="line"><club-icon name="place" />{{ venue }}</p>
      }
      @if (canBeDeleted()) {
        <button
          type="button"
          class="icon-button"
          aria-label="Delete match"
          (click)="deleted.emit()"
        >
          <club-icon name="bin" />
        </button>
      }
    </section>
  `,
  styles: `
    .card {
      position: relative;
    }

    .top {
      display: flex;
      gap: 12px;
      justify-content: space-between;
    }

    h2 {
      margin: 0 0 4px;
    }

    p {
      margin-bottom: 6px;
    }

    .top club-icon {
      flex: none;
      width: 22px;
      color: var(--ink-soft);
    }

    .icon-button {
      position: absolute;
      inset: auto 3px 3px auto;
      color: var(--due);
    }
  `,
})
export class MatchFacts {
  readonly match = input.required<MatchRecord>();
  readonly canBeDeleted = input.required<boolean>();
  /**
   * Emitted at the tap, before anything is deleted. Asking for confirmation is up to the parent.
   */
  readonly deleted = output();

  /**
   * "Tennis, Doubles", for example. Empty parts are dropped, so a match without an activity
   * doesn't start with a comma.
   */
  protected readonly what = computed(() =>
    [this.match().Activity?.ActivityName, matchType(this.match())].filter(Boolean).join(', '),
  );
  /**
   * Empty if there are no hosts or none has a name, and the template then leaves the line out.
   */
  protected readonly hosts = computed(() =>
    (this.match().Hosts ?? [])
      .map(({ Name }) => Name)
      .filter(Boolean)
      .join(', '),
  );
  /** "05-Mar-2027,06:30 PM" */
  protected readonly start = computed(() => {
    const { MatchStartDate } = this.match();
    return [startDay(MatchStartDate), startTime(MatchStartDate)].filter(Boolean).join(',');
  });
  /**
   * Inside the arrow function, isPublic is the imported function, not this field.
   */
  protected readonly isPublic = computed(() => isPublic(this.match()));
}
