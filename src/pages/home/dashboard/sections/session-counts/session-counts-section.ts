import { ChangeDetectionStrategy, Component, computed, inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { defer, EMPTY, startWith, switchMap } from 'rxjs';
import type { PersonKeys } from '../../../../../club/member/person-record.ts';
import { OfferCounts } from '../../../../../club/parent-club/offer-counts.ts';
import { keepLast } from '../../../../../services/cloud/keep-last.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { injectPageShown } from '../../../../../services/navigation/page-visits.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';

/** How much the club offers, and the ways there. */
@Component({
  selector: 'club-session-counts-section',
  imports: [HomeSection],
  template: `
    <club-home-section [filled]="isOn()">
      <div class="tiles">
        @for (tile of tiles; track tile.tab) {
          <button type="button" class="card tile" (click)="navigation.selectTab(tile.tab)">
            <b>{{ tile.count() ?? noNumber }}</b>
            {{ tile.name }}
          </button>
        }
      </div>
    </club-home-section>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SessionCountsSection {
  private readonly records = inject(HomeRecords);
  protected readonly navigation = inject(Navigation);
  private readonly offers = inject(OfferCounts);
  private readonly visitsAgain = injectPageShown();

  protected readonly isOn = computed(() => {
    const switches = this.records.switches();
    return switches && switches.SessionCount === true;
  });
  /** Keeps the tile's height until its number has come. */
  protected readonly noNumber = '\u00a0';
  protected readonly tiles = [
    {
      name: 'Group Sessions',
      tab: 'SessionList',
      count: this.atEachVisit((member) => this.offers.groupSessions(member)),
    },
    {
      name: 'School Sessions',
      tab: 'School',
      count: this.atEachVisit((member) => this.offers.schoolSessions(member)),
    },
    {
      name: 'Holiday Camp',
      tab: 'HolidayCampList',
      count: this.atEachVisit((member) => this.offers.holidayCamps(member)),
    },
  ];

  private atEachVisit(count: (member: PersonKeys) => Promise<number>): Signal<number | undefined> {
    const { member } = this.records;
    return toSignal(
      this.visitsAgain.pipe(
        startWith(undefined),
        switchMap(() => (member ? defer(() => count(member)).pipe(keepLast()) : EMPTY)),
      ),
    );
  }
}
