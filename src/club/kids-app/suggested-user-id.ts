import { text } from '../../services/cloud/read-record.ts';

const LENGTH = 8;

/** Letters of the parent's name in a random order; empty where a part of the name is missing. */
export function suggestedUserId(firstName: unknown, lastName: unknown): string {
  const [first, last] = [text(firstName), text(lastName)];
  if (!first || !last) return '';
  const letters = [...first, ...last];
  const drawn = () => letters[Math.floor(Math.random() * letters.length)]!;
  return Array.from({ length: LENGTH }, drawn).join('');
}
