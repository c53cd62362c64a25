import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { HomeSection } from '../../home-section.ts';
import { LowerSectionRecords } from '../../lower-section-records.ts';

/** The club's headline. */
@Component({
  selector: 'club-news-section',
  imports: [HomeSection],
  template: `
    <club-home-section
      [heading]="headline()?.ImageTitle"
      [filled]="headline() && !!headline()?.ImageURL"
      (click)="goToNewsAndPhotoes()"
    >
      <button type="button" class="card" [attr.aria-label]="headline()?.ImageTitle">
        <img loading="lazy" [src]="headline()?.ImageURL" alt="" />
      </button>
    </club-home-section>
  `,
  styles: `
    club-home-section {
      cursor: pointer;
    }

    .card {
      margin: 0;
      padding: 0;
      overflow: hidden;
    }

    img {
      display: block;
      width: 100%;
      height: 280px;
      object-fit: cover;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NewsSection {
  private readonly navigation = inject(Navigation);

  protected readonly headline = inject(LowerSectionRecords).headline;

  /** Also runs when the member taps the heading. */
  protected goToNewsAndPhotoes(): void {
    const rootNavCtrl = this.navigation.main;
    void rootNavCtrl.push('NewsEvents', { fromPage: 'dashboard', rootNavCtrl });
  }
}
