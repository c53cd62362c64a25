/*
 * Withdraws a player by marking the copies of their entry as inactive, then emails a confirmation.
 * It works out which copies there are and hands them to the shared `Withdrawal` with the question
 * and a callback that saves. The email is sent only after the save has succeeded, and its failure
 * doesn't undo the withdrawal.
 */
import { inject, Injectable } from '@angular/core';
import { today } from '../../services/calendar/calendar-day.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { EmailService } from '../../services/web/email-service.ts';
import { type Person, type PersonKeys, personPath } from '../member/person-record.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { ClubCurrency } from '../parent-club/currency.ts';
import { type ParentClub, parentClubPath } from '../parent-club/parent-club.ts';
import { placeOwnerKeys } from '../place/place-copies.ts';
import { inactive, Withdrawal } from '../place/withdrawal.ts';
import { entryPaths } from './entry-record.ts';
import { groupsOf } from './players.ts';
import { withdrawalMail, type WithdrawnEntry } from './withdrawal-mail.ts';

/**
 * Withdraws players from tournaments. Both copies of the entry stay in the database, with their
 * payment.
 */
@Injectable()
export class TournamentWithdrawal {
  private readonly currency = inject(ClubCurrency).current;
  private readonly emails = inject(EmailService);
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly withdrawal = inject(Withdrawal);

  async withdraw(withdrawn: WithdrawnEntry, MemberKey: string): Promise<void> {
    const { tournament, entry } = withdrawn;
    const member = this.member.person();
    const player = member && placeOwnerKeys({ ...entry, MemberKey }, member);
    // A player can be in several groups, each with its own copy of the entry. If they are in none,
    // `groupsOf` gives the last group.
    const places = player
      ? groupsOf(tournament, MemberKey).map((group) => entryPaths(tournament.$key, group, player))
      : [];
    // There are no copies if nobody is signed in or the tournament has no groups. Then nothing is
    // asked or saved.
    const [copies] = places;
    if (!member || !copies) return;
    // The member's copy is taken once, from the first group, and the session's copy from each
    // group. Someone in two groups gets three paths.
    const paths = [copies.member, ...places.map(({ session }) => session)];
    await this.withdrawal.withdraw({
      title: 'Remove Tournament',
      question: 'Are you sure you want to withdraw from the tournament?',
      shown: entry,
      copies,
      saveWithdrawal: async () => {
        const merges = paths.map((path) => ({ path, fields: inactive }));
        const hasLeft = await this.writer.saveIfOnline(merges);
        // Not awaited, so a slow email doesn't delay the result. `confirm` catches its own
        // failures, which is why the promise can be dropped.
        if (hasLeft) void this.confirm(withdrawn, member);
        return hasLeft;
      },
      success: 'Withdrawn successfully',
      successTime: 2000,
    });
  }

  private async confirm(withdrawn: WithdrawnEntry, member: PersonKeys): Promise<void> {
    const { IsChild, ParentKey } = withdrawn.player;
    try {
      // A child's email goes to the parent, whose record is loaded first. If `ParentKey` is
      // missing or empty, the signed-in member counts as the parent. Other players get the email
      // themselves.
      const [parentClub, parent] = await Promise.all([
        this.firebase.getPropValue<ParentClub>(parentClubPath(member.parentClubKey)),
        IsChild === true
          ? this.firebase.getPropValue<Person>(personPath(member, ParentKey || member.memberKey))
          : withdrawn.player,
      ]);
      const mail = withdrawalMail(withdrawn, {
        recipient: parent,
        parentClub,
        currencySymbol: this.currency()?.CurrencySymbol ?? '',
        today: today(),
      });
      await this.emails.sendTournamentMessage(mail);
      this.overlays.toast('Mail sent successfully', { duration: 2000 });
    } catch (failure) {
      // The withdrawal is already saved at this point, so the failure is only logged and the
      // member just doesn't see the message about the mail.
      console.error("The email about a withdrawal wasn't sent", failure);
    }
  }
}
