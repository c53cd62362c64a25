import { inject, Injectable } from '@angular/core';
import { today } from '../../services/calendar/calendar-day.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { EmailService } from '../../services/web/email-service.ts';
import type { TournamentMailRequest } from '../../services/web/mail-requests.ts';
import type { FamilyMember } from '../member/family.ts';
import { fullName } from '../member/full-name.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { EntryCheck } from './entry-check.ts';
import {
  entryMerges,
  entryToPayLater,
  entryToPayNow,
  type EntryToPay,
  feeFor,
} from './entry-record.ts';
import type { ListedTournament } from './tournaments.ts';

/** Enters family members in a tournament. */
@Injectable()
export class TournamentEnrolment {
  private readonly emails = inject(EmailService);
  private readonly entryCheck = inject(EntryCheck);
  private readonly member = inject(SignedInMember);
  private readonly navigation = inject(Navigation);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);

  /**
   * Returns a new entry for its payment, which saves it. Undefined if the player can't enter. The
   * member has then seen why.
   */
  async entryToPay(
    tournament: ListedTournament,
    player: FamilyMember,
  ): Promise<EntryToPay | undefined> {
    const entry = entryToPayNow(tournament, player, today());
    const canEnter = await this.overlays.withLoader('Please wait', () =>
      this.entryCheck.check(entry, player.key),
    );
    return canEnter && entry;
  }

  /**
   * For entries that are free or paid later. Returns to the start page afterwards. If the player
   * can't enter, the member has seen why and nothing has changed.
   */
  async enter(tournament: ListedTournament, player: FamilyMember): Promise<void> {
    const member = this.member.person();
    if (!member) return;
    const entry = entryToPayLater(tournament, player, today());
    const hasEntered = await this.overlays.withLoader('Please wait', async () => {
      const keys = await this.entryCheck.check(entry, player.key);
      return keys && this.writer.saveIfOnline(entryMerges(entry, keys));
    });
    if (!hasEntered) return;
    this.emails
      .sendTournamentMail(entryMail(tournament, player, member.email))
      .catch((failure: unknown) => console.error("The email about an entry wasn't sent", failure));
    this.overlays.toast('Enrolled successfully', { duration: 2500 });
    await this.navigation.reset();
  }
}

/**
 * The request for a confirmation, whose text the platform writes. If a child has no email address,
 * it goes to the parent.
 */
function entryMail(
  tournament: ListedTournament,
  { record }: FamilyMember,
  parentAddress: string,
): TournamentMailRequest {
  const { LocationKey = '', LocationName = '' } = tournament.Location;
  return {
    CUSTOMER_EMAIL: record.EmailID || parentAddress,
    CUSTOMER_NAME: fullName(record),
    ACTIVITY_NAME: tournament.TournamentName,
    ACTIVITY_ID: tournament.$key,
    CLUB_OR_PARENT_CLUB_ID: record.ParentClubKey ?? '',
    VENUE_ID: LocationKey,
    VENUE_NAME: LocationName,
    COURT_BOOKING_TEMPLATE_TYPE: '1',
    COURT_BOOKING_TEMPLATE_HEADER_NAME: '',
    TYPE_OF_ENTITY: 0,
    COURT_DETAILS_FROM_ClIENT_SIDE: [
      {
        BookingDate: tournament.StartDate,
        CourtName: LocationName,
        Time: tournament.StartTime ?? '',
        Duration: '1',
        Price: `${feeFor(tournament, record) ?? ''}`,
      },
    ],
  };
}
