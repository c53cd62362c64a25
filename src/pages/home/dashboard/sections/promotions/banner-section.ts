import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { defer } from 'rxjs';
import { Promotions } from '../../../../../club/promotion/promotions.ts';
import { retryOnRevisit } from '../../../../../services/cloud/retry-on-revisit.ts';
import { PromotionBanner } from '../../../../../widgets/promotion-slides/promotion-banner.ts';
import { HomeSection } from '../../home-section.ts';

/** The platform's promotions, at the top or the bottom of the home screen. */
@Component({
  selector: 'club-banner-section',
  imports: [HomeSection, PromotionBanner],
  template: `
    <club-home-section [filled]="banner() && banner()!.items.length">
      @if (banner(); as banner) {
        <div class="list"><club-promotion-banner [of]="banner" /></div>
      }
    </club-home-section>
  `,
})
export class BannerSection {
  /** The section only shows if the banner is set up for this position. */
  readonly position = input.required<'top' | 'foot'>();

  private readonly promotions = inject(Promotions);
  /** Undefined while it is being read, null if there is none. */
  private readonly stored = toSignal(
    defer(async () => (await this.promotions.banner('dashboard')) ?? null).pipe(retryOnRevisit()),
  );
  protected readonly banner = computed(() => {
    const banner = this.stored();
    return banner && banner.position !== this.position() ? null : banner;
  });
}
