const weekdays: Readonly<Record<string, string>> = {
  Mon: 'Monday',
  Tue: 'Tuesday',
  Wed: 'Wednesday',
  Thu: 'Thursday',
  Fri: 'Friday',
  Sat: 'Saturday',
  Sun: 'Sunday',
};

/** Returns "Monday" for "Mon", and undefined for any other text, such as a list of days. */
export function setDay(day: string): string | undefined {
  return Object.hasOwn(weekdays, day) ? weekdays[day] : undefined;
}

/** Returns "st" for 1, 21 and 31, and so on. */
export function ordinalSuffix(day: number | string): string {
  const number = Number(day);
  const suffixes: Record<number, string> = { 1: 'st', 2: 'nd', 3: 'rd' };
  return number < 11 || number > 13 ? (suffixes[number % 10] ?? 'th') : 'th';
}
