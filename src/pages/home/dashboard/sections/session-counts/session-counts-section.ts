/*
 * Shows three tiles, each with a live count and a button that opens the matching tab, if the
 * club's `SessionCount` switch is on. The counts come from the shared lower-section records, the
 * switch from the home records.
 */
import { Component, computed, inject } from '@angular/core';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { LoadedNumber } from '../../../../../widgets/loaded-number/loaded-number.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';
import { LowerSectionRecords } from '../../lower-section-records.ts';

/** How many sessions and camps the club offers, with buttons to their lists. */
@Component({
  selector: 'club-session-counts-section',
  imports: [HomeSection, LoadedNumber],
  template: `
    <club-home-section [filled]="isOn()">
      <div class="tiles">
        @for (tile of tiles; track tile.page) {
          <button type="button" class="card tile" (click)="navigation.openTab(tile.page)">
            <b [clubLoadedNumber]="tile.count">{{ tile.count() }}</b>
            {{ tile.name }}
          </button>
        }
      </div>
    </club-home-section>
  `,
})
export class SessionCountsSection {
  private readonly records = inject(HomeRecords);
  protected readonly navigation = inject(Navigation);
  private readonly counts = inject(LowerSectionRecords);

  /**
   * Has no value until the switches are there. After that, it is true just for the boolean `true`.
   */
  protected readonly isOn = computed(() => {
    const switches = this.records.switches();
    return switches && switches.SessionCount === true;
  });
  protected readonly tiles = [
    {
      name: 'Group Sessions',
      page: 'SessionList',
      count: this.counts.groupSessions,
    },
    {
      name: 'School Sessions',
      page: 'School',
      count: this.counts.schoolSessions,
    },
    {
      name: 'Holiday Camp',
      page: 'HolidayCampList',
      count: this.counts.holidayCamps,
    },
  ];
}
