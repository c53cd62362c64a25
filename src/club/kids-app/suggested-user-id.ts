import { asText } from '../../services/cloud/parse-record.ts';

const LENGTH = 8;

/** Random letters from the parent's name. Empty if the first or last name is missing. */
export function suggestedUserId(firstName: unknown, lastName: unknown): string {
  const [first, last] = [asText(firstName), asText(lastName)];
  if (!first || !last) return '';
  const letters = [...first, ...last];
  const randomLetter = () => letters[Math.floor(Math.random() * letters.length)]!;
  return Array.from({ length: LENGTH }, randomLetter).join('');
}
