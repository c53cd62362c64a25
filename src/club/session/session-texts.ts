import { dateText } from '../../services/calendar/date-text.ts';
import { ordinalSuffix, setDay } from '../../services/calendar/calendar-texts.ts';
import type { ListedSession } from './listed-session.ts';
import { paymentKind, type Session } from './session-record.ts';

/** "Tuesday, Thursday" */
export function daysText({ Days }: Pick<Session, 'Days'>): string {
  return (Days ?? '')
    .split(',')
    .flatMap((day) => setDay(day) ?? [])
    .join(', ');
}

/** "Juniors / Red": the session's category and sub-category, as far as it has them. */
export function groupText(
  session: Pick<ListedSession, 'sessionActivityCategoryName' | 'SessionActivitySubcategoryName'>,
): string {
  return [session.sessionActivityCategoryName, session.SessionActivitySubcategoryName]
    .filter(Boolean)
    .join(' / ');
}

/** "05:05PM - 06:05PM"; empty when the session has no time or no length. */
export function timesText({
  StartTime,
  Duration,
}: Pick<Session, 'StartTime' | 'Duration'>): string {
  const [hour, minute] = (StartTime ?? '').split(':').map(Number);
  const start = (hour ?? NaN) * 60 + (minute ?? NaN);
  const end = start + Number(Duration);
  return Number.isNaN(end) ? '' : `${clockText(start)} - ${clockText(end)}`;
}

/** The hour after midnight is written 00, the one after noon 12. */
function clockText(minutes: number): string {
  const hour = Math.floor(minutes / 60);
  const [hourText, minuteText] = [hour > 12 ? hour - 12 : hour, minutes % 60].map((number) =>
    String(number).padStart(2, '0'),
  );
  return `${hourText}:${minuteText}${hour < 12 ? 'AM' : 'PM'}`;
}

/** "05-Mar-2025"; empty for a text that names no day. */
export function dayText(date: string | undefined): string {
  const monthAndYear = dateText(date, 'MMM-YYYY');
  return monthAndYear ? `${date?.split('-')[2]}-${monthAndYear}` : '';
}

/** By when the member pays: a day for a term, the day of each month for a monthly session. */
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

/** What the club says about the session, with its line breaks as "<br>". */
export function richComments({ Comments }: Pick<Session, 'Comments'>): string {
  return (Comments ?? '').replace(/\r\n|\r|\n/g, '<br>');
}
