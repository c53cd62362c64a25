import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { rangeText } from '../../services/texts/joined-texts.ts';
import type { Amount } from '../money/money.ts';

/**
 * A tournament of the parent club. Administrators edit the record, and the app adds the players.
 */
export interface Tournament {
  ParentClubKey: string;
  /** The key of the venue. */
  ClubKey: string;
  ClubName?: string;
  TournamentName: string;
  TournamentType?: string;
  ActivityKey: string;
  ActivityName?: string;
  ActivityCategoryKey?: string;
  StartDate: string;
  EndDate: string;
  StartTime?: string;
  EndTime?: string;
  /** The last days on which members can enrol and withdraw. */
  LastEnrolmentDate?: string;
  LastWithdrawalDate?: string;
  AgeGroup?: string;
  Grade?: string;
  MatchType?: string;
  /** If this is 0, the tournament is free for everyone. */
  FullAmountForMember?: Amount;
  FullAmountForNonMember?: Amount;
  PayLater?: boolean;
  Capacity?: number | string;
  PrimaryEmail?: string;
  PrimaryPhone?: string;
  UmpireKey?: string;
  UmpireName?: string;
  LocationName?: string;
  Location?: TournamentLocation;
  Group?: Record<string, TournamentGroup>;
  /** False once the club has cancelled the tournament. */
  IsActive?: boolean;
  /** The tournament is only listed if this is missing or 1. */
  TournmentStatus?: number | string;
}

export interface TournamentLocation {
  LocationKey?: string;
  LocationName?: string;
  City?: string;
  PostCode?: number | string;
  /** A web page that shows the location on a map. */
  Url?: string;
  MapLatitude?: number | string;
  MapLongitude?: number | string;
}

export interface TournamentGroup {
  GroupName?: string;
  /** By the player's key. */
  Member?: Record<string, { readonly IsActive?: boolean }>;
}

/** If `IsActive` is missing, the tournament isn't listed, but it isn't cancelled either. */
export function isCancelled({ IsActive }: Pick<Tournament, 'IsActive'>): boolean {
  return IsActive === false;
}

/** "09:00 -> 17:00" */
export function timesText({ StartTime, EndTime }: Tournament): string {
  return rangeText(StartTime, EndTime, ' -> ');
}

export function tournamentsPath(parentClubKey: string): string {
  return `Tournament/${parentClubKey}`;
}

/** Always has a location and groups, even if they are empty. */
export type ReadTournament<Stored extends Tournament = Tournament> = Stored &
  Required<Pick<Tournament, 'Location' | 'Group'>>;

export function readTournament<Stored extends Tournament>(
  tournament: Stored,
): ReadTournament<Stored> {
  const { Location, Group } = tournament;
  return {
    ...parseRecord<Tournament>(tournament, { PrimaryEmail: asText, PrimaryPhone: asText }),
    TournamentName: asText(tournament.TournamentName),
    Location: typeof Location === 'object' ? Location : {},
    Group: asRecords<TournamentGroup>(Group),
  } as ReadTournament<Stored>;
}
