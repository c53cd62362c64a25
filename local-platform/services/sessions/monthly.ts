/*
 * Reads a member's monthly subscription and cancels it. The query has no venue key, so the first
 * endpoint searches all venues of the parent club, while the second gets the full set of keys and
 * updates every copy of the place. Cancelling sets `IsSubScribed` to 2, which still counts as
 * subscribed when read, so a cancelled place is returned as inactive and not as null.
 */
import type { EnrolmentKeys } from '../../../src/club/enrolment/enrolment-record.ts';
import type { Endpoint } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { badRequest, ok } from '../nest/responses.ts';
import { getPlace, updatePlaceCopies } from './places.ts';

/** The months that a card pays for. Null for a place without a subscription. */
export const monthlySubscription: Endpoint = ({ query }, { database }) => {
  const [parentClub, session, member] = ['parentClubKey', 'sessionKey', 'memberKey'].map(
    (name) => query.get(name) ?? '',
  );
  const venues = Object.values(fieldsOf(database.read(`Member/${parentClub}`)));
  const places = venues.map((venue) => fieldsOf(fieldsOf(fieldsOf(venue)[member!])['Session']));
  const place = fieldsOf(places.find((each) => session! in each)?.[session!]);
  // Zero and a missing value both end here, since `Number(undefined)` is NaN.
  if (!Number(place['IsSubScribed'])) return ok(null);
  const months = Object.entries(fieldsOf(place['MonthlySession']));
  // `MonthKey` comes after the spread, so the node's key wins over a field of the same name.
  return ok({
    IsSubScribed: Number(place['IsSubScribed']),
    IsActive: place['IsActive'] === true,
    MonthlySession: Object.fromEntries(
      months.map(([MonthKey, month]) => [MonthKey, { ...fieldsOf(month), MonthKey }]),
    ),
  });
};

/** Cancels a monthly place and its subscription. */
export const leaveMonthlySession: Endpoint = ({ body }, { database }) => {
  const sent = fieldsOf(body);
  const place: EnrolmentKeys = {
    ParentClubKey: textOf(sent['ParentClubKey']),
    ClubKey: textOf(sent['ClubKey']),
    CoachKey: textOf(sent['CoachKey']),
    SessionType: 'Group',
    sessionKey: textOf(sent['SessionKey']),
    memberKey: textOf(sent['MemberKey']),
    memberClubKey: textOf(sent['MemberClubKey']),
  };
  // A place that was already left is inactive, so a second cancellation is refused too.
  if (!getPlace(database, place)?.IsActive) return badRequest("We can't find this place.");
  updatePlaceCopies(database, place, { IsActive: false, IsSubScribed: 2, IsCancelled: true });
  return ok(true);
};
