import {
  afterNextRender,
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  input,
  signal,
} from '@angular/core';

/** Pixels. Whoever is so close to the end looks at the end. */
const CLOSE = 60;

/**
 * A `main` whose column is reversed, so that it begins at its end and stays there by itself: its
 * `scrollTop` is 0 there and negative above. Whoever reads further up keeps the place when something
 * comes to the end.
 */
@Directive({ selector: 'main[clubStickToBottom]', exportAs: 'clubStickToBottom' })
export class StickToBottom {
  /** The element that grows at the end. */
  readonly clubStickToBottom = input.required<HTMLElement>();

  private readonly main = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly atEnd = signal(true);
  readonly isAtBottom = this.atEnd.asReadonly();

  constructor() {
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      const { main } = this;
      const isAtEnd = () => main.scrollTop > -CLOSE;
      // A listener in the template would have the page checked for each pixel.
      main.addEventListener('scroll', () => this.atEnd.set(isAtEnd()), { passive: true });
      const latest = this.clubStickToBottom();
      let height = latest.offsetHeight;
      const observer = new ResizeObserver(() => {
        const growth = latest.offsetHeight - height;
        height += growth;
        main.scrollTop = isAtEnd() ? 0 : main.scrollTop - growth;
      });
      observer.observe(latest);
      destroyed.onDestroy(() => observer.disconnect());
    });
  }

  scrollToBottom(behavior: ScrollBehavior = 'instant'): void {
    this.main.scrollTo({ top: 0, behavior });
  }
}
