/**
 * The day that lies so many days from today, at noon: the same calendar day in the time zones
 * around this one.
 */
export function daysFrom(today: Date, days: number): Date {
  return new Date(today.getFullYear(), today.getMonth(), today.getDate() + days, 12);
}

/** The first day of the month that lies so many months from today's. */
export function startOfMonth(today: Date, months: number): Date {
  return new Date(today.getFullYear(), today.getMonth() + months, 1, 12);
}

/** 2027-3-5, as notices carry their day. */
export function unpaddedDate(day: Date): string {
  return `${day.getFullYear()}-${day.getMonth() + 1}-${day.getDate()}`;
}

/** 2027-03, as a person's date of birth is kept. */
export function isoMonth(day: Date): string {
  return `${day.getFullYear()}-${String(day.getMonth() + 1).padStart(2, '0')}`;
}

/** 2027-03-05, as most records hold a day. */
export function isoDate(day: Date): string {
  return `${isoMonth(day)}-${String(day.getDate()).padStart(2, '0')}`;
}

/** The day that a text such as 2027-03-05 names. */
export function dayAt(text: string): Date {
  return new Date(`${text}T12:00`);
}

const weekdays = 'Sun Mon Tue Wed Thu Fri Sat'.split(' ');

export function weekday(day: Date): string {
  return weekdays[day.getDay()]!;
}
