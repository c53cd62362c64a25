import { type Amount, asMoney, moneyText, sumOf } from '../money/money.ts';
import type { CampSession, HolidayCamp } from './camp-record.ts';
import { byDay, campSessions } from './camp-sessions.ts';

export function campPrices(camp: HolidayCamp, asMember: boolean): { full: Amount; perDay: Amount } {
  return asMember
    ? { full: camp.FullAmountForMember, perDay: camp.PerDayAmountForMember }
    : { full: camp.FullAmountForNonMember, perDay: camp.PerDayAmountForNonMember };
}

export function sessionPrice(session: Partial<CampSession>, asMember: boolean): Amount {
  return asMember ? session.AmountForMember : session.AmountForNonMember;
}

/**
 * The price of the chosen sessions together. A whole day and the whole camp have prices of their
 * own. These only apply if every session is chosen, including past ones. The price of the whole
 * camp keeps its format: "60", not "60.00". Undefined if one of the sessions has no price, or a text
 * such as "on request".
 */
export function campPrice(
  camp: HolidayCamp,
  chosenKeys: readonly string[],
  asMember: boolean,
): Amount {
  const sessions = campSessions(camp);
  const { full, perDay } = campPrices(camp, asMember);
  const isChosen = ({ Key }: { Key: string }) => chosenKeys.includes(Key);
  if (sessions.length && sessions.every(isChosen) && asMoney(full)) return full;
  const prices = byDay(sessions).flatMap((ofDay) =>
    ofDay.every(isChosen) && asMoney(perDay)
      ? [perDay]
      : ofDay.filter(isChosen).map((session) => sessionPrice(session, asMember)),
  );
  return prices.every((price) => asMoney(price)) ? moneyText(sumOf(prices)) : undefined;
}
