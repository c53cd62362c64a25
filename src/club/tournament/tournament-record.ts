import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import type { Amount } from '../money/money.ts';

/** A tournament of the parent club. Its administration writes it, but for who takes part. */
export interface Tournament {
  ParentClubKey: string;
  /** The venue's. */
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
  /** On these days members can still enrol, and withdraw. */
  LastEnrolmentDate?: string;
  LastWithdrawalDate?: string;
  AgeGroup?: string;
  Grade?: string;
  MatchType?: string;
  /** Where members pay nothing, nobody does. */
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
  IsActive?: boolean;
  /** Missing or 1: members see it in the list. */
  TournmentStatus?: number | string;
}

export interface TournamentLocation {
  LocationKey?: string;
  LocationName?: string;
  City?: string;
  PostCode?: number | string;
  /** Shows the place on a map. */
  Url?: string;
  MapLatitude?: number | string;
  MapLongitude?: number | string;
}

interface TournamentGroup {
  GroupName?: string;
  /** By the player's key. */
  Member?: Record<string, { readonly IsActive?: boolean }>;
}

export function tournamentsPath(parentClubKey: string): string {
  return `Tournament/${parentClubKey}`;
}

/** With a place and groups, if need be empty ones. */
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
