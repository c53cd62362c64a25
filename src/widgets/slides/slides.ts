import {
  afterNextRender,
  Component,
  contentChildren,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { Slide } from './slide.ts';

/**
 * Shows one `<club-slide>` at a time, with a dot for each. Members swipe between them, tap a dot or
 * use the arrow keys. A page's own buttons can call `next` and `prev`.
 */
@Component({
  selector: 'club-slides',
  templateUrl: './slides.html',
  styleUrl: './slides.css',
})
export class Slides {
  /**
   * Milliseconds until the next slide shows by itself. It doesn't while the member is using a
   * slide, or if they prefer reduced motion. Without a value, slides never change by themselves.
   */
  readonly advanceAfter = input<number>();
  /** Whether the first slide follows the last by itself. */
  readonly loops = input(false);

  protected readonly slides = contentChildren(Slide);
  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');
  private readonly index = signal(0);
  protected readonly touched = signal(false);

  /** The position of the visible slide. */
  readonly slideIndex = this.index.asReadonly();

  constructor() {
    // The scroll position is lost while another page covers the slides, and when the screen
    // rotates. The phone's keyboard only changes the height, often while `next` is scrolling.
    let width = 0;
    const resized = new ResizeObserver(([strip]) => {
      if (strip!.contentRect.width === width) return;
      width = strip!.contentRect.width;
      this.goTo(this.index(), 'instant');
    });
    afterNextRender(() => resized.observe(this.strip().nativeElement));
    inject(DestroyRef).onDestroy(() => resized.disconnect());

    // Makes later slides inert, so that the member reaches them only with the page's buttons.
    // Earlier ones stay active, because a form may have to focus an error there.
    effect(() => {
      const index = this.index();
      if (this.advanceAfter()) return;
      this.slides().forEach(({ element }, position) => (element.inert = position > index));
    });

    effect((onCleanup) => {
      const pause = this.advanceAfter();
      const next = this.index() + 1 < this.slides().length ? this.index() + 1 : 0;
      if (!pause || this.touched() || (next === 0 && !this.loops()) || prefersReducedMotion())
        return;
      const advance = () => {
        const isBusy = this.strip().nativeElement.matches(':hover, :focus-within');
        if (!isBusy) this.goTo(next, 'smooth');
      };
      const timer = setInterval(advance, pause);
      onCleanup(() => clearInterval(timer));
    });
  }

  next(): void {
    this.show(this.index() + 1);
  }

  prev(): void {
    this.show(this.index() - 1);
  }

  show(position: number): void {
    const slide = this.slides()[position];
    if (!slide) return;
    // Keyboards and screen readers continue on the new slide.
    slide.element.inert = false;
    slide.element.focus({ preventScroll: true });
    this.goTo(position, 'smooth');
  }

  protected slideChanged({ scrollLeft, clientWidth }: HTMLElement): void {
    if (clientWidth) this.index.set(Math.round(scrollLeft / clientWidth));
  }

  protected onKeydown(event: KeyboardEvent): void {
    const isTyping = (event.target as Element).matches('input, select, textarea');
    const step = { ArrowLeft: -1, ArrowRight: 1 }[event.key];
    if (isTyping || !step) return;
    event.preventDefault();
    this.show(this.index() + step);
  }

  private goTo(position: number, behavior: ScrollBehavior): void {
    const strip = this.strip().nativeElement;
    strip.scrollTo({
      left: position * strip.clientWidth,
      behavior: prefersReducedMotion() ? 'instant' : behavior,
    });
  }
}

function prefersReducedMotion(): boolean {
  return matchMedia('(prefers-reduced-motion: reduce)').matches;
}
