/**
 * Joins a start and an end, such as "09:00 -> 17:00". If the record lacks one of them, the text is
 * only the start, or "Until 17:00".
 */
export function rangeText(
  start: string | undefined,
  end: string | undefined,
  separator: string,
): string {
  if (start && end) return `${start}${separator}${end}`;
  return start || (end ? `Until ${end}` : '');
}

/** "Junior Tennis (Mia)", without the brackets if one of the texts is missing. */
export function withDetail(text: string | undefined, detail: string | undefined): string {
  return text && detail ? `${text} (${detail})` : text || detail || '';
}
