import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { defer } from 'rxjs';
import { Promotions } from '../../../../../club/promotion/promotions.ts';
import { keepLast } from '../../../../../services/cloud/keep-last.ts';
import { HomeSection } from '../../home-section.ts';
import {
  type PromotionSlide,
  PromotionSlides,
} from '../../../../../widgets/promotion-slides/promotion-slides.ts';

/** What the platform promotes. It stands at the top or at the foot of the home screen. */
@Component({
  selector: 'club-banner-section',
  imports: [HomeSection, PromotionSlides],
  template: `
    <club-home-section [filled]="slides()?.length">
      @if (slides()?.length) {
        <club-promotion-slides [slides]="slides() ?? []" [height]="height()" [loops]="true" />
      }
    </club-home-section>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BannerSection {
  /** Where this one stands: it shows when the club has chosen that place. */
  readonly place = input.required<'top' | 'foot'>();

  private readonly promotions = inject(Promotions);
  private readonly banner = toSignal(defer(() => this.promotions.banner()).pipe(keepLast()), {
    initialValue: null,
  });

  protected readonly slides = computed<readonly PromotionSlide[] | undefined>(() => {
    const banner = this.banner();
    if (banner === null) return undefined;
    if (banner?.place !== this.place()) return [];
    return banner.items.map(({ ImageUrl, Title, RedirectedUrl }) => ({
      picture: banner.size === 'small' ? undefined : ImageUrl,
      text: Title,
      address: RedirectedUrl,
    }));
  });
  protected readonly height = computed(() => `${this.banner()?.height ?? 0}vh`);
}
