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

/** The rows in groups, each for an element with `clubNearScreen`. */
export function inGroups<Row>(rows: readonly Row[], size = 20): Row[][] {
  const groups = Math.ceil(rows.length / size);
  return Array.from({ length: groups }, (_, place) => rows.slice(place * size, (place + 1) * size));
}

/**
 * Keeps a list of a thousand rows quick. It marks the element of one group of rows and says whether
 * they are near enough to the screen to be drawn; until then their room stays free:
 *
 *     <div clubNearScreen #near="clubNearScreen" [isFirst]="$first" [expectedHeight]="2000">
 *       @if (near.isDrawn()) { … }
 *     </div>
 */
@Directive({
  selector: '[clubNearScreen]',
  exportAs: 'clubNearScreen',
  host: { '[style.height.px]': 'isDrawn() ? null : height() ?? expectedHeight()' },
})
export class NearScreen {
  /** The first group is drawn at once. */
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
