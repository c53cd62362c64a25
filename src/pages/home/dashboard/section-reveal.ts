import { computed, Injectable, signal, type Signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { filter, map, switchMap, take, timer } from 'rxjs';
import { afterPaint } from '../../../phone/after-paint.ts';

/** How long a section waits for those above it. */
const PATIENCE = 1500;

/**
 * Lets the sections appear from the top down, so that none pushes away what the member already
 * reads. One that is late or refused holds the others up for a moment only.
 */
@Injectable()
export class SectionReveal {
  private readonly answers = signal<readonly Signal<boolean>[]>([]);
  private readonly isOver = signal(false);

  /** Whether the first sections are on the screen, so that the phone has time for more. */
  readonly firstSectionsShown = toSignal(
    toObservable(computed(() => this.allAnswered(this.answers()))).pipe(
      filter(Boolean),
      take(1),
      switchMap(() => afterPaint()),
      map(() => true),
    ),
    { initialValue: false },
  );

  constructor() {
    timer(PATIENCE)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.isOver.set(true));
  }

  /** Called by the sections in their order on the screen. Tells when the section may show. */
  addSection(hasAnswered: Signal<boolean>): Signal<boolean> {
    const above = this.answers();
    this.answers.set([...above, hasAnswered]);
    return computed(() => this.allAnswered(above));
  }

  private allAnswered(sections: readonly Signal<boolean>[]): boolean {
    return this.isOver() || sections.every((answered) => answered());
  }
}
