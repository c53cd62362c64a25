import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { defer, tap } from 'rxjs';
import { Overlays } from '../../services/overlays/overlays.ts';
import { lastKnown, latestResponse } from '../../services/web/latest-response.ts';
import type { InvitedParticipant, MatchRecord } from '../../services/web/match-records.ts';
import { MatchService } from '../../services/web/match-service.ts';
import { SignedInMember } from '../member/signed-in-member.ts';

/** The players who are invited to a match or have asked to join it. Each page provides its own. */
@Injectable()
export class MatchInvitations {
  private readonly member = inject(SignedInMember).person();
  private readonly overlays = inject(Overlays);
  private readonly service = inject(MatchService);
  /** The match whose invitations are read. A new object reads them again. */
  private readonly source = signal<{ readonly match?: MatchRecord }>({});

  readonly response = latestResponse(() => {
    const [{ match }, { member }] = [this.source(), this];
    return (
      match &&
      member &&
      defer(() => this.service.invitations(match.Id, member.parentClubKey)).pipe(
        tap({ error: () => this.showToast('Failed to fetch invited players list', 'error') }),
      )
    );
  });
  readonly all = computed(() => this.response() ?? []);
  /** Keeps the previous list while a new one loads. Undefined until the first has loaded. */
  readonly lastLoaded = lastKnown(this.response);
  /**
   * Whether the member has ever been in the list. After withdrawing, they can't ask to join again.
   */
  readonly hasMember = linkedSignal<readonly InvitedParticipant[], boolean>({
    source: this.all,
    computation: (invited, before) =>
      before?.value === true ||
      invited.some(
        ({ User }) => !!User?.FirebaseKey && User.FirebaseKey === this.member?.memberKey,
      ),
  });

  load(match: MatchRecord): void {
    this.source.set({ match });
  }

  reload(): void {
    this.source.update((source) => ({ ...source }));
  }

  async cancel({ User }: InvitedParticipant): Promise<void> {
    const { match } = this.source();
    if (!match || !User?.FirebaseKey) return;
    await this.showOutcome(this.service.cancelInvitation(match.Id, User.FirebaseKey), {
      done: 'Invite cancelled successfully',
      failed: 'Invite cancellation failed',
    });
  }

  async askToJoin(): Promise<void> {
    const [{ match }, { member }] = [this.source(), this];
    if (!match || !member) return;
    await this.overlays.withLoader('Please wait', () =>
      this.showOutcome(this.service.invitePlayers(member, match.Id, [member.memberKey]), {
        done: 'requested successfully',
        failed: 'join request failed',
      }),
    );
  }

  private async showOutcome(
    change: Promise<void>,
    { done, failed }: { readonly done: string; readonly failed: string },
  ): Promise<void> {
    try {
      await change;
      this.showToast(done, 'success');
      this.reload();
    } catch (failure) {
      console.error("The invitations weren't changed", failure);
      this.showToast(failed, 'error');
    }
  }

  private showToast(text: string, kind: 'success' | 'error'): void {
    this.overlays.toast(text, { kind, duration: 2500 });
  }
}
