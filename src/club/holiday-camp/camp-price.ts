import { type Amount, decimal, totalText } from '../money/money.ts';
import type { CampSession, HolidayCamp } from './camp-record.ts';
import { byDay, campSessions } from './camp-sessions.ts';

/** What members pay, or what everybody else does. */
export function campPrices(camp: HolidayCamp, asMember: boolean): { full: Amount; perDay: Amount } {
  return asMember
    ? { full: camp.FullAmountForMember, perDay: camp.PerDayAmountForMember }
    : { full: camp.FullAmountForNonMember, perDay: camp.PerDayAmountForNonMember };
}

export function sessionPrice(session: Partial<CampSession>, asMember: boolean): Amount {
  return asMember ? session.AmountForMember : session.AmountForNonMember;
}

/**
 * What the chosen sessions cost together. All sessions of the camp have one price, as the club has
 * written it, and so have all sessions of a day; those of the past count among them.
 */
export function campPrice(
  camp: HolidayCamp,
  chosenKeys: readonly string[],
  asMember: boolean,
): Amount {
  const sessions = campSessions(camp);
  const { full, perDay } = campPrices(camp, asMember);
  const isChosen = ({ Key }: { Key: string }) => chosenKeys.includes(Key);
  if (sessions.length && sessions.every(isChosen) && decimal(full)) return full;
  return totalText(
    byDay(sessions).flatMap((ofDay) =>
      ofDay.every(isChosen) && decimal(perDay)
        ? [perDay]
        : ofDay.filter(isChosen).map((session) => sessionPrice(session, asMember)),
    ),
  );
}
