import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, take } from 'rxjs';
import { Coaches } from '../../../../../club/coach/coaches.ts';
import { keepLast } from '../../../../../services/cloud/keep-last.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';
import { PeopleStrip } from '../../people-strip.ts';

/** The club's coaches. */
@Component({
  selector: 'club-our-team-section',
  imports: [HomeSection, PeopleStrip],
  template: `
    <club-home-section heading="Our Team" [filled]="people()?.length">
      @if (people(); as people) {
        <club-people-strip [people]="people" (tapped)="navigation.selectTab('CoachList')" />
      }
    </club-home-section>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OurTeamSection {
  private readonly records = inject(HomeRecords);
  protected readonly navigation = inject(Navigation);

  /** Read once: everybody whom they coach lies in their records, so that these change all the time. */
  private readonly coaches = toSignal(
    this.records.member
      ? inject(Coaches).team(this.records.member.parentClubKey).pipe(take(1), keepLast())
      : EMPTY,
  );
  protected readonly people = computed(() => {
    const switches = this.records.switches();
    if (switches && switches.Coach !== true) return [];
    return (
      switches &&
      this.coaches()?.map(({ $key, FirstName, ProfileImageUrl }) => ({
        key: $key,
        name: FirstName,
        picture: ProfileImageUrl,
      }))
    );
  });
}
