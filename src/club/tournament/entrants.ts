import { asRecords } from '../../services/cloud/parse-record.ts';
import type { FamilyMember } from '../member/family.ts';
import { playersOf } from './players.ts';
import type { ListedTournament } from './tournaments.ts';

interface Entrant extends FamilyMember {
  /** Whether the person takes part already. */
  readonly plays: boolean;
}

/**
 * Who of the family can enter a tournament or has done so: the signed-in member, whose own record
 * tells that, and the children who belong to the club.
 */
export function entrants(
  tournament: ListedTournament,
  [member, ...children]: readonly FamilyMember[],
): Entrant[] {
  if (!member) return [];
  const players = playersOf(tournament);
  return [
    { ...member, plays: hasEntry(member, tournament.$key) },
    ...children
      .filter(({ record }) => record.IsActive === true)
      .map((child) => ({ ...child, plays: players.includes(child.key) })),
  ];
}

function hasEntry({ record }: FamilyMember, tournamentKey: string): boolean {
  const { Tournament } = record as { readonly Tournament?: unknown };
  return Object.values(asRecords<{ TournamentKey?: string; IsActive?: boolean }>(Tournament)).some(
    (entry) => entry.TournamentKey === tournamentKey && entry.IsActive === true,
  );
}
