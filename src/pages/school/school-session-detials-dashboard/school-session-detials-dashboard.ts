/*
 * Frames the school place with the page header and the shortcut bar. It passes the place and the
 * participant's name on to the inner component, which does the reading and the actions, or shows a
 * hint when it was opened without a place.
 */
import { Component, input } from '@angular/core';
import type { SchoolPlace } from '../../../club/school/school-places.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';
import { type ParticipantName, SchoolSessionPlace } from './school-session-place.ts';

/** An unpaid place in a school session. */
@Component({
  selector: 'club-school-session-detials-dashboard',
  imports: [ListStatus, PageHeader, SchoolSessionPlace, ShortcutBar],
  template: `
    <club-page-header heading="School Session" bell="live" />
    @if (SchoolSession(); as place) {
      <club-school-session-place [initialPlace]="place" [participant]="MemberObject()" />
    } @else {
      <main>
        <club-list-status heading="No session chosen">
          Choose one on the home screen.
        </club-list-status>
      </main>
    }
    <club-shortcut-bar page="SchoolSessionDetialsDashboard" />
  `,
})
export class SchoolSessionDetialsDashboard {
  /**
   * Optional, unlike the inner component's place. The template creates that component only once
   * this has a value, which keeps its required input satisfied.
   */
  readonly SchoolSession = input<SchoolPlace>();
  /** The name of the person whose place it is. */
  readonly MemberObject = input<ParticipantName>();
}
