import { asText } from '../../services/cloud/parse-record.ts';

/** "Ben Okoro": the names of a member, a child or a coach as texts name them. */
export function fullName(
  person: { readonly FirstName?: string | null; readonly LastName?: string | null } = {},
): string {
  return `${asText(person.FirstName)} ${asText(person.LastName)}`.trim();
}
