/*
 * Lists the tables of the chosen venue's restaurant and opens one when it is tapped.
 * RestaurantVenue supplies the venue and its tables, and this page adds only the switch between
 * pictures and floor plan. Both ways to leave the page use the same choice of page stack.
 */
import { Component, inject, input, linkedSignal } from '@angular/core';
import { RestaurantVenue } from '../../../club/court/restaurant/restaurant-venue.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { FilterChip } from '../../../widgets/filter-chip/filter-chip.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { PictureSlides } from '../../../widgets/picture-slides/picture-slides.ts';
import { RestaurantTable } from '../../../widgets/restaurant-table/restaurant-table.ts';

/** The restaurant of a venue with all its tables. */
@Component({
  selector: 'club-tablebooking',
  imports: [FilterChip, Icon, ListStatus, PageHeader, PictureSlides, RestaurantTable],
  providers: [RestaurantVenue],
  templateUrl: './tablebooking.html',
  styleUrl: './tablebooking.css',
})
export class tablebooking {
  /** The stack that contains the tab bar. Undefined if a menu has opened the page. */
  readonly rootNavCtrl = input<PageStack>();

  private readonly navigation = inject(Navigation);
  protected readonly restaurant = inject(RestaurantVenue);
  /** Closes when the member chooses another venue. */
  protected readonly showsFloors = linkedSignal({
    source: this.restaurant.venueKey,
    computation: () => false,
  });

  /**
   * The index must count in the order of tables(). The list is read once, so that the chosen
   * table, the full list and the index in the parameters agree. The floor plan is closed before
   * the next page opens.
   */
  protected open(index: number): void {
    const allCourts = this.restaurant.tables();
    this.showsFloors.set(false);
    void this.stack().push('ViewTable', { courtInfo: allCourts[index], allCourts, index });
  }

  protected goToHistory(): void {
    void this.stack().push('ViewcourthistoryPage');
  }

  /**
   * Prefers the stack with the tab bar and falls back to the general navigation when the input is
   * undefined.
   */
  private stack() {
    return this.rootNavCtrl() ?? this.navigation;
  }
}
