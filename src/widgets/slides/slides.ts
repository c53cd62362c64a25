import {
  afterNextRender,
  ChangeDetectionStrategy,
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
 * Shows one `club-slide` at a time, with a dot for each. The member swipes between them, or uses the
 * arrow keys or the page's own buttons, which call `next` and `prev`.
 */
@Component({
  selector: 'club-slides',
  templateUrl: './slides.html',
  styleUrl: './slides.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Slides {
  /**
   * After how many milliseconds the next slide comes by itself, unless the member is busy with this
   * one or wants little motion. Without it none does.
   */
  readonly advanceAfter = input<number>();
  /** Whether the first slide comes by itself after the last. */
  readonly loops = input(false);

  protected readonly slides = contentChildren(Slide);
  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');
  private readonly index = signal(0);
  protected readonly touched = signal(false);

  /** Position of the slide that shows. */
  readonly slideIndex = this.index.asReadonly();

  constructor() {
    // The strip loses its place while another page covers it, and when the screen turns.
    const resized = new ResizeObserver(() => this.goTo(this.index(), 'instant'));
    afterNextRender(() => resized.observe(this.strip().nativeElement));
    inject(DestroyRef).onDestroy(() => resized.disconnect());

    // What the page's own buttons lead on to is out of reach until then. What lies behind is not: a
    // form can have a fault there.
    effect(() => {
      const index = this.index();
      if (this.advanceAfter()) return;
      this.slides().forEach(({ element }, position) => (element.inert = position > index));
    });

    effect((onCleanup) => {
      const pause = this.advanceAfter();
      const next = this.index() + 1 < this.slides().length ? this.index() + 1 : 0;
      if (!pause || this.touched() || (next === 0 && !this.loops()) || isCalm()) return;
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
    // The keys and the screen reader go on where the member looks.
    slide.element.inert = false;
    slide.element.focus({ preventScroll: true });
    this.goTo(position, 'smooth');
  }

  protected slideChanged({ scrollLeft, clientWidth }: HTMLElement): void {
    if (clientWidth) this.index.set(Math.round(scrollLeft / clientWidth));
  }

  protected walk(key: KeyboardEvent): void {
    const isTyping = (key.target as Element).matches('input, select, textarea');
    const step = { ArrowLeft: -1, ArrowRight: 1 }[key.key];
    if (isTyping || !step) return;
    key.preventDefault();
    this.show(this.index() + step);
  }

  private goTo(position: number, behavior: ScrollBehavior): void {
    const strip = this.strip().nativeElement;
    strip.scrollTo({
      left: position * strip.clientWidth,
      behavior: isCalm() ? 'instant' : behavior,
    });
  }
}

/** Whether the member wants little motion on the screen. */
function isCalm(): boolean {
  return matchMedia('(prefers-reduced-motion: reduce)').matches;
}
