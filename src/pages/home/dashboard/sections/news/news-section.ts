/*
 * Shows the picture of the club's headline under its title and opens the news page on a tap. The
 * click handler sits on the whole section, and clicks on the picture's button bubble up to it. The
 * button therefore has no handler of its own: a second one would open the page twice.
 */
import { Component, inject } from '@angular/core';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { Picture } from '../../../../../widgets/picture/picture.ts';
import { HomeSection } from '../../home-section.ts';
import { LowerSectionRecords } from '../../lower-section-records.ts';

/** The club's headline. */
@Component({
  selector: 'club-news-section',
  imports: [HomeSection, Picture],
  template: `
    <club-home-section
      [heading]="headline()?.ImageTitle"
      [filled]="headline() && !!headline()?.ImageURL"
      (click)="goToNewsAndPhotoes()"
    >
      <div class="list">
        <button type="button" class="card" [attr.aria-label]="headline()?.ImageTitle">
          <club-picture [of]="headline()?.ImageURL" />
        </button>
      </div>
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

    club-picture {
      height: 280px;
      aspect-ratio: auto;
    }
  `,
})
export class NewsSection {
  private readonly navigation = inject(Navigation);

  /**
   * `filled` stays undefined while this is undefined, and is false for a headline without a
   * picture.
   */
  protected readonly headline = inject(LowerSectionRecords).headline;

  /** Also runs when the member taps the heading. */
  protected goToNewsAndPhotoes(): void {
    // The page also gets the main navigation itself, as `rootNavCtrl`, next to the name of the
    // page it was opened from.
    void this.navigation.pushOverTabs('NewsEvents', {
      fromPage: 'dashboard',
      rootNavCtrl: this.navigation.main,
    });
  }
}
