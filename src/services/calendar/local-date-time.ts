import { to12HourClock } from './clock-time.ts';
import { dateText } from './date-text.ts';

/** "05-Mar-2027": the day on the phone's calendar at a moment that is named in UTC. */
export function localDate(moment: string | undefined): string | undefined {
  return dateText(utcMoment(moment).getTime(), 'DD-MMM-YYYY');
}

/** "17:30" by the phone's clock, for a moment that is named in UTC. */
export function localTime(moment: string | undefined): string | undefined {
  const time = utcMoment(moment);
  if (Number.isNaN(time.getTime())) return undefined;
  return [time.getHours(), time.getMinutes()].map((part) => `${part}`.padStart(2, '0')).join(':');
}

/** "05-Mar-2027 05:30 pm" by the phone's clock, for a moment that is named in UTC. */
export function localDateTime(moment: string | undefined): string | undefined {
  const clock = to12HourClock(localTime(moment)).toLowerCase();
  return clock ? `${localDate(moment)} ${clock}` : undefined;
}

/** Not every service says in the text that it is UTC. */
function utcMoment(moment = ''): Date {
  const namesZone = /(?:Z|[+-]\d\d:?\d\d)$/.test(moment);
  return new Date(namesZone ? moment : `${moment.replace(' ', 'T')}Z`);
}

/** "6/5/21, 9:03 AM" by the phone's clock. */
export function shortDateTime(moment: number): string {
  const text = new Date(moment).toLocaleString('en-US', { dateStyle: 'short', timeStyle: 'short' });
  return text.replace(/\s/g, ' '); // newer phones have a narrower blank in it
}
