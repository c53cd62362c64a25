/*
 * Frames the booking of a school session with the page header and the shortcut bar. The session
 * comes in as an input and is passed on to the booking form, which does the actual work.
 */
import { Component, input } from '@angular/core';
import type { OfferedSchoolSession } from '../../../club/school/school-session-record.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';
import { SchoolBookingForm } from './school-booking-form.ts';

/** A school session, with a form to book a place for a family member. */
@Component({
  selector: 'club-school-session-list',
  imports: [ListStatus, PageHeader, SchoolBookingForm, ShortcutBar],
  template: `
    <club-page-header heading="School Session" bell="live" />
    @if (SchoolDetails(); as session) {
      <club-school-booking-form [session]="session" />
    } @else {
      <main>
        <club-list-status heading="No session chosen">
          Choose one from the list of schools.
        </club-list-status>
      </main>
    }
    <club-shortcut-bar page="SchoolSessionList" />
  `,
})
export class SchoolSessionList {
  /**
   * Undefined when the page is opened without a session; the template then shows a hint in place
   * of the form.
   */
  readonly SchoolDetails = input<OfferedSchoolSession>();
}
