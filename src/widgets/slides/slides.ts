import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  contentChildren,
  DestroyRef,
  type ElementRef,
  inject,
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
  protected readonly slides = contentChildren(Slide);
  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');
  private readonly place = signal(0);

  /** Position of the slide that shows. */
  readonly slideIndex = this.place.asReadonly();

  constructor() {
    // The strip loses its place while another page covers it, and when the screen turns.
    const resized = new ResizeObserver(() => this.goTo(this.place(), 'instant'));
    afterNextRender(() => resized.observe(this.strip().nativeElement));
    inject(DestroyRef).onDestroy(() => resized.disconnect());
  }

  next(): void {
    this.show(this.place() + 1);
  }

  prev(): void {
    this.show(this.place() - 1);
  }

  show(position: number): void {
    const slide = this.slides()[position];
    if (!slide) return;
    // The keys and the screen reader go on where the member looks.
    slide.element.focus({ preventScroll: true });
    this.goTo(position, 'smooth');
  }

  protected slideChanged({ scrollLeft, clientWidth }: HTMLElement): void {
    if (clientWidth) this.place.set(Math.round(scrollLeft / clientWidth));
  }

  protected walk(key: KeyboardEvent): void {
    const isTyping = (key.target as Element).matches('input, select, textarea');
    const step = { ArrowLeft: -1, ArrowRight: 1 }[key.key];
    if (isTyping || !step) return;
    key.preventDefault();
    this.show(this.place() + step);
  }

  private goTo(position: number, behavior: ScrollBehavior): void {
    const strip = this.strip().nativeElement;
    const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
    strip.scrollTo({ left: position * strip.clientWidth, behavior: isCalm ? 'instant' : behavior });
  }
}
