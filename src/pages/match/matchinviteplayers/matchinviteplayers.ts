/*
 * Loads the members who can be invited, filters them by a search and sends the ticked ones as a
 * single request. The ticks are kept as keys in `chosen`, apart from the filtered rows, so a
 * search doesn't lose them. After a successful request the page closes and tells its opener to
 * refresh; after a failure it stays open with the ticks unchanged, so that the member can try
 * again.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { defer, tap } from 'rxjs';
import { fullName } from '../../../club/member/full-name.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ageByMonth } from '../../../services/calendar/calendar-day.ts';
import { withKeyToggled } from '../../../services/lists/with-key-toggled.ts';
import { CLOSE_OVERLAY } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { latestResponse } from '../../../services/web/latest-response.ts';
import type { InvitableMember, InvitedParticipant } from '../../../services/web/match-records.ts';
import { MatchService } from '../../../services/web/match-service.ts';
import { Field } from '../../../widgets/field/field.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { VirtualList, VirtualRows } from '../../../widgets/virtual-list/virtual-list.ts';

/** Lists the club's members. The host can invite several at once. */
@Component({
  selector: 'club-matchinviteplayers',
  imports: [Field, Icon, ListStatus, PageHeader, VirtualList, VirtualRows],
  templateUrl: './matchinviteplayers.html',
})
export class MatchinviteplayersPage {
  readonly selectedmatchId = input<string>();
  /** Everyone who has been invited, including those who declined. */
  readonly existed_members = input<readonly InvitedParticipant[]>([]);

  /** Null if a link has opened the page. */
  protected readonly closeOverlay = inject(CLOSE_OVERLAY, { optional: true });
  private readonly member = inject(SignedInMember).person();
  private readonly overlays = inject(Overlays);
  private readonly service = inject(MatchService);

  /**
   * Without a signed-in member there is no request. `defer` holds the call to the service back
   * until something subscribes. `tap` shows a message but doesn't handle the error, which still
   * travels on to `latestResponse`.
   */
  protected readonly members = latestResponse(() => {
    const { member } = this;
    return (
      member &&
      this.overlays
        .withLoaderWhileReading(
          'Fetching users...',
          defer(() => this.service.invitableMembers(member.parentClubKey)),
        )
        .pipe(tap({ error: () => this.showError('Users fetch failed') }))
    );
  });
  /**
   * An invitation without a user adds undefined to the set, which matches no member's key.
   */
  private readonly invited = computed(
    () => new Set(this.existed_members().map(({ User }) => User?.FirebaseKey)),
  );
  protected readonly searched = signal('');
  /**
   * The list is empty until the members have loaded. The first and last names are searched
   * separately, so "hart" finds Sam Hartley but "sam hart" doesn't. A missing name never matches,
   * and a search with nothing but spaces shows everyone.
   */
  protected readonly found = computed(() => {
    const [members, text] = [this.members() ?? [], this.searched().toLowerCase()];
    const hasText = ({ FirstName, LastName }: InvitableMember) =>
      [FirstName, LastName].some((name) => name?.toLowerCase().includes(text));
    return text.trim() ? members.filter(hasText) : members;
  });
  /** In the order in which they were ticked. */
  protected readonly chosen = signal<readonly string[]>([]);

  /**
   * A member without a usable date of birth gets "N.A" instead of an age, as in "Ada (N.A)".
   */
  protected label(member: InvitableMember): string {
    const age = ageByMonth(member.DOB ?? '');
    return `${fullName(member)} (${Number.isNaN(age) ? 'N.A' : age})`;
  }

  protected isInvited({ FirebaseKey }: InvitableMember): boolean {
    return this.invited().has(FirebaseKey);
  }

  /**
   * A second tap on the same member takes the key out again.
   */
  protected toggle({ FirebaseKey }: InvitableMember): void {
    this.chosen.update((keys) => withKeyToggled(keys, FirebaseKey));
  }

  /**
   * A tap is ignored while an earlier one is still being handled, so a double tap sends one
   * request. Without a match or a member nothing is sent.
   */
  protected readonly invite = oneAtATime(async () => {
    const [matchId, { member }] = [this.selectedmatchId(), this];
    if (!matchId || !member) return;
    try {
      await this.service.invitePlayers(member, matchId, this.chosen());
      this.overlays.toast('Player(s) invited successfully', { duration: 2500 });
      await this.close();
    } catch (failure) {
      // `chosen` isn't touched here, which keeps the ticks for another attempt.
      console.error("The players weren't invited", failure);
      this.showError('Player invite failed');
    }
  });

  /**
   * The result asks the opener to reload its invitations. Without an overlay to close, this does
   * nothing.
   */
  protected async close(): Promise<void> {
    await this.closeOverlay?.({ canRefreshData: true });
  }

  private showError(text: string): void {
    this.overlays.toast(text, { kind: 'error', duration: 2500 });
  }
}
