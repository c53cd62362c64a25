/*
 * Collects a subject and a message, and begins a conversation with them. The form works on signals
 * that the parent passes in, so the text survives the panel. After the check for a subject, send()
 * calls the help desk. Success empties the draft and emits closed, while failure leaves the text
 * in place for another try.
 */
import {
  afterNextRender,
  Component,
  type ElementRef,
  inject,
  input,
  output,
  viewChild,
  type WritableSignal,
} from '@angular/core';
import { type ListedConversation, newConversation } from '../../../club/help-desk/conversation.ts';
import { HelpDesk } from '../../../club/help-desk/help-desk.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { injectForm, sent, stopped, type SubmitResult } from '../../../services/forms/form.ts';
import type { NoFieldsLeft } from '../../../services/forms/no-fields-left.ts';
import { restoreFocusOnDestroy } from '../../../services/navigation/page-focus.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Field } from '../../../widgets/field/field.ts';
import { ClubForm } from '../../../widgets/form/club-form.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { TextArea } from '../../../widgets/text-area/text-area.ts';

/** The unsent message. It stays when the panel closes. */
export interface Draft {
  readonly Subject: WritableSignal<string>;
  readonly ReqMsg: WritableSignal<string>;
}

/** Starts a conversation with the club. The panel replaces the page's list. */
@Component({
  selector: 'club-new-message',
  imports: [ClubForm, Field, Icon, TextArea],
  templateUrl: './new-message.html',
  styleUrl: './new-message.css',
})
export class NewMessage {
  readonly draft = input.required<Draft>();
  /** The conversations that the page shows. */
  readonly others = input.required<readonly ListedConversation[]>();
  readonly closed = output();

  private readonly helpDesk = inject(HelpDesk);
  private readonly overlays = inject(Overlays);
  private readonly user = inject(SignedInMember).user;
  private readonly panel = viewChild.required<ElementRef<HTMLElement>>('panel');

  protected readonly form = injectForm<{ Subject: string; ReqMsg: string }>({
    // A function, because a required input has no value yet while the fields are initialized, and
    // reading it then would throw.
    initialValues: () => this.draft(),
    checks: ({ Subject }) => [['Subject', 'Please enter subject', () => Subject]],
    send: ({ Subject, ReqMsg, ...rest }) => {
      // Has no effect at run time. A field that is added to the form but not taken out above ends
      // up in rest, where the compiler can object.
      rest satisfies NoFieldsLeft;
      return this.send(Subject, ReqMsg);
    },
    loader: 'Please wait...',
    errorDuration: 1700,
  });

  constructor() {
    restoreFocusOnDestroy();
    // The panel's element exists only after the first render. Reading the required query in the
    // constructor would throw.
    afterNextRender(() => this.panel().nativeElement.focus());
  }

  private async send(subject: string, message: string): Promise<SubmitResult> {
    const user = this.user();
    // Without a user there is nobody to send as, so this stops before any request and the draft
    // stays.
    if (!user) return stopped;
    try {
      await this.helpDesk.begin(newConversation(user, subject), message, this.others());
    } catch (failure) {
      console.error("Couldn't send the message", failure);
      // Returned instead of thrown, so that the form gets the text to show.
      return { kind: 'error', message: 'There was a problem. Please try again.' };
    }
    this.overlays.toast('Message sent successfully', { duration: 1700 });
    // Emptied only once the help desk has succeeded, since the form's fields are these same
    // signals.
    this.draft().Subject.set('');
    this.draft().ReqMsg.set('');
    this.closed.emit();
    return sent;
  }
}
