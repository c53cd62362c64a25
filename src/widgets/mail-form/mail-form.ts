import { Component, inject, input, linkedSignal, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, filter, map, take } from 'rxjs';
import { signatureOf } from '../../club/mail/signature.ts';
import { Family } from '../../club/member/family.ts';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import { injectForm, type SubmitResult } from '../../services/forms/form.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { Checkbox } from '../checkbox/checkbox.ts';
import { ClubForm } from '../form/club-form.ts';
import { FormFooter } from '../form/form-footer.ts';
import { Icon } from '../icon/icon.ts';
import { TextArea } from '../text-area/text-area.ts';

/** What the member adds to an email that the page has prepared. */
export interface WrittenMail {
  readonly Message: string;
  readonly IsSendCopyToMember: boolean;
}

/**
 * The content and footer of a page for writing an email. It adds the member's signature. Its
 * content goes above the message.
 *
 *     <club-mail-form [initialText]="opening()" [post]="post" (sent)="…" (cancelled)="…" />
 */
@Component({
  selector: 'club-mail-form',
  imports: [Checkbox, ClubForm, FormFooter, Icon, TextArea],
  templateUrl: './mail-form.html',
  styleUrl: './mail-form.css',
})
export class MailForm {
  /** The text before the member types. Later changes only apply until then. */
  readonly initialText = input('');
  /** Set this if `initialText` already includes the signature. */
  readonly hasSignature = input(false);
  /** Whether the member can ask for a copy. */
  readonly offersCopy = input(true);
  readonly copyWanted = input(false);
  /** Sends the email. If it rejects, the form shows an error and keeps the text. */
  readonly post = input.required<(written: WrittenMail) => Promise<SubmitResult>>();
  readonly sent = output();
  readonly cancelled = output();

  private readonly overlays = inject(Overlays);
  private readonly person = inject(SignedInMember).person();
  private readonly signature = toSignal(
    (this.person ? inject(Family).person(this.person) : EMPTY).pipe(
      filter((record) => record !== null),
      take(1),
      map(signatureOf),
      retryOnRevisit(),
    ),
    { initialValue: '' },
  );
  /** The signature loads later. It's added after anything that the member has already typed. */
  private readonly message = linkedSignal<{ initialText: string; signature: string }, string>({
    source: () => ({
      initialText: this.initialText(),
      signature: this.hasSignature() ? '' : this.signature(),
    }),
    computation: ({ initialText, signature }, before) => {
      if (!before || before.value === before.source.initialText + before.source.signature) {
        return initialText + signature;
      }
      return before.value + (before.source.signature ? '' : signature);
    },
  });
  protected readonly form = injectForm<WrittenMail>({
    initialValues: () => ({ Message: this.message, IsSendCopyToMember: this.copyWanted() }),
    send: (written) => this.send(written),
  });

  private async send(written: WrittenMail): Promise<SubmitResult> {
    try {
      // The loader keeps the member here until it's clear whether the text is still needed.
      const result = await this.overlays.withLoaderIfSlow(this.post()(written));
      if (result.kind === 'sent') this.sent.emit();
      return result;
    } catch (failure) {
      console.error('The email was not sent', failure);
      return { kind: 'error', message: "We couldn't send the email. Please try again." };
    }
  }
}
