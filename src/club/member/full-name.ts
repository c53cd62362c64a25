import { text } from '../../services/cloud/read-record.ts';

/** "Ben Okoro": the names of a member, a child or a coach as texts name them. */
export function fullName(
  person: { readonly FirstName?: string | null; readonly LastName?: string | null } = {},
): string {
  return `${text(person.FirstName)} ${text(person.LastName)}`.trim();
}
