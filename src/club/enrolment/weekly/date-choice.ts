import { today } from '../../../services/calendar/calendar-day.ts';
import { totalText } from '../../money/money.ts';
import type { PayStatus } from '../../payment/dues/dues.ts';
import { NOT_OFFERED } from '../../place/standing-place.ts';
import { isOffered } from '../../session/catalogue.ts';
import type { ListedSession } from '../../session/listed-session.ts';
import { settledDate } from '../../session/weekly/date-bookings.ts';
import type { PricedDate } from '../../session/weekly/date-prices.ts';
import { type Hindrance, offeredDates } from '../../session/weekly/session-dates.ts';
import type { Participant } from './participant.ts';

/** Dates of a weekly session that somebody of the family wants to take part in. */
export interface DateChoice {
  readonly session: ListedSession;
  readonly person: Participant;
  /** In the order in which they were chosen. */
  readonly dates: readonly PricedDate[];
}

export const hindranceTexts: Readonly<Record<Hindrance, string>> = {
  cancelled: 'Session already cancelled.',
  booked: 'Session already booked.',
  over: 'Session already expired.',
  full: 'Session is already full',
};

/** "17.00" */
export function totalOf(dates: readonly PricedDate[]): string {
  return totalText(dates.map(({ AmountDue }) => AmountDue));
}

/** How a date stands that was paid before the club took it away; no value for any other. */
export function settledBefore(
  { session, person }: DateChoice,
  dateKey: string,
): PayStatus | undefined {
  return settledDate(session.Member?.[person.Key], dateKey);
}

/** The chosen dates that are still to be paid. */
export function owedDates(choice: DateChoice): readonly PricedDate[] {
  return choice.dates.filter(({ Key }) => !settledBefore(choice, Key));
}

/** What is still to be chosen before the dates can be booked, for the member to read. */
export function missingChoice(
  { MinSesToBook }: Pick<ListedSession, 'MinSesToBook'>,
  person: Participant | undefined,
  dates: readonly PricedDate[],
): string | undefined {
  if (!person) return 'Please select a member';
  if (!dates.length) return 'Please select a session';
  return dates.length < Number.parseInt(`${MinSesToBook || 0}`)
    ? `Please select atleast ${MinSesToBook} days/sessions.`
    : undefined;
}

/**
 * Why the dates can't be booked in the session as it stands now, for the member to read. `offeredAt`
 * is when the member looked at them: they may have ended since.
 */
export function whyTooLate(
  { session, person, dates }: DateChoice,
  offeredAt: Date,
): string | undefined {
  const offered = offeredDates(session, person.Key, offeredAt);
  const now = dates.map(({ Key }) => offered.find((date) => date.Key === Key));
  if (!isOffered(session, today()) || now.includes(undefined)) return NOT_OFFERED;
  const hindrance = now.find((date) => date?.hindrance)?.hindrance;
  return hindrance && hindranceTexts[hindrance];
}
