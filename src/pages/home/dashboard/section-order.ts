import { computed, Injectable, signal, type Signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { timer } from 'rxjs';

/** How long a section waits for those above it. */
const PATIENCE = 1500;

/**
 * Lets the sections appear from the top down, so that none pushes away what the member already
 * reads. One that is late or refused holds the others up for a moment only.
 */
@Injectable()
export class SectionOrder {
  private readonly answers: Signal<boolean>[] = [];
  private readonly isOver = signal(false);

  constructor() {
    timer(PATIENCE)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.isOver.set(true));
  }

  /** Called by the sections in their order on the screen. Tells when the section may show. */
  join(hasAnswered: Signal<boolean>): Signal<boolean> {
    const above = [...this.answers];
    this.answers.push(hasAnswered);
    return computed(() => this.isOver() || above.every((answered) => answered()));
  }
}
