import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { SchoolPlace } from '../../../club/school/school-places.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { type Payer, SchoolSessionPlace } from './school-session-place.ts';

/** One place that the family has in a session in a school and has still to pay. */
@Component({
  selector: 'club-school-session-detials-dashboard',
  imports: [EmptyList, PageFooter, PageHeader, SchoolSessionPlace],
  template: `
    <club-page-header heading="School Session" bell="live" />
    @if (SchoolSession(); as place) {
      <club-school-session-place [opened]="place" [payer]="MemberObject()" />
    } @else {
      <main>
        <club-empty-list heading="No session chosen">
          Choose one on the home screen.
        </club-empty-list>
      </main>
    }
    <club-page-footer page="SchoolSessionDetialsDashboard" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SchoolSessionDetialsDashboard {
  readonly SchoolSession = input<SchoolPlace>();
  /** The name that the payment is made under. */
  readonly MemberObject = input<Payer>();
}
