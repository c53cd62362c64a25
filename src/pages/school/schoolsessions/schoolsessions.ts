/*
 * Turns the sessions handed over with the chosen school into rows, and keeps their free places up
 * to date. The input decides which sessions are asked for, `withPlaces` reads them live, and the
 * rows are built again after each change. A tap passes on the session its row was built from, so
 * the next page starts with the same number of places.
 */
import { Component, computed, inject, input } from '@angular/core';
import { offeredSchoolSession, placesText } from '../../../club/school/offered-sessions.ts';
import type { OpenSchool } from '../../../club/school/open-schools.ts';
import type { OfferedSchoolSession } from '../../../club/school/school-session-record.ts';
import { Schools } from '../../../club/school/school.ts';
import { categoryText, durationText } from '../../../club/session/session-texts.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { asRecords, asText } from '../../../services/cloud/parse-record.ts';
import { safeFlatMap } from '../../../services/lists/safe-flat-map.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** The sessions that were open when the member chose the school, with the places left. */
@Component({
  selector: 'club-schoolsessions',
  imports: [ListStatus, PageHeader, ShortcutBar],
  templateUrl: './schoolsessions.html',
  styleUrl: './schoolsessions.css',
})
export class SchoolsessionsPage {
  readonly SchoolDetails = input<OpenSchool>();

  private readonly navigation = inject(Navigation);
  private readonly schools = inject(Schools);

  protected readonly sessions = liveRead(() =>
    this.schools.withPlaces(this.SchoolDetails()?.Sessions ?? []),
  );
  protected readonly rows = computed(() =>
    safeFlatMap(this.sessions() ?? [], (record) => {
      const session = offeredSchoolSession(record);
      // `Term` holds its terms by key, as in `{ spring: { TermName: 'Spring' } }`. Only the first
      // one is shown. Without any, `term` is undefined, and the filter below drops its line.
      const [term] = Object.values(asRecords<{ TermName?: string }>(session.Term));
      // Stored days such as `Tue,Thu` are shown as `Tue Thu`.
      return {
        session,
        days: asText(session.Days).replaceAll(',', ' '),
        lines: [
          durationText(session),
          categoryText(session),
          session.CoachName,
          term?.TermName,
        ].filter(Boolean),
        placesLeft: placesText(session),
      };
    }),
  );

  protected openSession(session: OfferedSchoolSession): void {
    // The parameter is called `SchoolDetails`, as on this page, but here it carries a session and
    // not a school.
    void this.navigation.push('SchoolSessionList', { SchoolDetails: session });
  }
}
