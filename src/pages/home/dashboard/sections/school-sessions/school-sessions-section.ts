import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { fullName } from '../../../../../club/member/full-name.ts';
import { paymentState } from '../../../../../club/payment/payment-state.ts';
import { type SchoolPlace, schoolPlaces } from '../../../../../club/school/school-places.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { PlaceCard } from '../../../../../widgets/place-card/place-card.ts';
import { HomeRecords } from '../../home-records.ts';
import { HomeSection } from '../../home-section.ts';

/** The sessions in schools that the family takes part in. */
@Component({
  selector: 'club-school-sessions-section',
  imports: [HomeSection, PlaceCard],
  template: `
    <club-home-section
      heading="School Sessions"
      [filled]="places()?.length"
      [complete]="records.isFamilyComplete()"
    >
      <ul class="list">
        @for (place of places(); track place.key + place.$key) {
          <li>
            <club-place-card
              [when]="[place.Days, place.StartTime, place.EndTime]"
              [who]="fullName(place)"
              [what]="[place.SchoolName]"
              [payment]="paymentState(place)"
              (click)="gotoPaymentMemberForSchool(place)"
            />
          </li>
        }
      </ul>
    </club-home-section>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SchoolSessionsSection {
  protected readonly records = inject(HomeRecords);
  private readonly navigation = inject(Navigation);
  protected readonly fullName = fullName;
  protected readonly paymentState = paymentState;

  protected readonly places = computed(() => {
    const { member, family, venues, today } = this.records;
    return member && family() && schoolPlaces(family()!, member, venues() ?? [], today());
  });

  protected gotoPaymentMemberForSchool(place: SchoolPlace): void {
    const isToPay = (place.AmountPayStatus ?? 'Due') === 'Due';
    void this.navigation.main.push(
      isToPay ? 'SchoolSessionDetialsDashboard' : 'BookedSchoolSessionDetails',
      { SchoolSession: place, MemberObject: { FirstName: place.UserName, LastName: '' } },
    );
  }
}
