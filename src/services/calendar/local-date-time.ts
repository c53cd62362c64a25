import { to12HourClock } from './clock-time.ts';
import { dateText } from './date-text.ts';

/** Converts a UTC time to the phone's time zone and returns its date, such as "05-Mar-2027". */
export function localDate(moment: string | undefined): string | undefined {
  return dateText(utcMoment(moment).getTime(), 'DD-MMM-YYYY');
}

/** Converts a UTC time to the phone's time zone, such as "17:30". */
export function localTime(moment: string | undefined): string | undefined {
  const time = utcMoment(moment);
  if (Number.isNaN(time.getTime())) return undefined;
  return [time.getHours(), time.getMinutes()].map((part) => `${part}`.padStart(2, '0')).join(':');
}

/** Converts a UTC time to the phone's time zone, such as "05-Mar-2027 05:30 pm". */
export function localDateTime(moment: string | undefined): string | undefined {
  const clock = to12HourClock(localTime(moment)).toLowerCase();
  return clock ? `${localDate(moment)} ${clock}` : undefined;
}

/** Some services leave out the "Z" that marks a time as UTC. */
function utcMoment(moment = ''): Date {
  const hasTimeZone = /(?:Z|[+-]\d\d:?\d\d)$/.test(moment);
  return new Date(hasTimeZone ? moment : `${moment.replace(' ', 'T')}Z`);
}

/** Formats epoch milliseconds such as "5 Jun 2021, 9:03 AM", in the phone's time zone. */
export function shortDateTime(moment: number | undefined): string | undefined {
  const day = dateText(moment, 'D MMM YYYY');
  if (!day) return undefined;
  const time = to12HourClock(new Date(moment!).toTimeString());
  return `${day}, ${time.replace(/^0/, '')}`;
}
