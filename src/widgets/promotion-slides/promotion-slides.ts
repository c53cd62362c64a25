/*
 * Shows each promotion as a button that fills its slide, and moves on after 4000 milliseconds. The
 * slide's text does double duty: it labels the button for screen readers and is the content that
 * the picture falls back to. A tap opens the address in the in-app browser, and the button is
 * disabled if there is no address.
 */
import { Component, inject, input } from '@angular/core';
import { InAppBrowser } from '../../phone/in-app-browser.ts';
import { Picture } from '../picture/picture.ts';
import { Slide } from '../slides/slide.ts';
import { Slides } from '../slides/slides.ts';

/** Shows the picture or, if there is none or it can't be loaded, the text. */
export interface PromotionSlide {
  readonly picture?: string;
  /**
   * If this is missing or empty, the slide says 'Promotion'.
   */
  readonly text?: string;
  /** Opens when the member taps the slide. */
  readonly address?: string;
}

/** Shows promotions one after the other, and changes them by itself. */
@Component({
  selector: 'club-promotion-slides',
  imports: [Picture, Slide, Slides],
  host: { '[style.--height]': 'height()' },
  template: `
    <club-slides [advanceAfter]="4000" [loops]="loops()">
      @for (slide of slides(); track $index) {
        <club-slide>
          @let text = slide.text || 'Promotion';
          <button
            type="button"
            [disabled]="!slide.address"
            [attr.aria-label]="text"
            (click)="open(slide)"
          >
            <club-picture whole [of]="slide.picture"
              ><span>{{ text }}</span></club-picture
            >
          </button>
        </club-slide>
      }
    </club-slides>
  `,
  styles: `
    :host {
      --below: 0px;
      display: block;
    }

    button {
      display: block;
      width: 100%;
      height: var(--height);
      padding: 0;
      border: 0;
      border-radius: var(--radius);
      background: none;
      color: var(--ink);
      font: inherit;
      font-weight: 600;
      cursor: pointer;
    }

    /* The slide would cut off an outline around the button. */
    button:focus-visible {
      outline-offset: -3px;
    }

    button:disabled {
      cursor: default;
    }

    club-picture {
      height: 100%;
      border-radius: var(--radius);
      aspect-ratio: auto;
      background: var(--card);
    }

    span {
      padding: 0 14px;
    }
  `,
})
export class PromotionSlides {
  readonly slides = input.required<readonly PromotionSlide[]>();
  /**
   * A CSS length with its unit, such as '20vh'. It becomes `--height` on the host, which sets the
   * height of the buttons. The pictures fill them.
   */
  readonly height = input.required<string>();
  readonly loops = input(false);

  private readonly browser = inject(InAppBrowser);

  protected open({ address, text }: PromotionSlide): void {
    // The check also narrows the type of `address`. The browser gets `text` as it was given,
    // without the 'Promotion' fallback, so it can be undefined.
    if (address) this.browser.open(address, text);
  }
}
