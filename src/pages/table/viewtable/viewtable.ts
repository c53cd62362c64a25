/*
 * Shows one restaurant table's bookable days, with its pictures and a line that describes it above
 * them. The table arrives as an input, and both the pictures and the line follow from it. The day
 * grid does the booking itself; without a table the page shows a hint in its place.
 */
import { Component, computed, inject, input } from '@angular/core';
import { activityOf, type Court } from '../../../club/court/court-record.ts';
import { Courts } from '../../../club/court/courts.ts';
import { restaurantPictures } from '../../../club/court/restaurant/restaurant-pictures.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { DayGrid } from '../../../widgets/court-grid/day-grid.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { PictureSlides } from '../../../widgets/picture-slides/picture-slides.ts';

/** The days on which one table of the restaurant can be booked. */
@Component({
  selector: 'club-viewtable',
  imports: [DayGrid, ListStatus, PageHeader, PictureSlides],
  template: `
    <club-page-header heading="Availability" [menu]="false" />
    @if (courtInfo(); as table) {
      <club-day-grid [court]="table" [isTable]="true">
        <club-picture-slides [pictures]="pictures()" />
        @if (name(); as name) {
          <h2>{{ name }}</h2>
        }
      </club-day-grid>
    } @else {
      <main>
        <club-list-status heading="No table chosen">
          Choose one on the Restaurant page.
        </club-list-status>
      </main>
    }
  `,
  styles: `
    club-picture-slides {
      --shape: 3;
      max-width: 600px;
      margin-top: var(--side);
    }

    h2 {
      margin: var(--gap) 0 0;
    }
  `,
})
export class ViewTable {
  /**
   * Stays undefined if the page is opened without a table, so each value derived from it has to
   * cope with that.
   */
  readonly courtInfo = input<WithKey<Court>>();
  /** The venue's tables. `index` says which one shows. */
  readonly allCourts = input<readonly WithKey<Court>[]>([]);
  readonly index = input<number>();

  private readonly courts = inject(Courts);

  /**
   * The booking setup belongs to the table's activity, so there is nothing to look up until a
   * table is known. The pictures are then worked out from a setup that is still undefined.
   */
  private readonly setup = liveRead(() => {
    const table = this.courtInfo();
    return table && this.courts.setup(activityOf(table));
  });
  protected readonly pictures = computed(() => restaurantPictures(this.setup(), 'table'));
  /** "Book Window 1, Capacity 2, Ground Floor" */
  protected readonly name = computed(() => {
    // The empty object lets the fields be unpacked without a table. They are then all undefined,
    // the line comes out empty and the template leaves out the heading.
    const { CourtName, Capcity, Floor } = this.courtInfo() ?? {};
    // Missing parts become falsy and are filtered out before joining, so no stray commas appear.
    // Number() is needed because a capacity stored as the text '0' is truthy: with the floor
    // Ground, it gives "Book Window, Ground Floor".
    return [
      CourtName && `Book ${CourtName}`,
      Number(Capcity) !== 0 && Capcity && `Capacity ${Capcity}`,
      Floor && `${Floor} Floor`,
    ]
      .filter(Boolean)
      .join(', ');
  });
}
