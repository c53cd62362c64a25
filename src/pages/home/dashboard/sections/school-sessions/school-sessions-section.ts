/*
 * Builds a card for each school session of the family, and a tap opens one of two pages, depending
 * on whether the session is still to be paid. The places go to the family section next to the
 * cards, because the cards are an empty list both before the places are read and when there are
 * none.
 */
import { Component, computed, inject } from '@angular/core';
import type { SchoolPlace } from '../../../../../club/school/school-places.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { familyCard } from '../../family-card.ts';
import { FamilySection } from '../../family-section.ts';
import { HomeRecords } from '../../home-records.ts';

/** The school sessions that the family takes part in. */
@Component({
  selector: 'club-school-sessions-section',
  imports: [FamilySection],
  template: `
    <club-family-section
      heading="School Sessions"
      [places]="places()"
      [cards]="cards()"
      (opened)="gotoPaymentMemberForSchool($event.place)"
    />
  `,
})
export class SchoolSessionsSection {
  private readonly navigation = inject(Navigation);

  protected readonly places = inject(HomeRecords).schoolPlaces;
  protected readonly cards = computed(() =>
    (this.places() ?? []).map((place) =>
      familyCard(place, {
        when: [place.Days, place.StartTime, place.EndTime],
        what: [place.SchoolName],
      }),
    ),
  );

  protected gotoPaymentMemberForSchool(place: SchoolPlace): void {
    // A missing status counts as `Due` and leads to the first page. `Paid`, or even an empty text,
    // leads to the second.
    const isToPay = (place.AmountPayStatus ?? 'Due') === 'Due';
    void this.navigation.pushOverTabs(
      isToPay ? 'SchoolSessionDetialsDashboard' : 'BookedSchoolSessionDetails',
      { SchoolSession: place, MemberObject: { FirstName: place.UserName, LastName: '' } },
    );
  }
}
