import { Component, computed, inject, untracked } from '@angular/core';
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

/** The schools where the club runs sessions, with the number of open sessions. */
@Component({
  selector: 'club-school',
  imports: [ListStatus, PageHeader, ShortcutBar],
  templateUrl: './school.html',
  styleUrl: './school.css',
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
        // The list can be empty for a moment while the club replaces it.
        .pipe(scan((shown, schools) => (schools.length ? schools : shown))),
  );
  private readonly sessions = liveRead(
    () => this.parentClubKey && this.club.sessions(this.parentClubKey),
  );
  private readonly open = computed(() => openSessions(this.sessions() ?? [], this.today()));
  protected readonly areSessionsLoaded = computed(() => this.sessions() !== undefined);
  /**
   * The order depends on the sessions, so the schools only show once these have loaded. Later
   * changes don't reorder the list, so that no row moves while the member taps on it.
   */
  private readonly ordered = computed(() => {
    if (!this.areSessionsLoaded() && this.sessions.state() === 'loading') return [];
    const open = this.areSessionsLoaded() ? untracked(this.open) : new Map();
    return sortedSchools(this.schools() ?? [], open);
  });

  protected readonly rows = derivedRead(
    () =>
      this.ordered().map((school) => ({ ...school, Sessions: this.open().get(school.$key) ?? [] })),
    () => combinedState(this.sessions, this.schools),
  );

  protected openSchool(school: OpenSchool): void {
    void this.navigation.pushOverTabs('SchoolsessionsPage', { SchoolDetails: school });
  }
}
