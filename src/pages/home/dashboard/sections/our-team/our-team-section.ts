/*
 * Shows the coaches as a strip of people if the club's `Coach` switch is on, and a tap on a person
 * opens the coach list. The switches come from the home records and the team from the
 * lower-section records, so either may arrive first.
 */
import { Component, computed, inject } from '@angular/core';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';
import { LowerSectionRecords } from '../../lower-section-records.ts';
import { PeopleStrip } from '../../people-strip.ts';

/** The club's coaches. */
@Component({
  selector: 'club-our-team-section',
  imports: [HomeSection, PeopleStrip],
  template: `
    <club-home-section heading="Our Team" [filled]="people()?.length">
      @if (people(); as people) {
        <club-people-strip [people]="people" (tapped)="navigation.openTab('CoachList')" />
      }
    </club-home-section>
  `,
})
export class OurTeamSection {
  private readonly records = inject(HomeRecords);
  protected readonly navigation = inject(Navigation);

  private readonly team = inject(LowerSectionRecords).team;
  protected readonly people = computed(() => {
    const switches = this.records.switches();
    // A switch that is missing or not exactly `true` gives an empty list, even if the team has
    // been read.
    if (switches && switches.Coach !== true) return [];
    // Without switches or without a team, the result has no value yet.
    return (
      switches &&
      this.team()?.map(({ $key, FirstName, ProfileImageUrl }) => ({
        key: $key,
        name: FirstName,
        picture: ProfileImageUrl,
      }))
    );
  });
}
