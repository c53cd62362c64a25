import { type CalendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import type { Tournament } from './tournament-record.ts';

/** For tournaments without a capacity. */
const DEFAULT_CAPACITY = 24;

type Groups = Pick<Tournament, 'Group'>;

/** The keys of the players in all groups. Those who have withdrawn don't count. */
export function playersOf({ Group }: Groups): string[] {
  return Object.values(Group ?? {}).flatMap(activePlayers);
}

export function isFull(tournament: Groups & Pick<Tournament, 'Capacity'>): boolean {
  return playersOf(tournament).length >= (Number(tournament.Capacity) || DEFAULT_CAPACITY);
}

/**
 * The groups in which the person plays. If there are none, the last group, where new entries go.
 * Empty if the tournament has no groups.
 */
export function groupsOf({ Group = {} }: Groups, memberKey: string): string[] {
  const ownGroups = Object.keys(Group).filter((key) =>
    activePlayers(Group[key]!).includes(memberKey),
  );
  return ownGroups.length ? ownGroups : Object.keys(Group).slice(-1);
}

/** Whether the last day to enrol, or to withdraw, has passed. */
export function isPast(lastDay: string | undefined, today: CalendarDay): boolean {
  return daysBetween(lastDay ?? '', today) > 0;
}

/** Whether the last day to enrol has passed, or the tournament itself. */
export function isEnrolmentOver(
  { LastEnrolmentDate, EndDate }: Partial<Pick<Tournament, 'LastEnrolmentDate' | 'EndDate'>>,
  today: CalendarDay,
): boolean {
  return isPast(LastEnrolmentDate, today) || isPast(EndDate, today);
}

function activePlayers({ Member }: { readonly Member?: unknown }): string[] {
  const players = Object.entries(asRecords<{ IsActive?: boolean }>(Member));
  return players.filter(([, { IsActive }]) => IsActive === true).map(([key]) => key);
}
