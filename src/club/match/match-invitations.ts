import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { defer, firstValueFrom, Subject, take, tap } from 'rxjs';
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
  /** Emits each response. Undefined if the request failed. */
  private readonly responses = new Subject<readonly InvitedParticipant[] | undefined>();
  private readonly nextResponse = this.responses.pipe(take(1), takeUntilDestroyed());

  readonly response = latestResponse(() => {
    const [{ match }, { member }] = [this.source(), this];
    return (
      match &&
      member &&
      defer(() => this.service.invitations(match.Id, member.parentClubKey)).pipe(
        tap({
          next: (invited) => this.responses.next(invited),
          error: () => {
            this.showToast('Failed to fetch invited players list', 'error');
            this.responses.next(undefined);
          },
        }),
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

  /**
   * Waits for the list if it's still loading, and tries again if it has failed to load. Undefined if
   * it fails again.
   */
  async whenLoaded(): Promise<readonly InvitedParticipant[] | undefined> {
    const loaded = this.lastLoaded();
    if (loaded) return loaded;
    const response = firstValueFrom(this.nextResponse, { defaultValue: undefined });
    if (this.response.state() === 'failed') {
      this.overlays.hideErrors();
      this.reload();
    }
    return this.overlays.withLoaderIfSlow(response);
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
