import type { FirebaseService } from '../../services/cloud/firebase-service.ts';
import type { Person } from '../member/person-record.ts';

type People = Readonly<Record<string, Person>>;

/** E-mail addresses in lower case. */
export type MemberAddresses = ReadonlySet<string>;

/**
 * The addresses of everybody under a venue and of the active school members, who need not have a
 * login. Nothing else of their records is kept.
 */
export async function readMemberAddresses(
  firebase: FirebaseService,
  parentClubKey: string,
): Promise<MemberAddresses> {
  const [venues, schoolMembers] = await Promise.all([
    firebase.getPropValue<Readonly<Record<string, People>>>(`Member/${parentClubKey}`),
    firebase.getPropValue<People>(`SchoolMember/${parentClubKey}`),
  ]);
  const people = [
    ...Object.values(venues ?? {}).flatMap((members) => Object.values(members)),
    ...Object.values(schoolMembers ?? {}).filter(({ IsActive }) => IsActive === true),
  ];
  return new Set(people.map(({ EmailID }) => String(EmailID ?? '').toLowerCase()));
}
