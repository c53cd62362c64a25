/*
 * Lists the active people of the session it's given. The inputs become a database path, the path
 * becomes a live read, and the read is filtered for the template. If no path can be built, nothing
 * is read.
 */
import { Component, computed, inject, input } from '@angular/core';
import { map } from 'rxjs';
import { fullName } from '../../../club/member/full-name.ts';
import { PlaceReads } from '../../../club/place/place-reads.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { asList } from '../../../services/cloud/parse-record.ts';
import { Avatar } from '../../../widgets/avatar/avatar.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';
import { teamPath, type TeamSession } from './team-path.ts';

/** The fields of a member's place that the page shows. */
interface TeamPlace {
  readonly FirstName?: string;
  readonly LastName?: string;
  readonly IsActive?: boolean;
}

/** The people who take part in a session. */
@Component({
  selector: 'club-team-member',
  imports: [Avatar, ListStatus, PageHeader, ShortcutBar],
  templateUrl: './team-member.html',
  styles: `
    /* Members can type their names without capitals. */
    .row {
      text-transform: capitalize;
    }
  `,
})
export class TeamMember {
  readonly Session = input<TeamSession>();
  /** "Session" or "SchoolSession". If it's missing, "Session" is used. */
  readonly TeamMemberType = input<string>();

  private readonly places = inject(PlaceReads);
  /**
   * Without a session, the empty object leads to an undefined path. A new session object with the
   * same keys gives an equal path, so what depends on it isn't run again.
   */
  private readonly path = computed(() => teamPath(this.Session() ?? {}, this.TeamMemberType()));

  protected readonly team = liveRead(() => {
    const path = this.path();
    // An undefined path is passed on as the result, so no read starts. Only an IsActive of exactly
    // true counts, which leaves out places without the field.
    return (
      path &&
      this.places
        .everyone<TeamPlace>(path, ['FirstName', 'LastName', 'IsActive'])
        .pipe(
          map((places) => asList<TeamPlace>(places).filter(({ IsActive }) => IsActive === true)),
        )
    );
  });
  /**
   * The template can only reach members of the class, so the imported function is offered as one.
   */
  protected readonly fullName = fullName;
}
