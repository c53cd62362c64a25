import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import type { FamilyMemberWithPlaces, PlaceOwner } from './family-places.ts';
import type { PlaceKind, PlaceLocation } from './places-at-own-venue.ts';

/** Text fields of all kinds of places. Some records contain other types here. */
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
 * The family's places of one kind: the member's first, then each child's. Each place also says
 * whose it is.
 */
export function placesOf<Place extends object>(
  family: readonly FamilyMemberWithPlaces[],
  kind: PlaceKind,
): (Place & PlaceOwner & PlaceLocation)[] {
  return family.flatMap(({ key, record, ownRecord }) => {
    const { FirstName, LastName, IsChild, Gender } = record;
    return Object.entries(asRecords<Place>(ownRecord?.[kind])).map(([$key, place]) => ({
      ...place,
      ...parseRecord<PlaceTexts>(place, placeTexts),
      $key,
      key,
      MemberKey: key,
      FirstName,
      LastName,
      IsChild,
      Gender,
    }));
  });
}
