const weekdays: Readonly<Record<string, string>> = {
  Mon: 'Monday',
  Tue: 'Tuesday',
  Wed: 'Wednesday',
  Thu: 'Thursday',
  Fri: 'Friday',
  Sat: 'Saturday',
  Sun: 'Sunday',
};

/** "Monday" for "Mon"; no value for any other text, a list of several days too. */
export function setDay(day: string): string | undefined {
  return Object.hasOwn(weekdays, day) ? weekdays[day] : undefined;
}

/** "st" for the 1st, 21st and 31st, and so on. */
export function ordinalSuffix(day: number | string): string {
  const number = Number(day);
  const suffixes: Record<number, string> = { 1: 'st', 2: 'nd', 3: 'rd' };
  return number < 11 || number > 13 ? (suffixes[number % 10] ?? 'th') : 'th';
}
