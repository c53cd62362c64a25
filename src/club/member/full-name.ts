/** "Ben Okoro": the names of a member, a child or a coach as texts name them. */
export function fullName(person: { FirstName?: string; LastName?: string } = {}): string {
  return `${person.FirstName ?? ''} ${person.LastName ?? ''}`.trim();
}
