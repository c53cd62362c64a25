import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { InAppBrowser } from '../../phone/in-app-browser.ts';
import { Slide } from '../slides/slide.ts';
import { Slides } from '../slides/slides.ts';

/** Shows the picture or, without one, the text. */
export interface PromotionSlide {
  readonly picture?: string;
  readonly text?: string;
  /** Opens when the member taps the slide. */
  readonly address?: string;
}

/** Shows promotions one after the other, and changes them by itself. */
@Component({
  selector: 'club-promotion-slides',
  imports: [Slide, Slides],
  template: `
    <club-slides [advanceAfter]="4000" [loops]="loops()">
      @for (slide of slides(); track $index) {
        <club-slide>
          <button
            type="button"
            [class.card]="!slide.picture"
            [style.height]="height()"
            [disabled]="!slide.address"
            [attr.aria-label]="slide.text || 'Promotion'"
            (click)="open(slide)"
          >
            @if (slide.picture) {
              <img class="around" loading="lazy" [src]="slide.picture" alt="" />
              <img loading="lazy" [src]="slide.picture" alt="" />
            } @else {
              {{ slide.text }}
            }
          </button>
        </club-slide>
      }
    </club-slides>
  `,
  styles: `
    :host {
      --below: 0px;
    }

    button {
      display: grid;
      grid-template: 100% / 100%;
      place-items: center;
      width: 100%;
      margin: 0;
      padding: 0;
      overflow: hidden;
      border: 0;
      border-radius: var(--radius);
      background: none;
      cursor: pointer;
    }

    /* The slide would cut off an outline around the button. */
    button:focus-visible {
      outline-offset: -3px;
    }

    button:disabled {
      cursor: default;
    }

    .card {
      padding: 0 14px;
      background: var(--card);
      color: var(--ink);
      font-weight: 600;
      text-align: center;
    }

    /* Shows the whole picture. A blurred copy fills the rest of the frame. */
    img {
      position: relative;
      grid-area: 1 / 1;
      width: 100%;
      height: 100%;
      object-fit: contain;
    }

    .around {
      scale: 1.5; /* moves the pale edge of the blur out of the frame */
      filter: blur(32px);
      object-fit: cover;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PromotionSlides {
  readonly slides = input.required<readonly PromotionSlide[]>();
  readonly height = input.required<string>();
  readonly loops = input(false);

  private readonly browser = inject(InAppBrowser);

  protected open({ address }: PromotionSlide): void {
    if (address) this.browser.open(address);
  }
}
