import { asText } from '../../services/cloud/parse-record.ts';

const LENGTH = 8;

/** Letters of the parent's name in a random order; empty where a part of the name is missing. */
export function suggestedUserId(firstName: unknown, lastName: unknown): string {
  const [first, last] = [asText(firstName), asText(lastName)];
  if (!first || !last) return '';
  const letters = [...first, ...last];
  const drawn = () => letters[Math.floor(Math.random() * letters.length)]!;
  return Array.from({ length: LENGTH }, drawn).join('');
}
