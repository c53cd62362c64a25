import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { PhoneBackButton } from '../../phone/back-button.ts';
import { BackSteps } from './back-steps.ts';
import { topOverlay } from './close-overlays.ts';
import { handleEdgeSwipe } from './edge-swipe.ts';
import { Stacks } from './stacks.ts';

/**
 * The phone's back button closes the top overlay, then goes back inside the page, then to the page
 * below, and finally leaves the app.
 */
@Injectable({ providedIn: 'root' })
export class BackButton {
  private readonly stacks = inject(Stacks);
  private readonly steps = inject(BackSteps);
  private readonly button = inject(PhoneBackButton);
  private readonly destroyRef = inject(DestroyRef);

  listen(): void {
    this.button.pressed
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.goBack());
    this.destroyRef.onDestroy(handleEdgeSwipe(() => this.firstStep()));
  }

  private async goBack(): Promise<void> {
    const step = this.firstStep();
    if (step) return step();
    if (!(await this.stacks.goBack())) await this.button.leave();
  }

  /** What Back does before it leaves the page. Undefined if there is nothing. */
  private firstStep(): (() => void) | undefined {
    return topOverlay() ?? this.steps.next();
  }
}
