import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { OfferedSchoolSession } from '../../../club/school/school-session-record.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { PlaceBooking } from './place-booking.ts';

/** One session in a school, and a place in it for somebody of the family. */
@Component({
  selector: 'club-school-session-list',
  imports: [EmptyList, PageFooter, PageHeader, PlaceBooking],
  template: `
    <club-page-header heading="School Session" bell="live" />
    @if (SchoolDetails(); as session) {
      <club-place-booking [session]="session" />
    } @else {
      <main>
        <club-empty-list heading="No session chosen">
          Choose one from the list of schools.
        </club-empty-list>
      </main>
    }
    <club-page-footer page="SchoolSessionList" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SchoolSessionList {
  readonly SchoolDetails = input<OfferedSchoolSession>();
}
