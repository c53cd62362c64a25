/*
 * Builds the request for an email about a tournament from the tournament, the member, the parent
 * club and the fields that the caller chooses. Callers supply the recipient, the texts and the
 * day, and the rest is filled in here, so that questions and withdrawals send the same set of
 * fields. `letterDay` writes the dates for these emails.
 */
import { clubSettings } from 'club-settings';
import { dateText } from '../../services/calendar/date-text.ts';
import type { TournamentMessageRequest } from '../../services/web/mail-requests.ts';
import { fullName } from '../member/full-name.ts';
import type { Person } from '../member/person-record.ts';
import type { ParentClub } from '../parent-club/parent-club.ts';
import type { ListedTournament } from './tournaments.ts';

/** The fields that differ between emails about tournaments. */
export type TournamentMailFields = Pick<
  TournamentMessageRequest,
  | 'ToEmail'
  | 'ToName'
  | 'ToUserEmail'
  | 'ToUserName'
  | 'Subject'
  | 'Message'
  | 'Days'
  | 'ActivityCategoryKey'
  | 'Date'
  | 'CCName'
  | 'CCEmail'
>;

/** An email about a tournament. `member` asks a question or has withdrawn. */
export function tournamentMail(
  tournament: ListedTournament,
  member: Partial<Person>,
  parentClub: ParentClub | null | undefined,
  {
    ToEmail,
    ToName,
    ToUserEmail,
    ToUserName,
    Subject,
    Message,
    ...otherFields
  }: TournamentMailFields,
): TournamentMessageRequest {
  // `ToName` is left out altogether if it is undefined, since spreading `false` adds nothing.
  // Without a parent club, `FromName` and `ImagePath` are undefined. `otherFields` holds what the
  // caller gave beyond the named fields, such as `Days` and `CCEmail`.
  return {
    ToEmail,
    ...(ToName !== undefined && ({ ToName } satisfies Partial<TournamentMessageRequest>)),
    ToUserEmail,
    ToUserName,
    ParentClubKey: tournament.ParentClubKey,
    FromName: parentClub?.ParentClubName,
    ImagePath: parentClub?.ParentClubAppIconURL,
    FromEmail: clubSettings.senderAddress,
    Subject,
    Message,
    IsSendCopyToMember: false,
    CoachName: '',
    CoachKey: '',
    ClubShortCode: '',
    ActivitySubCategoryKey: '',
    SchoolName: '',
    SchoolKey: '',
    ClubName: tournament.ClubName,
    ClubKey: tournament.ClubKey,
    SessionName: tournament.TournamentName,
    SessionFee: tournament.FullAmountForMember,
    SessionKey: tournament.$key,
    Time: tournament.StartTime,
    PhoneNo: member.PhoneNumber,
    MemberEmailId: member.EmailID,
    MemberName: fullName(member),
    ActivityKey: tournament.ActivityKey,
    IsSessionQuery: true,
    Type: Subject,
    ...otherFields,
  };
}

/** "Sat, 5th Oct" */
export function letterDay(day: string): string {
  // '2027-03-05' gives "Fri, 5th Mar". The empty text as a fallback lets `queryOpening` drop the
  // whole phrase about the date.
  return dateText(day, 'ddd, Do MMM') ?? '';
}
