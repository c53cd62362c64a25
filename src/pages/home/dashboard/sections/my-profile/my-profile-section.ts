/*
 * Shows the family as a strip of people, provided that the club's `Family` switch is on. The
 * switches and the family come from the shared home records, and `people` stays without a value
 * until both are there.
 */
import { Component, computed, inject } from '@angular/core';
import { fullName } from '../../../../../club/member/full-name.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';
import { PeopleStrip } from '../../people-strip.ts';

/**
 * The family. Every tap opens the family's page over the tabs. A tap on a person also selects its
 * tab.
 */
@Component({
  selector: 'club-my-profile-section',
  imports: [HomeSection, PeopleStrip],
  template: `
    <club-home-section heading="My Profile" [filled]="people()?.length">
      @if (people(); as people) {
        <club-people-strip
          [people]="people"
          (tapped)="navigation.selectTab('FamilyMember')"
          (click)="goToFamily()"
        />
      }
    </club-home-section>
  `,
})
export class MyProfileSection {
  private readonly records = inject(HomeRecords);
  /**
   * Not private, because the template calls it.
   */
  protected readonly navigation = inject(Navigation);

  protected readonly people = computed(() => {
    const switches = this.records.switches();
    // Anything but the boolean `true` counts as off, a missing switch included. The empty list
    // says that there is nothing to show, unlike undefined, which says that the switches or the
    // family are still to come.
    if (switches && switches.Family !== true) return [];
    return (
      switches && this.records.family()?.map(({ key, record }) => ({ key, name: fullName(record) }))
    );
  });

  protected goToFamily(): void {
    void this.navigation.pushOverTabs('FamilyMember');
  }
}
