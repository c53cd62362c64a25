import { DestroyRef, ElementRef, inject, Injectable } from '@angular/core';
import { isPageVisible } from './page-visits.ts';

interface BackStep {
  /** The component that takes the step. */
  readonly element: HTMLElement;
  readonly isPossible: () => boolean;
  readonly take: () => void;
}

/** What the back button does inside a page, before it leaves the page. */
@Injectable({ providedIn: 'root' })
export class BackSteps {
  private readonly steps = new Set<BackStep>();

  /** Returns the function that goes back by one step. Undefined if Back should leave the page. */
  next(): (() => void) | undefined {
    return [...this.steps].findLast(
      ({ element, isPossible }) => isPageVisible(element) && isPossible(),
    )?.take;
  }

  add(step: BackStep): () => void {
    this.steps.add(step);
    return () => this.steps.delete(step);
  }
}

/**
 * For a page with several steps, or with a panel that covers its content. While `isPossible`
 * returns true, Back calls `take` and doesn't leave the page. Call this in the constructor:
 *
 *     addBackStep(this.isPayingCash, () => this.isPayingCash.set(false));
 */
export function addBackStep(isPossible: () => boolean, take: () => void): void {
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  inject(DestroyRef).onDestroy(inject(BackSteps).add({ element, isPossible, take }));
}
