/*
 * Connects a session's question to the general mail form. The form receives the opening text and
 * the post function, and its events lead to a toast or back to the page before. Sending merges
 * what was written into the question. Without a question, the page shows a hint instead of the
 * form.
 */
import { Component, computed, inject, input } from '@angular/core';
import { type SessionQuestion, SessionQuestions } from '../../../club/mail/session-question.ts';
import { sent, type SubmitResult } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { MailForm, type WrittenMail } from '../../../widgets/mail-form/mail-form.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** An email to a session's coach. Its first line and the signature are already filled in. */
@Component({
  selector: 'club-session-query',
  imports: [ListStatus, MailForm, PageHeader, ShortcutBar],
  template: `
    <club-page-header heading="Session Query" bell="never" />
    @if (SessionDetailsObj(); as question) {
      <club-mail-form
        [initialText]="opening()"
        [copyWanted]="question.IsSendCopyToMember === true"
        [post]="post"
        (sent)="showSuccess()"
        (cancelled)="cancelMail()"
      />
    } @else {
      <main>
        <club-list-status heading="No session chosen" icon="mail">
          Open a session to write to its coach.
        </club-list-status>
      </main>
    }
    <club-shortcut-bar page="SessionQuery" />
  `,
})
export class SessionQuery {
  readonly SessionDetailsObj = input<SessionQuestion>();

  private readonly questions = inject(SessionQuestions);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  /**
   * The empty object only keeps this valid without a question, when the template doesn't use it.
   */
  protected readonly opening = computed(() => openingOf(this.SessionDetailsObj() ?? {}));

  /**
   * An arrow function, because the form calls it on its own and it still needs this page as its
   * context. Fields that were written replace those of the same name in the question. If sending
   * fails, the error goes on to the form and the result for success is never returned.
   */
  protected readonly post = async (written: WrittenMail): Promise<SubmitResult> => {
    await this.questions.send({ ...this.SessionDetailsObj(), ...written });
    return sent;
  };

  protected showSuccess(): void {
    this.overlays.toast('Mail sent successfully', { duration: 2500 });
  }

  protected cancelMail(): void {
    void this.navigation.pop();
  }
}

/** A session's record can lack any of these fields. */
function openingOf({ CoachName, SessionName, Days, Time }: SessionQuestion): string {
  // Missing and empty fields are dropped before joining, so no separator is left over. Without a
  // name, "Tue,Thu" and "16:00" give "Tue,Thu - 16:00".
  const course = [SessionName, Days].filter(Boolean).join(',');
  const session = [course, Time].filter(Boolean).join(' - ');
  return `Dear ${CoachName || 'coach'}, \n\nI would like to know more about ${session || 'the session'}`;
}
