import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY } from 'rxjs';
import { ClubNews } from '../../../../../club/news/club-news.ts';
import { keepLast } from '../../../../../services/cloud/keep-last.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';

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
  private readonly member = inject(HomeRecords).member;

  protected readonly headline = toSignal(
    this.member ? inject(ClubNews).headline(this.member.parentClubKey).pipe(keepLast()) : EMPTY,
  );

  /** The title leads there too. */
  protected goToNewsAndPhotoes(): void {
    const rootNavCtrl = this.navigation.main;
    void rootNavCtrl.push('NewsEvents', { fromPage: 'dashboard', rootNavCtrl });
  }
}
