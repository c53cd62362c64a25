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
 * Says whether an element is near enough to the screen for its content to be drawn; until then its
 * room stays free.
 */
@Directive({
  selector: '[clubLazyRows]',
  exportAs: 'clubLazyRows',
  host: { '[style.height.px]': 'isDrawn() ? null : height() ?? expectedHeight()' },
})
export class LazyRows {
  /** The first one is drawn at once. */
  readonly isFirst = input.required<boolean>();
  readonly expectedHeight = input.required<number>();

  private readonly isNear = signal(false);
  readonly isDrawn = computed(() => this.isFirst() || this.isNear());
  /** What the rows took when they were drawn. */
  protected readonly height = signal<number | undefined>(undefined);

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      if (this.isFirst()) return;
      const end = watchNearViewport(element, (isNear) => {
        if (this.isNear()) this.height.set(element.offsetHeight);
        this.isNear.set(isNear);
      });
      destroyed.onDestroy(end);
    });
  }
}
