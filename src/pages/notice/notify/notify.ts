/*
 * Sends a text from the signed-in member to one coach, and to the administrators as well if it is
 * about a place in a session. The coach is either looked up live from the place or passed in. Both
 * ways end in one computed coach, which the label and the sending share. With neither, the page
 * lets the member choose and opens itself again with the choice.
 */
import { Component, computed, inject, input } from '@angular/core';
import { map } from 'rxjs';
import type { Coach } from '../../../club/coach/coach-record.ts';
import { Coaches } from '../../../club/coach/coaches.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { CoachMessages } from '../../../club/notification/coach-messages.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { injectForm, sent, stopped } from '../../../services/forms/form.ts';
import type { NoFieldsLeft } from '../../../services/forms/no-fields-left.ts';
import { injectGoBack, Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { CoachCards } from '../../../widgets/coach-cards/coach-cards.ts';
import { ClubForm } from '../../../widgets/form/club-form.ts';
import { FormFooter } from '../../../widgets/form/form-footer.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';
import { TextArea } from '../../../widgets/text-area/text-area.ts';

/**
 * A message to a coach. If it is about a place in a session, the club's administrators get it too.
 */
@Component({
  selector: 'club-notify',
  imports: [ClubForm, CoachCards, FormFooter, Icon, PageHeader, ShortcutBar, TextArea],
  template: `
    <club-page-header heading="Notification">
      <button type="button" class="icon-button" aria-label="Notifications">
        <club-icon name="bell" />
      </button>
    </club-page-header>
    @if (isAboutPlace() || coachInformation()) {
      <form [clubForm]="form">
        <main>
          <club-text-area
            [label]="label()"
            placeholder="Type a message here..."
            [lines]="10"
            [field]="form.fields.text"
          />
        </main>
        <club-form-footer send="Send" (cancelled)="goBack()" />
      </form>
    } @else {
      <main>
        <h2>Choose a coach</h2>
        <club-coach-cards (chosen)="navigation.push('Notify', { coachInformation: $event })" />
      </main>
    }
    <club-shortcut-bar page="Notify" />
  `,
})
export class Notify {
  /**
   * May lack any field. Without a $key the form still appears, but sending ends in an error.
   */
  readonly coachInformation = input<Partial<WithKey<Coach>>>();
  /** The member's place in the session. */
  readonly SelectedSession = input<{ readonly ParentClubKey: string; readonly CoachKey: string }>();
  /** "NotifySessionDetails" if the message is about that place. */
  readonly Page = input<string>();

  private readonly coaches = inject(Coaches);
  private readonly member = inject(SignedInMember).person();
  private readonly messages = inject(CoachMessages);
  private readonly overlays = inject(Overlays);
  protected readonly navigation = inject(Navigation);
  protected readonly goBack = injectGoBack();

  protected readonly isAboutPlace = computed(() => this.Page() === 'NotifySessionDetails');
  private readonly coachOfPlace = liveRead(() => {
    // The empty object stands in when the message isn't about a place or no place was passed. Both
    // keys are then undefined and nothing is read.
    const { ParentClubKey, CoachKey } = (this.isAboutPlace() && this.SelectedSession()) || {};
    if (!ParentClubKey || !CoachKey) return undefined;
    // Adds the key to the contact, so that a coach found this way has the same form as one passed
    // in. A coach who isn't found stays without a value.
    return this.coaches
      .contact(ParentClubKey, CoachKey)
      .pipe(map((coach) => coach && { ...coach, $key: CoachKey }));
  });
  protected readonly coach = computed(() => {
    // The place takes precedence if a coach was passed in as well. That coach isn't used as a
    // substitute while the one of the place loads.
    const coach = this.isAboutPlace() ? this.coachOfPlace() : this.coachInformation();
    return coach?.$key ? { key: coach.$key, name: fullName(coach) } : undefined;
  });

  /** Names everyone who gets the message. */
  protected readonly label = computed(() => {
    const name = this.coach()?.name;
    // Covers a coach who hasn't loaded yet as well as one without a name. Once Ana Ruiz is known,
    // the label is "To Ana Ruiz and the club" for a place and "To Ana Ruiz" otherwise.
    if (!name) return 'Message';
    return this.isAboutPlace() ? `To ${name} and the club` : `To ${name}`;
  });

  protected readonly form = injectForm({
    initialValues: () => ({ text: '' }),
    send: async ({ text, ...rest }) => {
      // Fails to compile if the form gets another field that isn't taken out above, so no field
      // can be left unsent unnoticed.
      rest satisfies NoFieldsLeft;
      // The coach is read once, so the check and the message use the same one even if the live
      // record changes meanwhile.
      const [member, coach] = [this.member, this.coach()];
      if (!member || !coach) {
        const message = "The coach's details haven't loaded yet. Please try again.";
        return { kind: 'error', message };
      }
      const isForAdministrators = this.isAboutPlace();
      // The result decides whether to go on. After a refusal the page stays open with its text,
      // and neither the toast for success nor the step back follows.
      if (!(await this.messages.send(member, { text, coach, isForAdministrators }))) return stopped;
      this.overlays.toast('Notification sent successfully', { duration: 3000 });
      await this.goBack();
      return sent;
    },
  });
}
