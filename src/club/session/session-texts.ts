import { ordinalSuffix, setDay } from '../../services/calendar/calendar-texts.ts';
import { dateRangeText, dateText } from '../../services/calendar/date-text.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import { rangeText } from '../../services/texts/joined-texts.ts';
import type { ListedSession } from './listed-session.ts';
import { paymentKind, type Session } from './session-record.ts';

/** "Tuesday, Thursday" */
export function daysText({ Days }: Pick<Session, 'Days'>): string {
  return (Days ?? '')
    .split(',')
    .flatMap((day) => setDay(day) ?? [])
    .join(', ');
}

/** "Juniors / Red": the session's category and sub-category. Either can be missing. */
export function categoryText(
  session: Pick<ListedSession, 'sessionActivityCategoryName' | 'SessionActivitySubcategoryName'>,
): string {
  return [session.sessionActivityCategoryName, session.SessionActivitySubcategoryName]
    .filter(Boolean)
    .join(' / ');
}

/** "60min". Empty if the session has no duration. */
export function durationText({ Duration }: Partial<Pick<Session, 'Duration'>>): string {
  const minutes = asText(Duration);
  return minutes && `${minutes}min`;
}

/** "05:05PM - 06:05PM", or only the start if the session has no duration. */
export function timesText({
  StartTime,
  Duration,
}: Partial<Pick<Session, 'StartTime' | 'Duration'>>): string {
  const start = minutesOfDay(StartTime);
  const end = Duration ? start + Number(Duration) : NaN;
  const known = [start, end].filter((minutes) => !Number.isNaN(minutes));
  return known.map(clockText).join(' - ');
}

/** "18:05". It can be after midnight. Undefined if the session has no start time or duration. */
export function endTime({
  StartTime,
  Duration,
}: Partial<Pick<Session, 'StartTime' | 'Duration'>>): string | undefined {
  const end = minutesOfDay(StartTime) + Number(Duration);
  if (Number.isNaN(end)) return undefined;
  return [Math.floor(end / 60) % 24, end % 60].map(twoDigits).join(':');
}

function minutesOfDay(time: string | undefined): number {
  const [hour = NaN, minute = NaN] = (time ?? '').split(':').map(Number);
  return hour * 60 + minute;
}

/** Writes the hour after midnight as 00, and the hour after noon as 12. */
function clockText(minutes: number): string {
  const hour = Math.floor(minutes / 60) % 24;
  const [hourText, minuteText] = [hour > 12 ? hour - 12 : hour, minutes % 60].map(twoDigits);
  return `${hourText}:${minuteText}${hour < 12 ? 'AM' : 'PM'}`;
}

function twoDigits(number: number): string {
  return String(number).padStart(2, '0');
}

/** "05-Mar-2025". Empty if the text isn't a date. */
export function dayText(date: string | undefined): string {
  const monthAndYear = dateText(date, 'MMM-YYYY');
  return monthAndYear ? `${date?.split('-')[2]}-${monthAndYear}` : '';
}

/** The session's first and last dates. */
export function datesText(session: Pick<Session, 'PaymentOption' | 'StartDate' | 'EndDate'>) {
  const { StartDate, EndDate } = session;
  return paymentKind(session) === 'weekly'
    ? dateRangeText(StartDate, EndDate, ' To ')
    : rangeText(dayText(StartDate), dayText(EndDate), ' → ');
}

/** A date for a term, or the day of each month for a monthly session. Empty for other sessions. */
export function payByText(session: Pick<Session, 'PaymentOption' | 'PayByDate'>): string {
  const day = String(session.PayByDate ?? '');
  switch (paymentKind(session)) {
    case 'term':
      return dayText(day);
    case 'monthly':
      return day && `${day}${ordinalSuffix(day)} of each month`;
    default:
      return '';
  }
}

export function commentsAsHtml({ Comments }: Pick<Session, 'Comments'>): string {
  return (Comments ?? '').replace(/\r\n|\r|\n/g, '<br>');
}
