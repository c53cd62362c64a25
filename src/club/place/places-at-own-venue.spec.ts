/*
 * Checks how a child's record beside the parent is merged with the one at the child's own venue.
 * The first test decides which copy of a single place wins, and the second merges whole records
 * with several kinds of places.
 */
import type { PersonWithPlaces } from './family-places.ts';
import { withPlacesAtOwnVenue } from './places-at-own-venue.ts';

const mia = { FirstName: 'Mia', LastName: 'Hartley' };
const active = { IsActive: true, StartTime: '17:05' };
const left = { ...active, IsActive: false };

const withSession = (tennis: object): PersonWithPlaces => ({ ...mia, Session: { tennis } });

it.each([
  { when: 'only there', beside: null, own: withSession(active), isOwn: true },
  { when: 'only beside the parent', beside: withSession(active), own: mia, isOwn: false },
  { when: 'at both', beside: withSession(active), own: withSession(active), isOwn: false },
  { when: 'active only there', beside: withSession(left), own: withSession(active), isOwn: true },
])("uses the place at the child's own venue if it is $when: $isOwn", ({ beside, own, isOwn }) => {
  // `MemberClubKey` marks only places taken from the child's own venue. Without it, the place
  // belongs to the copy beside the parent.
  const place = isOwn ? { ...active, MemberClubKey: 'parklane' } : active;
  expect(withPlacesAtOwnVenue(beside, 'parklane', own)?.Session).toEqual({ tennis: place });
});

it('finds all kinds of places, and takes everything else from her own record', () => {
  // The club has moved the record, so the one beside the parent holds only what was booked since.
  const beside = { HolidayCamp: { easter: active } } as unknown as PersonWithPlaces;
  const own = {
    ...mia,
    IsActive: true,
    HolidayCamp: { summer: active },
    SchoolSession: { oakfield: active },
    Tournament: { open: active },
  };
  const moved = { ...active, MemberClubKey: 'parklane' };
  // Easter stays unmarked next to the marked summer camp, so places of one kind can come from both
  // venues. `Session` is an empty map although neither record has one.
  expect(withPlacesAtOwnVenue(beside, 'parklane', own)).toEqual({
    ...mia,
    IsActive: true,
    Session: {},
    HolidayCamp: { easter: active, summer: moved },
    SchoolSession: { oakfield: moved },
    Tournament: { open: moved },
  });
  // Without a record at her own venue, the same object comes back, not a copy.
  expect(withPlacesAtOwnVenue(beside, 'parklane', null)).toBe(beside);
});
