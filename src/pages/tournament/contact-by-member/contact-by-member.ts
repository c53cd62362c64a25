/*
 * Lets the signed-in member write to the organisers of one tournament. The tournament supplies the
 * opening text, and the mail form calls `post` with what the member wrote. That reads the member's
 * and the parent club's records, builds the mail and sends it. The form's events then either show
 * a success message and go back, or just go back.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { type Person, personPath } from '../../../club/member/person-record.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { type ParentClub, parentClubPath } from '../../../club/parent-club/parent-club.ts';
import { queryMail, queryOpening } from '../../../club/tournament/tournament-query.ts';
import { injectTournament } from '../../../club/tournament/tournaments.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { sent, stopped, type SubmitResult } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { EmailService } from '../../../services/web/email-service.ts';
import { Field } from '../../../widgets/field/field.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { MailForm, type WrittenMail } from '../../../widgets/mail-form/mail-form.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Sends a question about a tournament to the organisers. */
@Component({
  selector: 'club-contact-by-member',
  imports: [Field, ListStatus, MailForm, PageHeader],
  template: `
    <club-page-header heading="Send Email" />
    @if (tournament(); as tournament) {
      <club-mail-form
        [initialText]="opening()"
        [offersCopy]="false"
        [post]="post"
        (sent)="showSuccess()"
        (cancelled)="dismiss()"
      >
        @if (tournament.PrimaryEmail; as address) {
          <p>To: {{ address }}</p>
        }
        <club-field label="Subject" [(value)]="subject" />
      </club-mail-form>
    } @else {
      <main>
        <club-list-status [of]="tournament" heading="No tournament chosen" icon="mail">
          Open a tournament to ask about it.
        </club-list-status>
      </main>
    }
  `,
})
export class ContactByMember {
  readonly TournamentKey = input<string>();

  private readonly emails = inject(EmailService);
  private readonly firebase = inject(FirebaseService);
  /**
   * Read once, when the page is created. It can be missing, which `post` checks before it uses the
   * member's keys.
   */
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  /**
   * Gets the input itself and not its value, because inputs aren't set yet while the fields are
   * being initialised.
   */
  protected readonly tournament = injectTournament(this.TournamentKey);
  /**
   * Worked out again when the tournament changes, so the form can be offered a new opening after a
   * rename.
   */
  protected readonly opening = computed(() => {
    const tournament = this.tournament();
    return tournament ? queryOpening(tournament) : '';
  });
  /**
   * Bound both ways to the subject field, so `post` finds the latest text here; the form passes on
   * only the message.
   */
  protected readonly subject = signal('Tournament Query');

  /**
   * An arrow function keeps `this` when the template hands it to the mail form as a value.
   */
  protected readonly post = async ({ Message }: WrittenMail): Promise<SubmitResult> => {
    // Both are taken before the first wait, so the mail is about the tournament that was shown
    // when the member tapped Send.
    const [tournament, member] = [this.tournament(), this.member];
    if (!tournament || !member) return stopped;
    // The two reads don't depend on each other and run together. If either fails, `post` fails too
    // and no mail goes out.
    const [person, parentClub] = await Promise.all([
      this.firebase.getPropValue<Person>(personPath(member)),
      this.firebase.getPropValue<ParentClub>(parentClubPath(member.parentClubKey)),
    ]);
    const written = { Subject: this.subject(), Message };
    // A person without a record becomes an empty object. Waiting here matters: a failed request
    // rejects `post`, and success is reported only after the mail service has finished.
    await this.emails.sendTournamentMessage(
      queryMail(tournament, person ?? {}, parentClub, written),
    );
    return sent;
  };

  protected showSuccess(): void {
    this.overlays.toast('Mail sent successfully', { duration: 5000 });
    this.dismiss();
  }

  /**
   * Shared by cancelling and by success. Nothing waits for the navigation, so its promise is
   * dropped on purpose.
   */
  protected dismiss(): void {
    void this.navigation.pop();
  }
}
