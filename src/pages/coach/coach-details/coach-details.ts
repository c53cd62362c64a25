import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { ageText, coachProfile, type ProfilePart } from '../../../club/coach/coach-profile.ts';
import { type Coach, withPicture } from '../../../club/coach/coach-record.ts';
import { CoachMails } from '../../../club/mail/coach-mail.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { Telephone } from '../../../services/calls/telephone.ts';
import type { Listed } from '../../../services/cloud/database-door.ts';
import { text } from '../../../services/cloud/read-record.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Portrait } from '../../../widgets/portrait/portrait.ts';
import { Segments } from '../../../widgets/segments/segments.ts';

/** Who a coach is, and the ways to reach them. */
@Component({
  selector: 'club-coach-details',
  imports: [EmptyList, Icon, PageFooter, PageHeader, Portrait, Segments],
  templateUrl: './coach-details.html',
  styleUrl: './coach-details.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CoachDetails {
  /** Empty for somebody who doesn't coach any more. */
  readonly coachInformation = input<Partial<Listed<Coach>>>();

  private readonly mails = inject(CoachMails);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly telephone = inject(Telephone);

  protected readonly coach = computed(() => {
    const coach = this.coachInformation();
    return coach && { ...withPicture(coach), Age: ageText(coach.DOB) };
  });
  protected readonly name = computed(() => fullName(this.coach()));

  private readonly profile = computed(() => coachProfile(this.coach() ?? {}));
  protected readonly offered = computed(() => this.profile().filter(({ isOffered }) => isOffered));
  protected readonly chosen = signal<ProfilePart['name']>('experience');
  protected readonly part = computed(() =>
    this.profile().find(({ name }) => name === this.chosen())!,
  );

  protected callCoach(): void {
    this.telephone.call(
      text(this.coach()?.PhoneNumber),
      'Your device is not supporting to lunch call dialer.',
    );
  }

  protected notifyCoach(): void {
    void this.navigation.push('Notify', { coachInformation: this.coach() });
  }

  protected readonly mailCoach = oneAtATime(async () => {
    const mail = await this.overlays.during('Please wait', () => this.mails.begin(this.coach()!));
    if (mail) await this.navigation.push('Sendemail', { CoachDetails: mail });
  });
}
