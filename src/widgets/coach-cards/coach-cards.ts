/*
 * Lists the coaches of the signed-in member's club as cards and emits the one that is tapped. A
 * live read delivers the coaches, a computed signal filters them, and both the cards and the
 * status below them use the filtered rows. The status also gets the read itself, not just its
 * value.
 */
import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import type { Coach } from '../../club/coach/coach-record.ts';
import { Coaches } from '../../club/coach/coaches.ts';
import { fullName } from '../../club/member/full-name.ts';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { liveRead } from '../../services/cloud/live-read.ts';
import { asRecords, asText } from '../../services/cloud/parse-record.ts';
import { Avatar } from '../avatar/avatar.ts';
import { ListStatus } from '../list-status/list-status.ts';

/** The club's active coaches to choose from: `<club-coach-cards (chosen)="open($event)" />`. */
@Component({
  selector: 'club-coach-cards',
  imports: [Avatar, ListStatus],
  template: `
    <ul class="list">
      @for (coach of shown(); track coach.$key) {
        <li>
          <button type="button" class="card row" (click)="chosen.emit(coach)">
            <club-avatar [name]="fullName(coach)" [picture]="coach.ProfileImageUrl" />
            <span class="who">
              <b>{{ fullName(coach) }}</b>
              <span>{{ coach.Title }}</span>
              <span>{{ activitiesOf(coach) }}</span>
            </span>
          </button>
        </li>
      }
    </ul>
    <club-list-status [of]="coaches" [rows]="shown()" heading="No coaches yet" icon="people">
      The club's coaches will appear here.
    </club-list-status>
  `,
  styles: `
    :host {
      display: block;
    }

    .row {
      --portrait: 3.5rem;
    }

    span > span {
      display: block;
    }
  `,
})
export class CoachCards {
  /** Leaves out coaches without an email address. */
  readonly withEmail = input(false, { transform: booleanAttribute });
  readonly chosen = output<WithKey<Coach>>();

  private readonly team = inject(Coaches);
  /**
   * Reads the member once, when the component is created. A later change of member doesn't reach
   * this list.
   */
  private readonly member = inject(SignedInMember).person();

  /**
   * Without a member, the expression stops before it asks for a team.
   */
  protected readonly coaches = liveRead(
    () => this.member && this.team.team(this.member.parentClubKey),
  );
  /**
   * Before the coaches arrive the read has no value, so the list is empty. Without `withEmail`
   * every coach passes, and with it only those whose `EmailID` isn't empty.
   */
  protected readonly shown = computed(() =>
    (this.coaches() ?? []).filter(({ EmailID }) => EmailID || !this.withEmail()),
  );
  protected readonly fullName = fullName;

  /** "Tennis, Badminton" */
  protected activitiesOf({ Activity }: Coach): string {
    // Activities without a name are dropped before joining, so they leave no stray comma:
    // "Tennis", "" and "Badminton" give "Tennis, Badminton".
    return Object.values(asRecords<{ ActivityName?: string }>(Activity))
      .map(({ ActivityName }) => asText(ActivityName))
      .filter(Boolean)
      .join(', ');
  }
}
