import type { Session } from '../session-record.ts';

/** How many places a date still has. No value where the club sets no limit. */
export function placesLeft(
  session: Pick<Session, 'Member' | 'ApplyCapacityRestriction' | 'Capacity'>,
  dateKey: string,
): number | undefined {
  const { ApplyCapacityRestriction, Capacity, Member = {} } = session;
  if (ApplyCapacityRestriction !== true || Capacity === undefined) return undefined;
  const taken = Object.values(Member).filter(
    ({ IsActive, WeeklySession }) =>
      IsActive === true && WeeklySession?.[dateKey]?.IsActive === true,
  );
  return Number(Capacity) - taken.length;
}
