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

/** How far from the screen, in pixels, rows are drawn already. */
const AHEAD = 1000;

/**
 * Says whether an element is near enough to the screen for its content to be drawn; until then its
 * room stays free.
 */
@Directive({
  selector: '[clubNearScreen]',
  exportAs: 'clubNearScreen',
  host: { '[style.height.px]': 'isDrawn() ? null : height() ?? expectedHeight()' },
})
export class NearScreen {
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
      const observer = new IntersectionObserver(
        (changes) => {
          if (this.isNear()) this.height.set(element.offsetHeight);
          this.isNear.set(changes.at(-1)?.isIntersecting === true);
        },
        { root: element.closest('main'), rootMargin: `${AHEAD}px` },
      );
      observer.observe(element);
      destroyed.onDestroy(() => observer.disconnect());
    });
  }
}
