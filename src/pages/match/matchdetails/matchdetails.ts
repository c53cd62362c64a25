/*
 * Shows one match in two parts, the teams and the invited players, and runs the actions on it:
 * invite, publish and delete. The page provides its own `MatchTeams` and `MatchInvitations`, so a
 * child such as `TeamLineups` that injects them works on the same data as the page. Both start
 * loading when the page starts, and the member's roles are derived again whenever the match or
 * either of them changes. Inviting waits for the list of invitations and may reload it afterwards,
 * while publishing hands the current teams to another page.
 */
import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { areComplete, teamWithPlayers } from '../../../club/match/lineups.ts';
import { MatchInvitations } from '../../../club/match/match-invitations.ts';
import { isAllowed, type MatchAction, rolesIn } from '../../../club/match/match-permissions.ts';
import { isPublished } from '../../../club/match/match-result.ts';
import { hasBegun } from '../../../club/match/match-start.ts';
import { MatchTeams } from '../../../club/match/match-teams.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { injectGoBack, Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { MatchRecord } from '../../../services/web/match-records.ts';
import { MatchService } from '../../../services/web/match-service.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Segments } from '../../../widgets/segments/segments.ts';
import { InvitedPlayers } from './invited-players.ts';
import { MatchFacts } from './match-facts.ts';
import { MatchOutcome } from './match-outcome.ts';
import { TeamLineups } from './team-lineups.ts';

type Part = 'teams' | 'invited';

/** One match: its teams or its result, and who is invited. */
@Component({
  selector: 'club-matchdetails',
  imports: [
    Icon,
    InvitedPlayers,
    ListStatus,
    MatchFacts,
    MatchOutcome,
    PageHeader,
    Segments,
    TeamLineups,
  ],
  providers: [MatchTeams, MatchInvitations],
  templateUrl: './matchdetails.html',
})
export class MatchdetailsPage implements OnInit {
  readonly match = input<MatchRecord>();

  private readonly goBack = injectGoBack();
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly service = inject(MatchService);
  protected readonly invitations = inject(MatchInvitations);
  protected readonly teams = inject(MatchTeams);

  protected readonly part = signal<Part>('teams');
  /**
   * The bare name in the arrow function is the imported function, not this field, so the signal
   * doesn't call itself.
   */
  protected readonly isPublished = computed(() => isPublished(this.match()?.Result));
  /**
   * The count appears once a list has loaded. An empty list is still a list, so it gives "Invited
   * (0)", while a list that hasn't loaded gives plain "Invited".
   */
  protected readonly parts = computed(() => {
    const invited = this.invitations.lastLoaded();
    return [
      { name: 'teams' as const, label: this.isPublished() ? 'Published' : 'Active' },
      { name: 'invited' as const, label: invited ? `Invited (${invited.length})` : 'Invited' },
    ];
  });

  protected readonly roles = computed(() => {
    // All three signals are read before the check for a match, so the roles depend on each of them
    // whichever branch is taken.
    const [match, teams, isInvited] = [
      this.match(),
      this.teams.all(),
      this.invitations.hasMember(),
    ];
    return match ? rolesIn(match, this.member?.memberKey, teams, isInvited) : [];
  });
  protected readonly hasFullTeams = computed(() => areComplete(this.teams.all()));

  /**
   * The inputs have their values here, which they don't yet have in the constructor. Both loads
   * are needed even though the page opens on the teams, because the roles also depend on the
   * invitations. Without a match nothing loads.
   */
  ngOnInit(): void {
    const match = this.match();
    if (!match) return;
    this.teams.load(match);
    this.invitations.load(match);
  }

  protected may(action: MatchAction, match: MatchRecord): boolean {
    return isAllowed(action, match, this.roles());
  }

  /** Reloads the part, even if it already shows. */
  protected show(part: Part, match: MatchRecord): void {
    // The part switches first and nothing waits for the load, so the tap takes effect at once.
    this.part.set(part);
    (part === 'teams' ? this.teams : this.invitations).load(match);
  }

  protected async invite(match: MatchRecord): Promise<void> {
    // The modal needs to know who has already been invited, so it doesn't open without a loaded
    // list.
    const invited = await this.invitations.whenLoaded();
    if (!invited) return;
    const closed = await this.navigation.openModal<{ readonly canRefreshData?: boolean }>(
      'MatchinviteplayersPage',
      {
        selectedmatchId: match.Id,
        selectedmemberkey: this.member?.parentClubKey,
        existed_members: invited,
      },
    );
    // A modal that closes without a result leaves the list as it is.
    if (closed?.canRefreshData) this.invitations.load(match);
  }

  /**
   * The start date decides: before the match has begun, the member gets an error and the next page
   * doesn't open.
   */
  protected publish({ Id, MatchStartDate }: MatchRecord): void {
    if (!hasBegun(MatchStartDate)) return this.showError('cannot publish future match');
    const teams = this.teams.all().map(teamWithPlayers);
    void this.navigation.push('PublishresultPage', { matchId: Id, teams });
  }

  protected async delete({ Id }: MatchRecord): Promise<void> {
    const title = 'Do you want to delete the match?';
    const answers = [
      { text: 'No', choice: false },
      { text: 'Delete', choice: true },
    ];
    // Any falsy answer counts as a refusal, not just "No", so nothing is deleted without an
    // explicit "Delete".
    if (!(await this.overlays.choose({ title, answers, removes: true }))) return;
    try {
      await this.overlays.withLoader('Please wait', () =>
        this.service.deleteMatch(this.member?.parentClubKey ?? '', Id),
      );
      // This point is reached once the deletion has succeeded. If it fails, the page stays open
      // and shows the error instead.
      this.overlays.toast('match deleted successfully', { duration: 2500 });
      await this.goBack();
    } catch (failure) {
      console.error("The match wasn't deleted", failure);
      this.showError('match deletion failed');
    }
  }

  private showError(text: string): void {
    this.overlays.toast(text, { kind: 'error', duration: 2500 });
  }
}
