/** "19:30" for "7:30 PM"; any other text stays as it is. */
export function to24HourClock(time: string | undefined): string | undefined {
  const [, hour, minute, half] = /^(\d{1,2}):(\d{2}) ?([AP])M$/i.exec(time ?? '') ?? [];
  if (!half) return time;
  const hours = (Number(hour) % 12) + (half.toUpperCase() === 'P' ? 12 : 0);
  return `${String(hours).padStart(2, '0')}:${minute}`;
}

/** "07:30 PM" for "19:30", also for "7:30 PM"; empty for what is no time of day. */
export function to12HourClock(time: string | undefined): string {
  const [, hour, minute] = /^(\d{1,2}):(\d{2})/.exec(to24HourClock(time) ?? '') ?? [];
  if (!minute || Number(hour) > 23) return '';
  const hours = String(Number(hour) % 12 || 12).padStart(2, '0');
  return `${hours}:${minute} ${Number(hour) < 12 ? 'AM' : 'PM'}`;
}
