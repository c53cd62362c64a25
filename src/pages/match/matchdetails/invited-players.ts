/*
 * Lists the invitations held by the injected MatchInvitations and lets the member cancel those
 * that the permissions allow. A tap on a row stores its invitation and opens the action sheet; the
 * answer from the sheet then decides whether the stored invitation is passed on to be cancelled.
 */
import { Component, inject, input, signal, viewChild } from '@angular/core';
import { invitationStatus, type InvitationStatus } from '../../../club/match/match-codes.ts';
import { MatchInvitations } from '../../../club/match/match-invitations.ts';
import { type MatchRole, mayCancel } from '../../../club/match/match-permissions.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import type { InvitedParticipant, MatchRecord } from '../../../services/web/match-records.ts';
import { ActionSheet, type SheetAction } from '../../../widgets/action-sheet/action-sheet.ts';
import { Avatar } from '../../../widgets/avatar/avatar.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';

/**
 * The CSS class for each status. The record type demands an entry for each one, so a new status
 * doesn't compile without a class. Of the three, waiting is styled in this component.
 */
const colours: Readonly<Record<InvitationStatus, string>> = {
  Pending: 'waiting',
  Accepted: 'paid',
  Rejected: 'due',
};

/** Everyone who has been invited or has asked to join, with their status. */
@Component({
  selector: 'club-invited-players',
  imports: [ActionSheet, Avatar, ListStatus],
  template: `
    <ul class="list history">
      @for (invitation of invitations.all(); track invitation.Id) {
        @let name = fullName(invitation.User ?? {});
        @let status = statusOf(invitation);
        <li>
          <button
            type="button"
            class="card row"
            [disabled]="!mayCancel(invitation)"
            (click)="showActions(invitation)"
          >
            <club-avatar [name]="name" />
            <b class="who">{{ name }}</b>
            <span [class]="colours[status]">{{ status }}</span>
          </button>
        </li>
      }
    </ul>
    <club-list-status [of]="invitations.response" heading="Nobody invited yet" icon="people" />
    <club-action-sheet
      heading="Do you want to cancel the invite?"
      [actions]="answers"
      (chosen)="cancel($event)"
    />
  `,
  styles: `
    .waiting {
      color: var(--action);
    }
  `,
})
export class InvitedPlayers {
  readonly match = input.required<MatchRecord>();
  /** The member's roles in the match. */
  readonly roles = input.required<readonly MatchRole[]>();

  private readonly member = inject(SignedInMember).person();
  /**
   * Available once the view exists. It's read in the click handler, which can't run earlier.
   */
  private readonly sheet = viewChild.required<ActionSheet<'yes' | 'no'>>(ActionSheet);
  protected readonly invitations = inject(MatchInvitations);

  /**
   * The sheet reports just "yes" or "no", so the invitation it's about is remembered here.
   */
  protected readonly tapped = signal<InvitedParticipant | undefined>(undefined);
  protected readonly answers: readonly SheetAction<'yes' | 'no'>[] = [
    { name: 'yes', text: 'Yes', icon: 'check' },
    { name: 'no', text: 'No', icon: 'close' },
  ];
  protected readonly colours = colours;
  protected readonly fullName = fullName;
  protected readonly statusOf = invitationStatus;

  protected mayCancel(invitation: InvitedParticipant): boolean {
    // This calls the imported function, not the method of the same name. The key is undefined if
    // nobody is signed in. The template disables the row when the result is false.
    return mayCancel(invitation, this.match(), this.member?.memberKey, this.roles());
  }

  protected showActions(invitation: InvitedParticipant): void {
    // Set before the sheet opens, so that an answer finds the invitation that was tapped.
    this.tapped.set(invitation);
    this.sheet().open();
  }

  protected cancel(answer: 'yes' | 'no'): void {
    const invitation = this.tapped();
    // With "no" nothing happens. The promise isn't awaited, so the outcome has to be reported
    // elsewhere. The tapped invitation stays stored until the next tap replaces it.
    if (answer === 'yes' && invitation) void this.invitations.cancel(invitation);
  }
}
