import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { MailRow, PaymentRow } from '../../../club/enrolment/dues/payment-rows.ts';
import type { PlaceToPay, RowToPay } from '../../../club/enrolment/dues/place-to-pay.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { SessionPlace } from './session-place.ts';

/** One place that the family has in a session: when it is, how it is paid, and what can be done. */
@Component({
  selector: 'club-session-detials-dashboard',
  imports: [EmptyList, PageFooter, PageHeader, SessionPlace],
  template: `
    <club-page-header heading="Session Details" bell="live" />
    @if (opened(); as opened) {
      <club-session-place [opened]="opened" />
    } @else {
      <main>
        <club-empty-list heading="No session chosen">
          Choose one on the home screen.
        </club-empty-list>
      </main>
    }
    <club-page-footer page="SessionDetialsDashboard" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SessionDetialsDashboard {
  readonly SelectedSession = input<RowToPay>();
  readonly sessionDetails = input<readonly PaymentRow[]>([]);
  readonly AllSession = input<readonly RowToPay[]>();
  readonly SessionDetailsForMailPurpose = input<readonly MailRow[]>([]);

  protected readonly opened = computed<PlaceToPay | undefined>(() => {
    const SelectedSession = this.SelectedSession();
    return (
      SelectedSession && {
        SelectedSession,
        sessionDetails: this.sessionDetails(),
        AllSession: this.AllSession(),
        SessionDetailsForMailPurpose: this.SessionDetailsForMailPurpose(),
      }
    );
  });
}
