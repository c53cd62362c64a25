import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { SchoolPlace } from '../../../club/school/school-places.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';
import { type PayerName, SchoolSessionPlace } from './school-session-place.ts';

/** One place that the family has in a session in a school and has still to pay. */
@Component({
  selector: 'club-school-session-detials-dashboard',
  imports: [ListStatus, PageHeader, SchoolSessionPlace, ShortcutBar],
  template: `
    <club-page-header heading="School Session" bell="live" />
    @if (SchoolSession(); as place) {
      <club-school-session-place [initialPlace]="place" [payer]="MemberObject()" />
    } @else {
      <main>
        <club-list-status heading="No session chosen">
          Choose one on the home screen.
        </club-list-status>
      </main>
    }
    <club-shortcut-bar page="SchoolSessionDetialsDashboard" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SchoolSessionDetialsDashboard {
  readonly SchoolSession = input<SchoolPlace>();
  /** The name that the payment is made under. */
  readonly MemberObject = input<PayerName>();
}
