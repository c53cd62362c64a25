import { afterNextRender, DestroyRef, Directive, ElementRef, inject, output } from '@angular/core';
import { watchNearViewport } from './watch-near-viewport.ts';

/**
 * Emits when an element gets near the screen, so that its data can load before the member sees it.
 */
@Directive({ selector: '[clubNearViewport]' })
export class NearViewport {
  readonly clubNearViewport = output();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyRef = inject(DestroyRef);
    afterNextRender(() => {
      const stopWatching = watchNearViewport(
        element,
        (isNear) => isNear && this.clubNearViewport.emit(),
      );
      destroyRef.onDestroy(stopWatching);
    });
  }
}
