import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
} from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, map, merge, of, startWith, switchMap, timer } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { DATABASE_TIMEOUT } from '../../services/cloud/fresh-records.ts';
import type { LiveRead } from '../../services/cloud/live-read.ts';
import { anyPageRevisit, PageVisits } from '../../services/navigation/page-visits.ts';
import { announce } from '../../services/overlays/announcer.ts';
import { Icon } from '../icon/icon.ts';
import type { IconName } from '../icon/icons.ts';

/** Milliseconds. An answer that comes sooner is worth no grey rows. */
const SHORT = 300;

/** Milliseconds, by which who types has paused. */
const PAUSE = 800;

/** What narrows a list down while its rows follow. */
const SEARCH = 'input[type=search], club-filter-chip select';

type Wait = 'short' | 'long' | 'endless';

/**
 * In place of a list without entries: what is missing and, as its content, what to do about it.
 *
 * With the read behind the list it stands below the rows, and says only what they don't: grey rows
 * while they are awaited, and a way to try again when the club refuses or gives no answer.
 *
 *     <ul class="list">@for (bill of bills(); track bill.$key) { … }</ul>
 *     <club-list-status [of]="bills" heading="No bills">The club's desk writes them.</club-list-status>
 */
@Component({
  selector: 'club-list-status',
  imports: [Icon],
  host: { '[attr.role]': "of() ? 'status' : null", tabindex: '-1' },
  templateUrl: './list-status.html',
  styleUrl: './list-status.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ListStatus {
  /** What to say of an empty list; without it nothing is said. */
  readonly heading = input<string>();
  readonly icon = input<IconName>('calendar');
  /** Address of one, in place of the icon. */
  readonly picture = input<string>();
  /** What a screen reader says while the grey rows show. */
  readonly waiting = input('Loading');
  /** What the list, or a page about a single record, shows. */
  readonly of = input<LiveRead<unknown>>();
  /** The rows that are made of it, where they aren't the answer itself. */
  readonly rows = input<readonly unknown[]>();

  private readonly firebase = inject(FirebaseService);
  private readonly visits = inject(PageVisits);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  private readonly state = computed(() => this.of()?.state() ?? 'answered');
  /** It begins anew when the member comes back or tries again. */
  private readonly wait = toSignal(
    combineLatest([toObservable(this.state), anyPageRevisit.pipe(startWith(undefined))]).pipe(
      switchMap(([state]) => (state === 'waiting' ? waiting() : of<Wait>('short'))),
    ),
    { initialValue: 'short' },
  );
  private readonly isEmpty = computed(() => {
    const shown = this.rows() ?? this.of()?.();
    return Array.isArray(shown) ? !shown.length : shown === undefined || shown === null;
  });

  private readonly count = computed(() => this.rows()?.length);

  protected readonly greyRows = [1, 2, 3, 4];
  protected readonly says = computed(() => {
    switch (this.state()) {
      case 'refused':
        return 'no answer';
      case 'waiting':
        if (this.wait() === 'endless') return 'no answer';
        return this.wait() === 'long' && this.isEmpty() ? 'on their way' : undefined;
      case 'answered':
        return this.isEmpty() && this.heading() ? 'none' : undefined;
    }
  });

  constructor() {
    // The eye sees what a search has left of the list.
    effect((onCleanup) => {
      const count = this.count();
      if (count === undefined || (!count && this.heading())) return;
      const focused = document.activeElement;
      const page = focused?.matches(SEARCH) && focused.closest('main');
      if (page && page.contains(this.element)) onCleanup(announce(`${count} found`, PAUSE));
    });
  }

  /** As coming back to the page would: all that the club has refused is read again. */
  protected tryAgain(): void {
    this.element.focus({ preventScroll: true }); // the button goes
    this.firebase.reconnect();
    this.visits.markRevisited(document.body);
  }
}

function waiting() {
  return merge(
    of<Wait>('short'),
    timer(SHORT).pipe(map((): Wait => 'long')),
    timer(DATABASE_TIMEOUT).pipe(map((): Wait => 'endless')),
  );
}
