import { type Amount, isSameAmount, moneyText, splitEvenly } from '../../money/money.ts';
import { dayFee } from '../../session/session-fee.ts';
import type { Session } from '../../session/session-record.ts';
import { datePrice } from '../../session/weekly/date-prices.ts';
import { sessionDates } from '../../session/weekly/session-dates.ts';
import type { WeeklyPaymentRow } from '../checkout/payment-rows.ts';

/**
 * What the session now asks for a date. Members who booked all dates of a day pay a share of the
 * fee for the day. Returns this share if it's what the row costs, because some of these dates may
 * not be in the same payment.
 */
export function currentDatePrice(
  session: Session,
  row: Pick<WeeklyPaymentRow, 'WeeklySessionKey' | 'SessionFee' | 'IsEnable'>,
): Amount {
  const dates = sessionDates(session);
  const date = dates.find(({ Key }) => Key === row.WeeklySessionKey);
  if (!date) return undefined;
  const sameDay = dates.filter(({ SessionDate }) => SessionDate === date.SessionDate);
  const fee = moneyText(dayFee(session, row));
  if (fee && sameDay.length === 1) return fee;
  const shares = fee ? splitEvenly(fee, sameDay.length) : [];
  return shares.some((share) => isSameAmount(share, row.SessionFee))
    ? row.SessionFee
    : datePrice(date, row);
}
