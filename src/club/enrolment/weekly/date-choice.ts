import { today } from '../../../services/calendar/calendar-day.ts';
import { type Money, sumOf } from '../../money/money.ts';
import type { PayStatus } from '../../payment/amounts/payment-fields.ts';
import { NOT_OFFERED } from '../../place/place-snapshot.ts';
import { isOffered } from '../../session/catalogue.ts';
import type { ListedSession } from '../../session/listed-session.ts';
import { paidDateStatus } from '../../session/weekly/date-bookings.ts';
import type { PricedDate } from '../../session/weekly/date-prices.ts';
import { offeredDates, type UnavailableReason } from '../../session/weekly/session-dates.ts';
import type { WeeklyParticipant } from './weekly-participant.ts';

/** The dates of a weekly session that the member has chosen for a person. */
export interface DateChoice {
  readonly session: ListedSession;
  readonly person: WeeklyParticipant;
  /** In the order in which they were chosen. */
  readonly dates: readonly PricedDate[];
}

export const unavailableTexts: Readonly<Record<UnavailableReason, string>> = {
  cancelled: 'Session already cancelled.',
  booked: 'Session already booked.',
  over: 'Session already expired.',
  full: 'Session is already full',
};

export function totalOf(dates: readonly PricedDate[]): Money {
  return sumOf(dates.map(({ AmountDue }) => AmountDue));
}

/** The status of an earlier payment for the date. Undefined if there is none. */
export function earlierPayStatus(
  { session, person }: DateChoice,
  dateKey: string,
): PayStatus | undefined {
  return paidDateStatus(session.Member?.[person.Key], dateKey);
}

/** The chosen dates that haven't been paid yet. */
export function unpaidDates(choice: DateChoice): readonly PricedDate[] {
  return choice.dates.filter(({ Key }) => !earlierPayStatus(choice, Key));
}

/** Asks the member for the next missing choice. Undefined if the dates can be booked. */
export function missingChoice(
  { MinSesToBook }: Pick<ListedSession, 'MinSesToBook'>,
  person: WeeklyParticipant | undefined,
  dates: readonly PricedDate[],
): string | undefined {
  if (!person) return 'Please select a member';
  if (!dates.length) return 'Please select a session';
  return dates.length < Number.parseInt(`${MinSesToBook || 0}`)
    ? `Please select at least ${MinSesToBook} days/sessions.`
    : undefined;
}

/**
 * Why the dates can't be booked any more, as a text for the member. `session` has to be the current
 * record. `offeredAt` is when the page showed the dates, because they may have ended since.
 */
export function noLongerBookableReason(
  { session, person, dates }: DateChoice,
  offeredAt: Date,
): string | undefined {
  const offered = offeredDates(session, person.Key, offeredAt);
  const current = dates.map(({ Key }) => offered.find((date) => date.Key === Key));
  if (!isOffered(session, today()) || current.includes(undefined)) return NOT_OFFERED;
  const reason = current.find((date) => date?.unavailableReason)?.unavailableReason;
  return reason && unavailableTexts[reason];
}
