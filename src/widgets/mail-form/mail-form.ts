import {
  ChangeDetectionStrategy,
  Component,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, filter, map, take } from 'rxjs';
import { signatureOf } from '../../club/mail/signature.ts';
import { Family } from '../../club/member/family.ts';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import { injectForm, type SubmitResult } from '../../services/forms/form.ts';
import { Checkbox } from '../checkbox/checkbox.ts';
import { ClubForm } from '../form/club-form.ts';
import { FormFooter } from '../form/form-footer.ts';
import { Icon } from '../icon/icon.ts';
import { TextArea } from '../text-area/text-area.ts';

/** What the member adds to a mail that a page has prepared. */
export interface WrittenMail {
  readonly Message: string;
  readonly IsSendCopyToMember: boolean;
}

/**
 * The content and the foot of a page on which the member writes a mail, which it signs:
 * `<club-mail-form [opening]="opening()" [post]="post" (sent)="…" (cancelled)="…" />`. Its content stands
 * above the message.
 */
@Component({
  selector: 'club-mail-form',
  imports: [Checkbox, ClubForm, FormFooter, Icon, TextArea],
  templateUrl: './mail-form.html',
  styleUrl: './mail-form.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MailForm {
  /** The first lines, which may change until the member does so. */
  readonly opening = input('');
  /** Whether these are the whole letter, signed already. */
  readonly isSigned = input(false);
  /** Whether the member can have a copy. */
  readonly offersCopy = input(true);
  readonly copyWanted = input(false);
  /**
   * Rejects when the mail was not sent. Then the member is told so, and the text stays. Gives false
   * when the member has thought better of it.
   */
  readonly post = input.required<(written: WrittenMail) => Promise<false | void>>();
  readonly sent = output();
  readonly cancelled = output();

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
  /** The signature comes a moment later, after what may have been typed by then. */
  private readonly message = linkedSignal<{ opening: string; signature: string }, string>({
    source: () => ({
      opening: this.opening(),
      signature: this.isSigned() ? '' : this.signature(),
    }),
    computation: ({ opening, signature }, before) => {
      if (!before || before.value === before.source.opening + before.source.signature) {
        return opening + signature;
      }
      return before.value + (before.source.signature ? '' : signature);
    },
  });
  protected readonly form = injectForm<WrittenMail>({
    initialValues: () => ({ Message: this.message, IsSendCopyToMember: this.copyWanted() }),
    send: (written) => this.send(written),
  });

  private async send(written: WrittenMail): Promise<SubmitResult<keyof WrittenMail>> {
    try {
      if ((await this.post()(written)) === false) return false;
    } catch (failure) {
      console.error('The email was not sent', failure);
      return { message: "We couldn't send the email. Please try again." };
    }
    this.sent.emit();
  }
}
