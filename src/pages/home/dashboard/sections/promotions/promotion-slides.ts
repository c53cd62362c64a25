/*
 * Puts each promotion on a slide as a button that fills it, and opens its address in the in-app
 * browser on a tap. The parent supplies the slides and their height, and the slides component
 * moves them on. With `OnPush`, a parent has to pass a new array to change the slides, as changes
 * made inside the old one are not noticed.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { InAppBrowser } from '../../../../../phone/in-app-browser.ts';
import { webAddress } from '../../../../../services/common/web-address.ts';
import { Slide } from '../../../../../widgets/slides/slide.ts';
import { Slides } from '../../../../../widgets/slides/slides.ts';

/** Something that is promoted: a picture or, without one, a text. */
export interface PromotionSlide {
  /**
   * Wins over the text if both are given.
   */
  readonly picture?: string;
  /**
   * Also names the button for screen readers, even when a picture is shown. If it is missing or
   * empty, the name is `Promotion`.
   */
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
            class="card"
            [style.height]="height()"
            [disabled]="!slide.address"
            [attr.aria-label]="slide.text || 'Promotion'"
            (click)="open(slide)"
          >
            @if (slide.picture) {
              <img [src]="slide.picture" alt="" />
            } @else {
              {{ slide.text }}
            }
          </button>
        </club-slide>
      }
    </club-slides>
  `,
  styles: `
    .card {
      display: grid;
      place-items: center;
      margin: 0;
      padding: 0 14px;
      overflow: hidden;
      font-weight: 600;
      text-align: center;
    }

    .card:disabled {
      color: inherit;
      cursor: default;
    }

    .card:has(img) {
      padding: 0;
    }

    img {
      width: 100%;
      height: 100%;
      object-fit: cover;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PromotionSlides {
  readonly slides = input.required<readonly PromotionSlide[]>();
  /**
   * A CSS length with its unit, such as `202px`, as it goes straight into the button's style.
   */
  readonly height = input.required<string>();
  readonly loops = input(false);

  private readonly browser = inject(InAppBrowser);

  protected open(slide: PromotionSlide): void {
    // A slide without an address has a disabled button. For the others, `webAddress` has the last
    // word: if it gives nothing, the tap opens nothing.
    const address = webAddress(slide.address);
    if (address) this.browser.open(address);
  }
}
