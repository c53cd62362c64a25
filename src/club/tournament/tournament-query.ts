import { clubSettings } from 'club-settings';
import type { TournamentMessageRequest } from '../../services/web/mail-requests.ts';
import type { Person } from '../member/person-record.ts';
import type { ParentClub } from '../parent-club/parent-club.ts';
import { letterDay, tournamentMail } from './tournament-mail.ts';
import type { ListedTournament } from './tournaments.ts';

/** The first lines of a question about a tournament. Leaves out what the club hasn't entered. */
export function queryOpening(tournament: ListedTournament): string {
  const { ClubName, TournamentName, StartDate, Location } = tournament;
  const place = [Location.LocationName, Location.City].filter(Boolean).join(', ');
  const day = letterDay(StartDate);
  const about = `I would like to know more about ${TournamentName || 'the tournament'}`;
  const when = day && `, scheduled on ${day}`;
  return `Dear ${ClubName || 'organisers'}, \n\n${about}${when}${place && ` at ${place}`}`;
}

/** A question from the signed-in member to the organisers. */
export function queryMail(
  tournament: ListedTournament,
  member: Partial<Person>,
  parentClub: ParentClub | null,
  { Subject, Message }: Pick<TournamentMessageRequest, 'Subject' | 'Message'>,
): TournamentMessageRequest {
  const { PrimaryEmail, ClubName, StartDate, ActivityCategoryKey } = tournament;
  return tournamentMail(tournament, member, parentClub, {
    ToEmail: PrimaryEmail,
    ToName: ClubName,
    ToUserEmail: PrimaryEmail,
    ToUserName: ClubName,
    Subject,
    Message,
    Days: letterDay(StartDate),
    ActivityCategoryKey,
    Date: '',
    CCName: Subject,
    // The service expects two addresses. The second one isn't used.
    CCEmail: [clubSettings.senderAddress, ''],
  });
}
