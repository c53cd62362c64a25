import { readRecord, records, text } from '../../services/cloud/read-record.ts';
import type { FamilyPerson, PlaceKind, PlaceOwner } from './family-places.ts';

/** What places of all kinds may have, and the pages behind them take apart. */
const placeTexts = {
  SessionName: text,
  CoachName: text,
  Days: text,
  StartTime: text,
  EndTime: text,
  Comments: text,
};
type PlaceTexts = Partial<Record<keyof typeof placeTexts, string>>;

/**
 * Everybody's places of one kind in one list: the member's in key order, then each child's. Every
 * place is a new object and says whose it is.
 */
export function placesOf<Place extends object>(
  family: readonly FamilyPerson[],
  kind: PlaceKind,
): (Place & PlaceOwner)[] {
  return family.flatMap(({ key, record, own }) => {
    const { FirstName, LastName, IsChild, Gender } = record;
    return Object.entries(records<Place>(own?.[kind])).map(([$key, place]) => ({
      ...place,
      ...readRecord<PlaceTexts>(place, placeTexts),
      ...{ $key, key, MemberKey: key, FirstName, LastName, IsChild, Gender },
    }));
  });
}
