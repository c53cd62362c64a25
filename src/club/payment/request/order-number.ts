/**
 * The reference on receipts. It consists of the club's prefix, the day, month and year, and the
 * time in milliseconds.
 */
export function orderNumber(prefix: string | undefined, now: Date): string {
  const day = now.getDate();
  const month = String(now.getMonth() + 1).padStart(2, '0');
  const year = String(now.getFullYear()).slice(-2);
  return `${prefix ?? ''}${day}${month}${year}${now.getTime()}`;
}
