import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import type { ActivityCoach } from '../../../club/venue/activity-record.ts';
import type { Venue } from '../../../club/venue/venue.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { DateBooking } from './date-booking.ts';

/** A weekly session, for the member to book dates of it for somebody of the family. */
@Component({
  selector: 'club-weeklysesdetails',
  imports: [DateBooking, EmptyList, PageHeader],
  template: `
    <club-page-header heading="Session Details" bell="live" />
    @if (SessionDetails(); as session) {
      <club-date-booking [opened]="session" [coach]="CoachDetails()" [venue]="ClubDetails()" />
    } @else {
      <main>
        <club-empty-list heading="No session chosen">
          Choose one from the list of sessions.
        </club-empty-list>
      </main>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WeeklysesdetailsPage {
  readonly SessionDetails = input<ListedSession>();
  /** The session's coach, as its activity lists them. */
  readonly CoachDetails = input<ActivityCoach>();
  readonly ClubDetails = input<Venue>();
}
