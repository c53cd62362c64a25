/*
 * Passes the chosen session, its coach and its venue on to the enrolment form. None of the three
 * inputs is required: without a session the page shows a request to choose one, under the heading
 * 'Session'. A missing coach or venue does not hold the form back, which then receives undefined.
 */
import { Component, input } from '@angular/core';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import type { ActivityCoach } from '../../../club/venue/activity-record.ts';
import type { Venue } from '../../../club/venue/venue.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { EnrolmentForm } from './enrolment-form.ts';

/** One session, with a form to enrol someone from the family. */
@Component({
  selector: 'club-enrole-in-session',
  imports: [EnrolmentForm, ListStatus, PageHeader],
  template: `
    <club-page-header [heading]="SessionDetails()?.SessionName ?? 'Session'" />
    @if (SessionDetails(); as session) {
      <club-enrolment-form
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
export class EnroleInSession {
  /**
   * The session list opens this page with parameters of exactly these three names, so a rename has
   * to happen on both sides.
   */
  readonly SessionDetails = input<ListedSession>();
  /** The session's coach, from the record of its activity. */
  readonly CoachDetails = input<ActivityCoach>();
  readonly ClubDetails = input<Venue>();
}
