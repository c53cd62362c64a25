import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { defer, of, switchMap } from 'rxjs';
import { currentImages, Promotions } from '../../../../../club/promotion/promotions.ts';
import { keepLast } from '../../../../../services/cloud/keep-last.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';
import { PromotionSlides } from '../../../../../widgets/promotion-slides/promotion-slides.ts';

/** The offers of the member's venue. They show only where the platform's promotions are on. */
@Component({
  selector: 'club-offers-section',
  imports: [HomeSection, PromotionSlides],
  template: `
    <club-home-section [filled]="slides()?.length">
      @if (slides()?.length) {
        <club-promotion-slides [slides]="slides() ?? []" height="202px" />
      }
    </club-home-section>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OffersSection {
  private readonly records = inject(HomeRecords);
  private readonly promotions = inject(Promotions);

  private readonly offers = toSignal(
    defer(() => this.promotions.banner('dashboard')).pipe(
      switchMap((banner) =>
        banner && this.records.member ? this.promotions.offers(this.records.member) : of([]),
      ),
      keepLast(),
    ),
  );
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
