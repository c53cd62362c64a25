import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, scan } from 'rxjs';
import { ClubNews, type NewsItem } from '../../../../../club/news/club-news.ts';
import { keepLast } from '../../../../../services/cloud/keep-last.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';

/** The club's latest headline. */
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
        <img [src]="headline()?.ImageURL" alt="" />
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
}
