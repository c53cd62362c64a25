import { asRecords } from '../../services/cloud/parse-record.ts';
import type { FamilyMember } from '../member/family.ts';
import { playersOf } from './players.ts';
import type { ListedTournament } from './tournaments.ts';

interface Entrant extends FamilyMember {
  /** Whether the person already takes part. */
  readonly hasEntered: boolean;
}

/**
 * Family members who can enter a tournament or already have: the signed-in member, and children who
 * belong to the club. The member's own record lists their entries. For children, the tournament
 * does.
 */
export function entrants(
  tournament: ListedTournament,
  [member, ...children]: readonly FamilyMember[],
): Entrant[] {
  if (!member) return [];
  const players = playersOf(tournament);
  return [
    { ...member, hasEntered: hasEntry(member, tournament.$key) },
    ...children
      .filter(({ record }) => record.IsActive === true)
      .map((child) => ({ ...child, hasEntered: players.includes(child.key) })),
  ];
}

function hasEntry({ record }: FamilyMember, tournamentKey: string): boolean {
  const { Tournament } = record as { readonly Tournament?: unknown };
  return Object.values(asRecords<{ TournamentKey?: string; IsActive?: boolean }>(Tournament)).some(
    (entry) => entry.TournamentKey === tournamentKey && entry.IsActive === true,
  );
}
