import { Component, input } from '@angular/core';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import type { ActivityCoach } from '../../../club/venue/activity-record.ts';
import type { Venue } from '../../../club/venue/venue.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { DateBooking } from './date-booking.ts';

/** A weekly session, with a form to book its dates for someone from the family. */
@Component({
  selector: 'club-weeklysesdetails',
  imports: [DateBooking, ListStatus, PageHeader],
  template: `
    <club-page-header heading="Session Details" bell="live" />
    @if (SessionDetails(); as session) {
      <club-date-booking
        [initialSession]="session"
        [coach]="CoachDetails()"
        [venue]="ClubDetails()"
      />
    } @else {
      <main>
        <club-list-status heading="No session chosen">
          Choose one from the list of sessions.
        </club-list-status>
      </main>
    }
  `,
})
export class WeeklysesdetailsPage {
  readonly SessionDetails = input<ListedSession>();
  /** The session's coach, from the record of its activity. */
  readonly CoachDetails = input<ActivityCoach>();
  readonly ClubDetails = input<Venue>();
}
