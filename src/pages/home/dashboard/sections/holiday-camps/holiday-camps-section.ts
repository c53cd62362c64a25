import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { type CampPlace, campPlaces } from '../../../../../club/holiday-camp/camp-places.ts';
import { fullName } from '../../../../../club/member/full-name.ts';
import { paymentState } from '../../../../../club/payment/payment-state.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { PlaceCard } from '../../../../../widgets/place-card/place-card.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';

/** The holiday camps that the family has booked. */
@Component({
  selector: 'club-holiday-camps-section',
  imports: [HomeSection, PlaceCard],
  template: `
    <club-home-section
      heading="Holiday Camp"
      [filled]="places()?.length"
      [complete]="records.isFamilyComplete()"
    >
      <ul class="list">
        @for (place of shown(); track place.key + place.$key) {
          <li>
            <club-place-card
              [when]="[place.StartDateDay?.toString(), place.StartDateMonth]"
              [who]="fullName(place)"
              [what]="[place.CampName, place.VenueName, address(place)]"
              [payment]="paymentState(place)"
              (click)="showEnrolledDetails(place)"
            />
          </li>
        }
      </ul>
    </club-home-section>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HolidayCampsSection {
  protected readonly records = inject(HomeRecords);
  private readonly navigation = inject(Navigation);
  protected readonly fullName = fullName;
  protected readonly paymentState = paymentState;

  protected readonly places = computed(() => {
    const { member, family, today } = this.records;
    return member && family() && campPlaces(family()!, member, today());
  });
  protected readonly shown = computed(() => this.places()?.filter(({ IsShow }) => IsShow) ?? []);

  /** "1 Riverside Walk, (RV1 2AB)" */
  protected address({ VenueAddress, VenuePostCode }: CampPlace): string {
    return [VenueAddress, VenuePostCode && `(${VenuePostCode})`].filter(Boolean).join(', ');
  }

  protected showEnrolledDetails(place: CampPlace): void {
    void this.navigation.main.push('BookedCampDetails', { CampDetails: place, Page: 'Dashboard' });
  }
}
