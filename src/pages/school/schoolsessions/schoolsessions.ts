import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { offeredSchoolSession, placesText } from '../../../club/school/offered-sessions.ts';
import type { OpenSchool } from '../../../club/school/open-schools.ts';
import type { OfferedSchoolSession } from '../../../club/school/school-session-record.ts';
import { groupText } from '../../../club/session/session-texts.ts';
import { records, text } from '../../../services/cloud/read-record.ts';
import { rowsOf } from '../../../services/lists/rows-of.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** What members can join in one school, as it was when they opened it. */
@Component({
  selector: 'club-schoolsessions',
  imports: [EmptyList, PageFooter, PageHeader],
  templateUrl: './schoolsessions.html',
  styleUrl: './schoolsessions.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SchoolsessionsPage {
  readonly SchoolDetails = input<OpenSchool>();

  private readonly navigation = inject(Navigation);

  protected readonly rows = computed(() =>
    rowsOf(this.SchoolDetails()?.Sessions ?? [], (record) => {
      const session = offeredSchoolSession(record);
      const [term] = Object.values(records<{ TermName?: string }>(session.Term));
      return {
        session,
        days: text(session.Days).replaceAll(',', ' '),
        lines: [
          `${text(session.Duration)}min`,
          groupText(session),
          session.CoachName,
          term?.TermName,
        ],
        placesLeft: placesText(session),
      };
    }),
  );

  protected openSession(session: OfferedSchoolSession): void {
    void this.navigation.push('SchoolSessionList', { SchoolDetails: session });
  }
}
