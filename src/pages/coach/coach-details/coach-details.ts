/*
 * Presents the coach passed in as an input and offers ways to reach them. `coach` completes the
 * record with a picture and an age, and the name, the profile parts and the buttons build on that.
 * `chosen` holds the name of the visible part, which `part` looks up in the profile.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { ageText, coachProfile, type ProfilePart } from '../../../club/coach/coach-profile.ts';
import { type Coach, withPicture } from '../../../club/coach/coach-record.ts';
import { fullName } from '../../../club/member/full-name.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { asText } from '../../../services/cloud/parse-record.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Telephone } from '../../../services/telephone/telephone.ts';
import { Avatar } from '../../../widgets/avatar/avatar.ts';
import { injectMailCoach } from '../../../widgets/coach-mail/inject-mail-coach.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Segments } from '../../../widgets/segments/segments.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** A coach's profile, with buttons to call, notify or email them. */
@Component({
  selector: 'club-coach-details',
  imports: [Avatar, Icon, ListStatus, PageHeader, Segments, ShortcutBar],
  templateUrl: './coach-details.html',
  styleUrl: './coach-details.css',
})
export class CoachDetails {
  /** An empty object if the coach has left the club. */
  readonly coachInformation = input<Partial<WithKey<Coach>>>();

  private readonly navigation = inject(Navigation);
  private readonly telephone = inject(Telephone);

  /**
   * Works on a copy and leaves the input as it is. No coach stays `undefined`, while an empty
   * object becomes a coach with an age text, so the page can tell the two apart.
   */
  protected readonly coach = computed(() => {
    const coach = this.coachInformation();
    return coach && { ...withPicture(coach), Age: ageText(coach.DOB) };
  });
  protected readonly name = computed(() => fullName(this.coach()));

  /**
   * An absent coach is treated as an empty one, so there is a profile to search even then.
   */
  private readonly profile = computed(() => coachProfile(this.coach() ?? {}));
  protected readonly offered = computed(() => this.profile().filter(({ isOffered }) => isOffered));
  protected readonly chosen = signal<ProfilePart['name']>('experience');
  /**
   * Searches the whole profile, not just the offered parts. The `!` holds only as long as
   * `coachProfile` returns a part for each name that `chosen` can take.
   */
  protected readonly part = computed(() =>
    this.profile().find(({ name }) => name === this.chosen())!,
  );

  /**
   * The record's number goes through `asText` first; the second argument is the message for a
   * device that can't make calls.
   */
  protected callCoach(): void {
    this.telephone.call(asText(this.coach()?.PhoneNumber), "Your device can't make calls.");
  }

  /**
   * Passes on the completed coach, so the next page gets the picture and the age as well.
   */
  protected notifyCoach(): void {
    void this.navigation.push('Notify', { coachInformation: this.coach() });
  }

  /**
   * Created in a field initialiser because Angular's `inject` works only while the component is
   * being constructed.
   */
  protected readonly mailCoach = injectMailCoach();
}
