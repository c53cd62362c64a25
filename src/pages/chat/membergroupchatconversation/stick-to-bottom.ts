import {
  afterNextRender,
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  input,
  signal,
} from '@angular/core';

/** Pixels from the bottom that still count as the bottom. */
const BOTTOM_MARGIN = 60;

/**
 * Keeps a chat scrolled to its latest message. The `main` has `flex-direction: column-reverse`, so
 * `scrollTop` is 0 at the bottom and negative above it. While the member reads further up, new
 * messages don't move the text on the screen.
 */
@Directive({ selector: 'main[clubStickToBottom]', exportAs: 'clubStickToBottom' })
export class StickToBottom {
  /** The element that grows when messages arrive. */
  readonly clubStickToBottom = input.required<HTMLElement>();

  private readonly main = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly atEnd = signal(true);
  readonly isAtBottom = this.atEnd.asReadonly();

  constructor() {
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      const { main } = this;
      const isAtEnd = () => main.scrollTop > -BOTTOM_MARGIN;
      // A listener in the template would trigger change detection for each scroll event.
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
