/*
 * Passes the venue's offers through `currentImages` with today's date and reshapes what remains
 * into slides with a picture and an address. The slides component is created when there is at
 * least one slide.
 */
import { Component, computed, inject } from '@angular/core';
import { currentImages } from '../../../../../club/promotion/promotions.ts';
import { PromotionSlides } from '../../../../../widgets/promotion-slides/promotion-slides.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';
import { LowerSectionRecords } from '../../lower-section-records.ts';

/** The offers of the member's venue. They show only where the platform's promotions are on. */
@Component({
  selector: 'club-offers-section',
  imports: [HomeSection, PromotionSlides],
  template: `
    <club-home-section [filled]="slides()?.length">
      @if (slides()?.length) {
        <div class="list">
          <club-promotion-slides [slides]="slides() ?? []" height="202px" />
        </div>
      }
    </club-home-section>
  `,
})
export class OffersSection {
  private readonly records = inject(HomeRecords);
  private readonly offers = inject(LowerSectionRecords).promoted;
  /**
   * Has no value until the offers have one, so `filled` differs between offers still being read
   * and a list that turned out empty, where it is 0.
   */
  protected readonly slides = computed(() => {
    const offers = this.offers();
    return (
      offers &&
      currentImages(offers, this.records.today()).map(({ ImagePath, ImageRedirectURL }) => ({
        picture: ImagePath,
        address: ImageRedirectURL,
      }))
    );
  });
}
