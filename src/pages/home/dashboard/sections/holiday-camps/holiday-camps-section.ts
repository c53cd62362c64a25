/*
 * Builds one card for each booked camp that is marked to show, and opens the camp's details when a
 * card is tapped. The family section gets the cards and also the unfiltered places, which are
 * undefined until they have been read. The cards alone can't tell that state from an empty list,
 * as both give no cards.
 */
import { Component, computed, inject } from '@angular/core';
import type { CampPlace } from '../../../../../club/holiday-camp/camp-places.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { familyCard } from '../../family-card.ts';
import { FamilySection } from '../../family-section.ts';
import { HomeRecords } from '../../home-records.ts';

/** The holiday camps that the family has booked. */
@Component({
  selector: 'club-holiday-camps-section',
  imports: [FamilySection],
  template: `
    <club-family-section
      heading="Holiday Camp"
      [places]="places()"
      [cards]="cards()"
      (opened)="showEnrolledDetails($event.place)"
    />
  `,
})
export class HolidayCampsSection {
  private readonly navigation = inject(Navigation);

  protected readonly places = inject(HomeRecords).campPlaces;
  /**
   * A numeric day such as 5 becomes `'5'`, and a missing day stays undefined.
   */
  protected readonly cards = computed(() =>
    (this.places() ?? [])
      .filter(({ IsShow }) => IsShow)
      .map((place) =>
        familyCard(place, {
          when: [place.StartDateDay?.toString(), place.StartDateMonth],
          what: [place.CampName, place.VenueName, addressOf(place)],
        }),
      ),
  );

  protected showEnrolledDetails(place: CampPlace): void {
    void this.navigation.pushOverTabs('BookedCampDetails', {
      CampDetails: place,
      Page: 'Dashboard',
    });
  }
}

/** "1 Riverside Walk, (RV1 2AB)" */
function addressOf({ VenueAddress, VenuePostCode }: CampPlace): string {
  // With one part missing, the other stands alone without comma or brackets: just a postcode gives
  // `RV1 2AB`. With neither, the result is an empty text.
  if (!VenueAddress || !VenuePostCode) return VenueAddress || VenuePostCode || '';
  return `${VenueAddress}, (${VenuePostCode})`;
}
