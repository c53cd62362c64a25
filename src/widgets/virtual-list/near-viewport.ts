import { afterNextRender, DestroyRef, Directive, ElementRef, inject, output } from '@angular/core';
import { watchNearViewport } from './watch-near-viewport.ts';

/** Tells when an element comes near the screen, so that what belongs there can be read meanwhile. */
@Directive({ selector: '[clubNearViewport]' })
export class NearViewport {
  readonly clubNearViewport = output();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      const end = watchNearViewport(element, (isNear) => isNear && this.clubNearViewport.emit());
      destroyed.onDestroy(end);
    });
  }
}
