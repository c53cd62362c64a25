/*
 * Frames the form for a mail to a coach with a header and a footer. The request comes in as an
 * input and goes to the form unchanged.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { CoachMailRequest } from '../../../services/web/mail-requests.ts';
import { CoachMail } from '../../../widgets/coach-mail/coach-mail.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** A mail to a coach whose subject stands already, or is to be none. */
@Component({
  selector: 'club-coach-email',
  imports: [CoachMail, PageFooter, PageHeader],
  template: `
    <club-page-header heading="Email" bell="never" />
    <club-coach-mail [mail]="CoachDetails()" />
    <club-page-footer page="CoachEmail" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CoachEmail {
  /**
   * Stays `undefined` if the page is opened without a request, and the form receives that too.
   */
  readonly CoachDetails = input<CoachMailRequest>();
}
