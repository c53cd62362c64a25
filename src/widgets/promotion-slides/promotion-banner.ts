/*
 * Turns a banner's items into slides and shows them in a loop, or renders nothing if there are
 * none. The banner's height is a share of the screen: 20 becomes '20vh'.
 */
import { Component, computed, input } from '@angular/core';
import type { Banner } from '../../club/promotion/promotions.ts';
import { type PromotionSlide, PromotionSlides } from './promotion-slides.ts';

/** Promotions from the platform, in the size that the club has chosen. */
@Component({
  selector: 'club-promotion-banner',
  imports: [PromotionSlides],
  template: `
    @if (slides().length) {
      <club-promotion-slides [slides]="slides()" [height]="of().height + 'vh'" [loops]="true" />
    }
  `,
})
export class PromotionBanner {
  readonly of = input.required<Banner>();

  /**
   * A small banner leaves out the pictures, so its slides show their titles.
   */
  protected readonly slides = computed(() =>
    this.of().items.map(({ ImageUrl, Title, RedirectedUrl }): PromotionSlide => ({
      picture: this.of().size === 'small' ? undefined : ImageUrl,
      text: Title,
      address: RedirectedUrl,
    })),
  );
}
