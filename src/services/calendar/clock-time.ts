/** Returns "19:30" for "7:30 PM". Returns any other text unchanged. */
export function to24HourClock(time: string | undefined): string | undefined {
  const [, hour, minute, meridiem] = /^(\d{1,2}):(\d{2}) ?([AP])M$/i.exec(time ?? '') ?? [];
  if (!meridiem) return time;
  const hours = (Number(hour) % 12) + (meridiem.toUpperCase() === 'P' ? 12 : 0);
  return `${String(hours).padStart(2, '0')}:${minute}`;
}

/** Returns "07:30 PM" for "19:30" and "7:30 PM", and an empty text for anything else. */
export function to12HourClock(time: string | undefined): string {
  const [, hour, minute] = /^(\d{1,2}):(\d{2})/.exec(to24HourClock(time) ?? '') ?? [];
  if (!minute || Number(hour) > 23) return '';
  const hours = String(Number(hour) % 12 || 12).padStart(2, '0');
  return `${hours}:${minute} ${Number(hour) < 12 ? 'AM' : 'PM'}`;
}
