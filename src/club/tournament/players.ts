import { type CalendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import type { Tournament } from './tournament-record.ts';

/** For a club that hasn't named a number. */
const USUAL_CAPACITY = 24;

type Groups = Pick<Tournament, 'Group'>;

/** The keys of those who take part, in all groups together. */
export function playersOf({ Group }: Groups): string[] {
  return Object.values(Group ?? {}).flatMap(activePlayers);
}

export function isFull(tournament: Groups & Pick<Tournament, 'Capacity'>): boolean {
  return playersOf(tournament).length >= (Number(tournament.Capacity) || USUAL_CAPACITY);
}

/**
 * The groups in which somebody takes part. Whoever is in none belongs to the last one, where new
 * entries go; the club may add groups at any time. Nothing for a tournament without groups.
 */
export function groupsOf({ Group = {} }: Groups, memberKey: string): string[] {
  const holding = Object.keys(Group).filter((key) =>
    activePlayers(Group[key]!).includes(memberKey),
  );
  return holding.length ? holding : Object.keys(Group).slice(-1);
}

/** Whether the last day on which members can enrol, or withdraw, is over. */
export function isPast(lastDay: string | undefined, today: CalendarDay): boolean {
  return daysBetween(lastDay ?? '', today) > 0;
}

function activePlayers({ Member }: { readonly Member?: unknown }): string[] {
  const players = Object.entries(asRecords<{ IsActive?: boolean }>(Member));
  return players.filter(([, { IsActive }]) => IsActive === true).map(([key]) => key);
}
