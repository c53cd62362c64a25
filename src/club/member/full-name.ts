import { asText } from '../../services/cloud/parse-record.ts';

/** "Ben Okoro", for members, children and coaches. */
export function fullName(
  person: { readonly FirstName?: string | null; readonly LastName?: string | null } = {},
): string {
  return `${asText(person.FirstName)} ${asText(person.LastName)}`.trim();
}
