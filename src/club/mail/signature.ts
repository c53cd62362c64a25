import { fullName } from '../member/full-name.ts';
import type { Person } from '../member/person-record.ts';

/** The end of a member's email. It starts with blank lines, where the member writes. */
export function signatureOf(member: Partial<Person>): string {
  const { PhoneNumber = '', EmailID = '' } = member;
  return `\n\n\nThanks,\n${fullName(member)}\nPh: ${PhoneNumber}\n${EmailID}`;
}
