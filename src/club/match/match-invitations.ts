import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { defer, tap } from 'rxjs';
import { Overlays } from '../../services/overlays/overlays.ts';
import { lastKnown, latestAnswer } from '../../services/web/latest-answer.ts';
import type { InvitedParticipant, MatchRecord } from '../../services/web/match-records.ts';
import { MatchService } from '../../services/web/match-service.ts';
import { SignedInMember } from '../member/signed-in-member.ts';

/** Who is invited to one match or has asked to join it, for the page that shows it and provides this. */
@Injectable()
export class MatchInvitations {
  private readonly member = inject(SignedInMember).person();
  private readonly overlays = inject(Overlays);
  private readonly service = inject(MatchService);
  /** A new one for each reading. */
  private readonly asked = signal<{ readonly match?: MatchRecord }>({});

  readonly answer = latestAnswer(() => {
    const [{ match }, { member }] = [this.asked(), this];
    return (
      match &&
      member &&
      defer(() => this.service.invitations(match.Id, member.parentClubKey)).pipe(
        tap({ error: () => this.tell('Failed to fetch invited players list', 'error') }),
      )
    );
  });
  readonly all = computed(() => this.answer() ?? []);
  /** The list before, while a new one is on its way; none before the first. */
  readonly known = lastKnown(this.answer);
  /** Whether the member was ever in the list. Who has withdrawn doesn't ask to join again. */
  readonly hasMember = linkedSignal<readonly InvitedParticipant[], boolean>({
    source: this.all,
    computation: (invited, before) =>
      before?.value === true ||
      invited.some(
        ({ User }) => !!User?.FirebaseKey && User.FirebaseKey === this.member?.memberKey,
      ),
  });

  load(match: MatchRecord): void {
    this.asked.set({ match });
  }

  /** As for the match that was loaded last. */
  reload(): void {
    this.asked.update((asked) => ({ ...asked }));
  }

  async cancel({ User }: InvitedParticipant): Promise<void> {
    const { match } = this.asked();
    if (!match || !User?.FirebaseKey) return;
    await this.tellOutcome(this.service.cancelInvitation(match.Id, User.FirebaseKey), {
      done: 'Invite cancelled successfully',
      failed: 'Invite cancellation failed',
    });
  }

  async askToJoin(): Promise<void> {
    const [{ match }, { member }] = [this.asked(), this];
    if (!match || !member) return;
    await this.overlays.withLoader('Please wait', () =>
      this.tellOutcome(this.service.invitePlayers(member, match.Id, [member.memberKey]), {
        done: 'requested successfully',
        failed: 'join request failed',
      }),
    );
  }

  private async tellOutcome(
    deed: Promise<void>,
    { done, failed }: { readonly done: string; readonly failed: string },
  ): Promise<void> {
    try {
      await deed;
      this.tell(done, 'success');
      this.reload();
    } catch (failure) {
      console.error('The invitations did not change', failure);
      this.tell(failed, 'error');
    }
  }

  private tell(text: string, kind: 'success' | 'error'): void {
    this.overlays.toast(text, { kind, duration: 2500 });
  }
}
