/*
 * Gathers the inputs of the page into one object and hands it to SessionPlace, which shows the
 * place. If no place was chosen, a hint to choose one on the home screen appears instead. The page
 * itself loads nothing.
 */
import { Component, computed, input } from '@angular/core';
import type { MailRow, PaymentRow } from '../../../club/enrolment/checkout/payment-rows.ts';
import type { EnrolmentToPay, PlaceToPay } from '../../../club/enrolment/checkout/place-to-pay.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';
import { SessionPlace } from './session-place.ts';

/** The details of a place in a session, and what the member can do with it. */
@Component({
  selector: 'club-session-detials-dashboard',
  imports: [ListStatus, PageHeader, SessionPlace, ShortcutBar],
  template: `
    <club-page-header heading="Session Details" bell="live" />
    @if (initialPlace(); as opened) {
      <club-session-place [initialPlace]="opened" />
    } @else {
      <main>
        <club-list-status heading="No session chosen">
          Choose one on the home screen.
        </club-list-status>
      </main>
    }
    <club-shortcut-bar page="SessionDetialsDashboard" />
  `,
})
export class SessionDetialsDashboard {
  readonly SelectedSession = input<EnrolmentToPay>();
  readonly sessionDetails = input<readonly PaymentRow[]>([]);
  /**
   * Has no default, unlike the two lists around it, so SessionPlace can tell a missing list from
   * an empty one.
   */
  readonly AllSession = input<readonly EnrolmentToPay[]>();
  readonly SessionDetailsForMailPurpose = input<readonly MailRow[]>([]);

  /**
   * Undefined without a chosen place, which is what makes the template show the hint. Otherwise a
   * change to one of the four inputs builds a new object, so SessionPlace gets them together.
   */
  protected readonly initialPlace = computed<PlaceToPay | undefined>(() => {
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
