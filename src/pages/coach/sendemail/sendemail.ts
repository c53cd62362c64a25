/*
 * Wraps the coach mail widget in a page: the request that the page is opened with goes straight to
 * the widget, which also asks for a subject.
 */
import { Component, input } from '@angular/core';
import type { CoachMailRequest } from '../../../services/web/mail-requests.ts';
import { CoachMail } from '../../../widgets/coach-mail/coach-mail.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** An email to a coach. Asks for a subject. */
@Component({
  selector: 'club-sendemail',
  imports: [CoachMail, PageHeader, ShortcutBar],
  template: `
    <club-page-header heading="Email" bell="never" />
    <club-coach-mail [mail]="CoachDetails()" [asksForSubject]="true" />
    <club-shortcut-bar page="Sendemail" />
  `,
})
export class Sendemail {
  /**
   * Undefined if the page is opened without it, and the widget then gets undefined too.
   */
  readonly CoachDetails = input<CoachMailRequest>();
}
