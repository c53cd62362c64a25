/*
 * Lets the member complete a prepared email and send it. The caller passes the request, whose
 * message becomes the first text of the form, and the form calls `post` with what was written.
 * Success shows a toast and goes back, while cancelling goes back without sending. Without a
 * request, the page shows a hint instead of the form.
 */
import { Component, inject, input } from '@angular/core';
import { MemberMails } from '../../../club/mail/member-mails.ts';
import { sent, type SubmitResult } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { NotificationEmailRequest } from '../../../services/web/nest/nest-mail.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { MailForm, type WrittenMail } from '../../../widgets/mail-form/mail-form.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** An email to the coach with a question about a holiday camp. */
@Component({
  selector: 'club-holiday-camp-query',
  imports: [ListStatus, MailForm, PageHeader, ShortcutBar],
  template: `
    <club-page-header heading="Holiday Camp Query" />
    @if (holidayCampDetailsObj(); as enquiry) {
      <club-mail-form
        [initialText]="enquiry.Message ?? ''"
        [copyWanted]="enquiry.IsSendCopyToMember === true"
        [post]="post"
        (sent)="showSuccess()"
        (cancelled)="cancelMail()"
      />
    } @else {
      <main>
        <club-list-status heading="No camp chosen" icon="mail">
          Open a holiday camp to write to its coach.
        </club-list-status>
      </main>
    }
    <club-shortcut-bar page="HolidayCampQuery" />
  `,
})
export class HolidayCampQuery {
  /** The email without the member's text. */
  readonly holidayCampDetailsObj = input<NotificationEmailRequest>();

  private readonly mails = inject(MemberMails);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  /**
   * An arrow function, because the template passes it to the form as a value and a plain method
   * would lose `this` when called from there.
   */
  protected readonly post = async (written: WrittenMail): Promise<SubmitResult> => {
    // What the member wrote is spread last and so replaces the prepared fields of the same name.
    // The `!` holds because the form exists only while there is an enquiry. If sending fails,
    // `sent` is not returned.
    await this.mails.send({ ...this.holidayCampDetailsObj()!, ...written });
    return sent;
  };

  protected showSuccess(): void {
    this.overlays.toast('Mail sent successfully.', { duration: 5000 });
    void this.navigation.pop();
  }

  protected cancelMail(): void {
    void this.navigation.pop();
  }
}
