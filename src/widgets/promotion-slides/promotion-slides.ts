import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { InAppBrowser } from '../../phone/in-app-browser.ts';
import { Slide } from '../slides/slide.ts';
import { Slides } from '../slides/slides.ts';

/** Something that is promoted: a picture or, without one, a text. */
export interface PromotionSlide {
  readonly picture?: string;
  readonly text?: string;
  /** What a tap opens. */
  readonly address?: string;
}

/** Promotions, one at a time, that follow each other by themselves. */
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

    /* The slide cuts off what lies around it. */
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

    /* The whole picture shows, and what it leaves free of the frame has its colours. */
    img {
      position: relative;
      grid-area: 1 / 1;
      width: 100%;
      height: 100%;
      object-fit: contain;
    }

    .around {
      scale: 1.5; /* the blur's pale edge lies outside */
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
