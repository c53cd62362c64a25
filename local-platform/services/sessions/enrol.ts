import {
  type EnrolmentKeys,
  enrolmentPaths,
} from '../../../src/club/enrolment/enrolment-record.ts';
import { emptyMonthlySelection } from '../../../src/club/enrolment/joining/monthly-selection.ts';
import { placeRecords } from '../../../src/club/enrolment/joining/new-place.ts';
import { sessionParticipants } from '../../../src/club/enrolment/joining/session-participant.ts';
import type { Person } from '../../../src/club/member/person-record.ts';
import type { Amount } from '../../../src/club/money/money.ts';
import { placeCopies } from '../../../src/club/place/place-copies.ts';
import {
  hasEarlierPayment,
  isEnrolled,
  placeBookingMerges,
  placeSince,
  type PlaceSnapshot,
} from '../../../src/club/place/place-snapshot.ts';
import { isFull } from '../../../src/club/session/capacity.ts';
import { sessionFee } from '../../../src/club/session/session-fee.ts';
import type { ListedSession } from '../../../src/club/session/listed-session.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { getSession } from './places.ts';

/** Returns a message for the member if a place can't be booked. */
export function validateEnrolment(
  database: RecordTree,
  places: readonly EnrolmentKeys[],
): string | undefined {
  return places.map((place) => validatePlace(database, place)).find(Boolean);
}

function validatePlace(database: RecordTree, place: EnrolmentKeys): string | undefined {
  const session = getSession(database, place);
  if (!session || !newPlace(database, place)) return "This session can't be booked.";
  if (isEnrolled(session.Member?.[place.memberKey]))
    return `${session.SessionName} is already booked.`;
  if (hasEarlierPayment(earlierPlace(database, place)))
    return `${session.SessionName} has already been paid.`;
  return isFull(session) ? `${session.SessionName} is full.` : undefined;
}

/** The fee for the whole session. Members who pay while enrolling pay no installments. */
export function feeForNewPlace(database: RecordTree, keys: EnrolmentKeys): Amount {
  const [session, person] = [getSession(database, keys), personOf(database, keys)];
  return session && person && sessionFee(session, person);
}

/** Books the places, as the app does when a member enrols without paying. */
export function enrol(database: RecordTree, places: readonly EnrolmentKeys[]): void {
  for (const place of places) {
    const records = newPlace(database, place);
    if (!records) throw new Error(`${place.memberKey} can't enrol in ${place.sessionKey}`);
    const before = earlierPlace(database, place);
    for (const { path, fields } of placeBookingMerges(enrolmentPaths(place), records, before)) {
      database.merge(path, fields);
    }
  }
}

/** The place that the person may have had before, without those of earlier terms. */
function earlierPlace(database: RecordTree, place: EnrolmentKeys): PlaceSnapshot {
  const paths = enrolmentPaths(place);
  const copies = placeCopies.map((copy) => [copy, database.read(paths[copy])]);
  return placeSince(
    getSession(database, place)?.StartDate,
    Object.fromEntries(copies) as PlaceSnapshot,
  );
}

function newPlace(database: RecordTree, keys: EnrolmentKeys) {
  const session = getSession(database, keys);
  const person = personOf(database, keys);
  if (!session || !person) return undefined;
  const listed = { ...session, Key: keys.sessionKey } as ListedSession;
  const monthly = emptyMonthlySelection(session);
  return placeRecords({ session: listed, person, monthly }, Date.now());
}

function personOf(database: RecordTree, keys: EnrolmentKeys) {
  const { ParentClubKey, memberClubKey, memberKey } = keys;
  const record = database.read<Person>(`Member/${ParentClubKey}/${memberClubKey}/${memberKey}`);
  if (record === null) return undefined;
  const person = { key: memberKey, record };
  // `sessionParticipants` expects the parent first. A child's place contains nothing from that
  // record, so the child's own record can take its position.
  return sessionParticipants(person.record.ParentKey ? [person, person] : [person]).at(-1);
}
