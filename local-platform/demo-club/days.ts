/** Noon on the day that is `days` after today. At noon, nearby time zones have the same date. */
export function daysFrom(today: Date, days: number): Date {
  return new Date(today.getFullYear(), today.getMonth(), today.getDate() + days, 12);
}

/** Noon on the first day of the month that is `months` after today's. */
export function startOfMonth(today: Date, months: number): Date {
  return new Date(today.getFullYear(), today.getMonth() + months, 1, 12);
}

/** The Monday of the day's week. */
export function mondayBefore(day: Date): Date {
  return daysFrom(day, -((day.getDay() + 6) % 7));
}

/** 2027-3-5, the format in notifications. */
export function unpaddedDate(day: Date): string {
  return `${day.getFullYear()}-${day.getMonth() + 1}-${day.getDate()}`;
}

/** 2027-03, the format of dates of birth. */
export function isoMonth(day: Date): string {
  return `${day.getFullYear()}-${String(day.getMonth() + 1).padStart(2, '0')}`;
}

/** 2027-03-05, the format in most records. */
export function isoDate(day: Date): string {
  return `${isoMonth(day)}-${String(day.getDate()).padStart(2, '0')}`;
}

/** Parses a date such as 2027-03-05. */
export function parseIsoDate(text: string): Date {
  return new Date(`${text}T12:00`);
}

const weekdays = 'Sun Mon Tue Wed Thu Fri Sat'.split(' ');

export function weekday(day: Date): string {
  return weekdays[day.getDay()]!;
}
