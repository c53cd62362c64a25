/*
 * Builds the request for the mail that confirms a withdrawal. `withdrawalMail` takes the entry as
 * it was before the player left, together with what the caller has already looked up, and hands
 * the addresses, subject and text to `tournamentMail`. The text comes from `withdrawalText`, which
 * words it by the entry's payment status.
 */
import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import type { TournamentMessageRequest } from '../../services/web/mail-requests.ts';
import { fullName } from '../member/full-name.ts';
import type { Person } from '../member/person-record.ts';
import type { ParentClub } from '../parent-club/parent-club.ts';
import { feeFor } from './entry-record.ts';
import type { MemberTournament } from './tournament-entries.ts';
import { letterDay, tournamentMail } from './tournament-mail.ts';
import type { ListedTournament } from './tournaments.ts';

/** A player who has left a tournament, with their entry before that. */
export interface WithdrawnEntry {
  readonly tournament: ListedTournament;
  readonly entry: MemberTournament;
  readonly player: Person;
}

/** The confirmation of a withdrawal. For a child, it goes to the parent. */
export function withdrawalMail(
  withdrawn: WithdrawnEntry,
  {
    recipient,
    parentClub,
    currencySymbol,
    today,
  }: {
    readonly recipient: Pick<Person, 'EmailID'> | null;
    readonly parentClub: ParentClub | null;
    readonly currencySymbol: string;
    readonly today: CalendarDay;
  },
): TournamentMessageRequest {
  const { tournament, player } = withdrawn;
  // `ToEmail` follows the recipient that the caller chose and is undefined without one, while
  // `ToUserEmail` and `ToUserName` come from the player's own record.
  return tournamentMail(tournament, player, parentClub, {
    ToEmail: recipient?.EmailID,
    ToUserEmail: player.EmailID,
    ToUserName: fullName(player),
    Subject: 'Withdrawal Confirmation',
    Message: withdrawalText(withdrawn, currencySymbol),
    Days: '',
    ActivityCategoryKey: tournament.ActivityKey,
    Date: letterDay(today),
    CCName: 'Tournament Withdrawal',
    CCEmail: tournament.PrimaryEmail,
  });
}

/** Leaves out the refund and the payment mode if the entry is still unpaid. */
function withdrawalText(
  { tournament, entry, player }: WithdrawnEntry,
  currencySymbol: string,
): string {
  const { AmountPayStatus: status = '', PaymentGatewayInfo } = entry;
  // Only the exact text 'Due' counts as unpaid. With a missing status, the mail has the sentence
  // about the refund and an empty status.
  const isDue = status === 'Due';
  const day = dateText(tournament.StartDate, 'Do MMM') ?? '';
  // A false or empty mode drops the whole line from the text, so an entry with no recorded mode
  // gets no bare label.
  const mode = !isDue && PaymentGatewayInfo?.PaymentMode;
  return [
    `Dear ${fullName(player)}\n\n\n`,
    `Your withdrawal from ${tournament.TournamentName} to be held on  ${day} has been confirmed`,
    isDue ? '.' : '. Please contact the Club for any refund',
    `\n\n\n Payment Status : ${status} \n `,
    `Total Amount :${currencySymbol}${feeFor(tournament, player) ?? ''}\n`,
    mode ? ` Payment Mode : ${mode}\n` : '',
  ].join('');
}
