import { fullName } from '../member/full-name.ts';
import type { Person } from '../member/person-record.ts';

/** The last lines of a mail that a member writes, with a gap before them. */
export function signatureOf(member: Partial<Person>): string {
  const { PhoneNumber = '', EmailID = '' } = member;
  return `\n\n\nThanks,\n${fullName(member)}\nPh: ${PhoneNumber}\n${EmailID}`;
}
