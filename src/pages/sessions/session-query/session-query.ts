import { ChangeDetectionStrategy, Component, inject, input, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, filter, map, take } from 'rxjs';
import { type SessionQuestion, SessionQuestions } from '../../../club/mail/session-question.ts';
import { Family } from '../../../club/member/family.ts';
import { fullName } from '../../../club/member/full-name.ts';
import type { Person } from '../../../club/member/person-record.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { keepLast } from '../../../services/cloud/keep-last.ts';
import { injectForm, type Sent } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { ClubForm } from '../../../widgets/form/club-form.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { TextArea } from '../../../widgets/text-area/text-area.ts';
import { Tick } from '../../../widgets/tick/tick.ts';

/** What the member adds to the question that the page was opened with. */
type Written = 'Message' | 'IsSendCopyToMember';

/** A question to a session's coach, with its first and last lines written already. */
@Component({
  selector: 'club-session-query',
  imports: [ClubForm, EmptyList, Icon, PageFooter, PageHeader, TextArea, Tick],
  templateUrl: './session-query.html',
  styleUrl: './session-query.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SessionQuery {
  readonly SessionDetailsObj = input<SessionQuestion>();

  private readonly questions = inject(SessionQuestions);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly person = inject(SignedInMember).person();

  private readonly signature = toSignal(
    (this.person ? inject(Family).person(this.person) : EMPTY).pipe(
      filter((record) => record !== null),
      take(1),
      map(signatureOf),
      keepLast(),
    ),
    { initialValue: '' },
  );
  /** The signature comes a moment later, after what may have been typed by then. */
  private readonly message = linkedSignal<{ opening: string; signature: string }, string>({
    source: () => ({
      opening: openingOf(this.SessionDetailsObj() ?? {}),
      signature: this.signature(),
    }),
    computation: ({ opening, signature }, before) => (before?.value ?? opening) + signature,
  });
  protected readonly form = injectForm<Pick<Required<SessionQuestion>, Written>>({
    start: () => ({
      Message: this.message,
      IsSendCopyToMember: this.SessionDetailsObj()?.IsSendCopyToMember === true,
    }),
    send: (written) => this.sendMail({ ...this.SessionDetailsObj(), ...written }),
  });

  protected cancelMail(): void {
    void this.navigation.pop();
  }

  private async sendMail(question: SessionQuestion): Promise<Sent<Written>> {
    try {
      await this.questions.send(question);
    } catch (failure) {
      console.error('The question was not sent', failure);
      return { message: 'The mail could not be sent. Please try again.' };
    }
    this.overlays.toast('Mail sent successfully', { duration: 2500 });
  }
}

function openingOf({ CoachName, SessionName, Days, Time }: SessionQuestion): string {
  return `Dear ${CoachName}, \n\nI would like to know more about ${SessionName},${Days} - ${Time}`;
}

function signatureOf(member: Person): string {
  const { PhoneNumber = '', EmailID = '' } = member;
  return `\n\n\nThanks,\n${fullName(member)}\nPh: ${PhoneNumber}\n${EmailID}`;
}
