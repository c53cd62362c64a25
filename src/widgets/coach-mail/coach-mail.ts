/*
 * Shows a mail form if an email was passed in, and otherwise a list of coaches to choose from.
 * Choosing a coach navigates with a prepared email rather than changing this component. The mail
 * form calls `post` with the written message, and its `sent` event leads to the toast and back to
 * the previous page.
 */
import { Component, inject, input, linkedSignal } from '@angular/core';
import { sent, stopped, type SubmitResult } from '../../services/forms/form.ts';
import { injectGoBack } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { EmailService } from '../../services/web/email-service.ts';
import type { CoachMailRequest } from '../../services/web/mail-requests.ts';
import { CoachCards } from '../coach-cards/coach-cards.ts';
import { Field } from '../field/field.ts';
import { MailForm, type WrittenMail } from '../mail-form/mail-form.ts';
import { injectMailCoach } from './inject-mail-coach.ts';

/** The content and footer of a page for writing to a coach. First asks which one, if needed. */
@Component({
  selector: 'club-coach-mail',
  imports: [CoachCards, Field, MailForm],
  template: `
    @if (mail(); as mail) {
      <club-mail-form
        [initialText]="mail.Message"
        [hasSignature]="true"
        [offersCopy]="false"
        [post]="post"
        (sent)="showSuccess()"
        (cancelled)="goBack()"
      >
        @if (asksForSubject()) {
          <club-field label="Subject" placeholder="Enter subject" [(value)]="subject" />
        }
      </club-mail-form>
    } @else {
      <main>
        <h2>Choose a coach</h2>
        <club-coach-cards withEmail (chosen)="mailCoach($event)" />
      </main>
    }
  `,
  styles: ':host { display: contents; }',
})
export class CoachMail {
  /** The email before the member edits it. Undefined if no coach is chosen. */
  readonly mail = input<CoachMailRequest>();
  readonly asksForSubject = input(false);

  private readonly emails = inject(EmailService);
  private readonly overlays = inject(Overlays);
  protected readonly goBack = injectGoBack();
  protected readonly mailCoach = injectMailCoach();

  /**
   * The member can edit it, but a new `mail` input resets it to that email's subject, or to an
   * empty text.
   */
  protected readonly subject = linkedSignal(() => this.mail()?.Subject ?? '');

  /**
   * An arrow function, because the template hands it to the mail form as a value and it must keep
   * its `this`.
   */
  protected readonly post = async ({ Message }: WrittenMail): Promise<SubmitResult> => {
    const Subject = this.subject();
    // The order matters: the question only appears if the page has a subject field and it holds
    // nothing but spaces. Closing the question gives undefined, which stops the email just like
    // "Don't Send".
    if (this.asksForSubject() && !Subject.trim() && !(await this.confirmMissingSubject())) {
      return stopped;
    }
    // The form only exists while `mail` is set, hence the `!`. The edited subject and message come
    // after the spread, so they replace the original ones. If sending fails, the error goes to the
    // mail form and `sent` isn't returned.
    await this.emails.sendCoachMail({ ...this.mail()!, Subject, Message });
    return sent;
  };

  protected showSuccess(): void {
    this.overlays.toast('Mail sent successfully.', { duration: 5000 });
    void this.goBack();
  }

  private confirmMissingSubject(): Promise<boolean | undefined> {
    return this.overlays.choose({
      title: 'Add a subject?',
      message: 'Do you want to send this message without subject?',
      answers: [
        { text: "Don't Send", choice: false },
        { text: 'Send', choice: true },
      ],
    });
  }
}
