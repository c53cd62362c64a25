import { computed, Injectable, signal, type Signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { filter, map, switchMap, take, timer } from 'rxjs';
import { afterPaint } from '../../../phone/after-paint.ts';

/** Milliseconds after which a section no longer waits for those above it. */
const LONGEST_WAIT = 1500;

/**
 * Shows the sections from the top down, so that a late one doesn't push away what the member is
 * reading. A section that is slow or fails only delays the others for a moment.
 */
@Injectable()
export class SectionReveal {
  private readonly sections = signal<readonly Signal<boolean>[]>([]);
  private readonly isTimeUp = signal(false);

  /** Becomes true once the first sections are on the screen. Then the phone has time for more. */
  readonly firstSectionsShown = toSignal(
    toObservable(computed(() => this.canShowBelow(this.sections()))).pipe(
      filter(Boolean),
      take(1),
      switchMap(() => afterPaint()),
      map(() => true),
    ),
    { initialValue: false },
  );

  constructor() {
    timer(LONGEST_WAIT)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.isTimeUp.set(true));
  }

  /**
   * The sections must call this in their order on the screen. Returns whether the section may show.
   */
  addSection(hasLoaded: Signal<boolean>): Signal<boolean> {
    const above = this.sections();
    this.sections.set([...above, hasLoaded]);
    return computed(() => this.canShowBelow(above));
  }

  private canShowBelow(sections: readonly Signal<boolean>[]): boolean {
    return this.isTimeUp() || sections.every((hasLoaded) => hasLoaded());
  }
}
