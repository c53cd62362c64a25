import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import type { ActivityCoach } from '../../../club/venue/activity-record.ts';
import type { Venue } from '../../../club/venue/venue.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { DateBooking } from './date-booking.ts';

/** A weekly session, for the member to book dates of it for somebody of the family. */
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
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WeeklysesdetailsPage {
  readonly SessionDetails = input<ListedSession>();
  /** The session's coach, as its activity lists them. */
  readonly CoachDetails = input<ActivityCoach>();
  readonly ClubDetails = input<Venue>();
}
