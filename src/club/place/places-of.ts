import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import type { FamilyMemberWithPlaces, PlaceKind, PlaceOwner } from './family-places.ts';

/** What places of all kinds may have, and the pages behind them take apart. */
const placeTexts = {
  SessionName: asText,
  CoachName: asText,
  Days: asText,
  StartTime: asText,
  EndTime: asText,
  Comments: asText,
};
type PlaceTexts = Partial<Record<keyof typeof placeTexts, string>>;

/**
 * Everybody's places of one kind in one list: the member's in key order, then each child's. Every
 * place is a new object and says whose it is.
 */
export function placesOf<Place extends object>(
  family: readonly FamilyMemberWithPlaces[],
  kind: PlaceKind,
): (Place & PlaceOwner)[] {
  return family.flatMap(({ key, record, own }) => {
    const { FirstName, LastName, IsChild, Gender } = record;
    return Object.entries(asRecords<Place>(own?.[kind])).map(([$key, place]) => ({
      ...place,
      ...parseRecord<PlaceTexts>(place, placeTexts),
      ...{ $key, key, MemberKey: key, FirstName, LastName, IsChild, Gender },
    }));
  });
}
