import { afterNextRender, DestroyRef, Directive, ElementRef, inject, output } from '@angular/core';

/** How far from the screen, in pixels, it tells of itself. */
const AHEAD = 1000;

/** Tells when an element comes near the screen, so that what belongs there can be read meanwhile. */
@Directive({ selector: '[clubComesNear]' })
export class ComesNear {
  readonly clubComesNear = output();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      const observer = new IntersectionObserver(
        (changes) => {
          if (changes.at(-1)?.isIntersecting) this.clubComesNear.emit();
        },
        { root: element.closest('main'), rootMargin: `${AHEAD}px` },
      );
      observer.observe(element);
      destroyed.onDestroy(() => observer.disconnect());
    });
  }
}
