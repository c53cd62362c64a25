import { Component, computed, effect, ElementRef, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, map, merge, of, startWith, switchMap, timer } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { DATABASE_TIMEOUT } from '../../services/cloud/fresh-records.ts';
import type { LiveRead } from '../../services/cloud/live-read.ts';
import { anyPageRevisit, PageVisits } from '../../services/navigation/page-visits.ts';
import { announce } from '../../services/overlays/announcer.ts';
import { Icon } from '../icon/icon.ts';
import type { IconName } from '../icon/icons.ts';

/** Milliseconds before the grey rows appear. */
const GREY_ROWS_DELAY = 300;

/**
 * Milliseconds without a change in the search before a screen reader says the number of results.
 */
const TYPING_PAUSE = 800;

/** Fields that filter a list while the member uses them. */
const SEARCH = 'input[type=search], club-filter-chip select';

type Wait = 'short' | 'long' | 'endless';

/**
 * Goes below the rows of a list, and shows something if there are none. While they load, it shows
 * grey rows. If the read fails, it offers to try again. If the list is empty, it shows the heading
 * and its content. Without `[of]`, it always shows the heading and its content.
 *
 *     <ul class="list">@for (bill of bills(); track bill.$key) { … }</ul>
 *     <club-list-status [of]="bills" heading="No bills">Ask the club.</club-list-status>
 */
@Component({
  selector: 'club-list-status',
  imports: [Icon],
  host: { '[attr.role]': "of() ? 'status' : null", tabindex: '-1' },
  templateUrl: './list-status.html',
  styleUrl: './list-status.css',
})
export class ListStatus {
  /** The heading for an empty list. Without it, nothing shows. */
  readonly heading = input<string>();
  readonly icon = input<IconName>('calendar');
  /** Address of a picture that replaces the icon. */
  readonly picture = input<string>();
  /** What a screen reader says while the list is loading. */
  readonly loadingText = input('Loading');
  /** The read behind the list, or behind a page with a single record. */
  readonly of = input<LiveRead<unknown>>();
  /** The rows of the list. Leave this out if the result of the read is the list. */
  readonly rows = input<readonly unknown[]>();

  private readonly firebase = inject(FirebaseService);
  private readonly visits = inject(PageVisits);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  private readonly state = computed(() => this.of()?.state() ?? 'loaded');
  /** Starts again when the member returns to the page or taps "Try again". */
  private readonly wait = toSignal(
    combineLatest([toObservable(this.state), anyPageRevisit.pipe(startWith(undefined))]).pipe(
      switchMap(([state]) => (state === 'loading' ? waiting() : of<Wait>('short'))),
    ),
    { initialValue: 'short' },
  );
  private readonly isEmpty = computed(() => {
    const shown = this.rows() ?? this.of()?.();
    return Array.isArray(shown) ? !shown.length : shown === undefined || shown === null;
  });

  private readonly count = computed(() => this.rows()?.length);

  protected readonly greyRows = [1, 2, 3, 4];
  protected readonly view = computed(() => {
    switch (this.state()) {
      case 'failed':
        return 'unreachable';
      case 'loading':
        if (this.wait() === 'endless') return 'unreachable';
        return this.wait() === 'long' && this.isEmpty() ? 'loading' : undefined;
      case 'loaded':
        return this.isEmpty() && this.heading() ? 'empty' : undefined;
    }
  });

  constructor() {
    // Only for screen readers. Others see what a search has found.
    effect((onCleanup) => {
      const count = this.count();
      if (count === undefined || (!count && this.heading())) return;
      const focused = document.activeElement;
      const page = focused?.matches(SEARCH) && focused.closest('main');
      if (page && page.contains(this.element)) onCleanup(announce(`${count} found`, TYPING_PAUSE));
    });
  }

  /** Starts all failed reads again, as returning to the page would. */
  protected tryAgain(): void {
    this.element.focus({ preventScroll: true }); // the button disappears
    this.firebase.reconnect();
    this.visits.markRevisited(document.body);
  }
}

function waiting() {
  return merge(
    of<Wait>('short'),
    timer(GREY_ROWS_DELAY).pipe(map((): Wait => 'long')),
    timer(DATABASE_TIMEOUT).pipe(map((): Wait => 'endless')),
  );
}
