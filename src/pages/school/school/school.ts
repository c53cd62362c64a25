import { ChangeDetectionStrategy, Component, computed, inject, untracked } from '@angular/core';
import { scan } from 'rxjs';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { type OpenSchool, openSessions, sortedSchools } from '../../../club/school/open-schools.ts';
import { Schools } from '../../../club/school/school.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import { combinedState, derivedRead, liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** The schools in which the club coaches, with how much members can join there. */
@Component({
  selector: 'club-school',
  imports: [ListStatus, PageHeader, ShortcutBar],
  templateUrl: './school.html',
  styleUrl: './school.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class School {
  private readonly navigation = inject(Navigation);
  private readonly club = inject(Schools);
  private readonly today = injectToday();
  private readonly parentClubKey = inject(SignedInMember).person()?.parentClubKey;

  private readonly schools = liveRead(
    () =>
      this.parentClubKey &&
      this.club
        .live(this.parentClubKey)
        // A list that is being written anew may be empty for a moment.
        .pipe(scan((shown, schools) => (schools.length ? schools : shown))),
  );
  private readonly sessions = liveRead(
    () => this.parentClubKey && this.club.sessions(this.parentClubKey),
  );
  private readonly open = computed(() => openSessions(this.sessions() ?? [], this.today()));
  protected readonly isCounted = computed(() => this.sessions() !== undefined);
  /**
   * They come with their sessions, which put them in order. A count that changes later moves no row
   * away from the member's thumb.
   */
  private readonly ordered = computed(() => {
    if (!this.isCounted() && this.sessions.state() === 'waiting') return [];
    const open = this.isCounted() ? untracked(this.open) : new Map();
    return sortedSchools(this.schools() ?? [], open);
  });

  protected readonly rows = derivedRead(
    () =>
      this.ordered().map((school) => ({ ...school, Sessions: this.open().get(school.$key) ?? [] })),
    () => combinedState(this.sessions, this.schools),
  );

  protected openSchool(school: OpenSchool): void {
    void this.navigation.main.push('SchoolsessionsPage', { SchoolDetails: school });
  }
}
