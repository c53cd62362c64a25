import { afterNextRender, DestroyRef, Directive, ElementRef, inject, output } from '@angular/core';
import { watchNearness } from './watch-nearness.ts';

/** Tells when an element comes near the screen, so that what belongs there can be read meanwhile. */
@Directive({ selector: '[clubComesNear]' })
export class ComesNear {
  readonly clubComesNear = output();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      const end = watchNearness(element, (isNear) => isNear && this.clubComesNear.emit());
      destroyed.onDestroy(end);
    });
  }
}
