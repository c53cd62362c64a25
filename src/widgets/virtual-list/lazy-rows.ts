import {
  afterNextRender,
  computed,
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  input,
  signal,
} from '@angular/core';
import { watchNearViewport } from './watch-near-viewport.ts';

/**
 * Reports if an element is near enough to the screen to draw its content, and reserves its space.
 */
@Directive({
  selector: '[clubLazyRows]',
  exportAs: 'clubLazyRows',
  host: { '[style.height.px]': 'isDrawn() ? null : height() ?? expectedHeight()' },
})
export class LazyRows {
  /** The first group is drawn immediately. */
  readonly isFirst = input.required<boolean>();
  readonly expectedHeight = input.required<number>();

  private readonly isNear = signal(false);
  readonly isDrawn = computed(() => this.isFirst() || this.isNear());
  /** The actual height of the rows, once they have been drawn. */
  protected readonly height = signal<number | undefined>(undefined);

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyRef = inject(DestroyRef);
    afterNextRender(() => {
      if (this.isFirst()) return;
      const stopWatching = watchNearViewport(element, (isNear) => {
        if (this.isNear()) this.height.set(element.offsetHeight);
        this.isNear.set(isNear);
      });
      destroyRef.onDestroy(stopWatching);
    });
  }
}
