import { type CalendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import type { PaymentFields } from '../payment/amounts/payment-fields.ts';
import type { FamilyMemberWithPlaces, PlaceOwner } from '../place/family-places.ts';
import type { PlaceLocation } from '../place/places-at-own-venue.ts';
import { placesOf } from '../place/places-of.ts';

/** A person's own copy of their entry in a tournament. */
export interface MemberTournament extends PaymentFields, PlaceLocation {
  TournamentName: string;
  /** The player's name. */
  FirstName: string;
  LastName: string;
  StartDate: string;
  EndDate: string;
  StartTime?: string;
  IsActive?: boolean;
  /** The payment, if there was one. */
  PaymentGatewayInfo?: { readonly PaymentMode?: string };
}

/** An entry as the home screen lists it. */
export interface TournamentEntry
  extends Omit<MemberTournament, 'FirstName' | 'LastName'>, PlaceOwner {
  /** The tournament's key. */
  readonly Key: string;
}

/**
 * The family's entries in tournaments, until each one's last day. If a child has since left the
 * club, their entries in `shown` stay.
 */
export function tournamentEntries(
  family: readonly FamilyMemberWithPlaces[],
  today: CalendarDay,
  shown: readonly TournamentEntry[] = [],
): TournamentEntry[] {
  return family.flatMap((person, index) => {
    const isChild = index > 0;
    if (isChild && !(person.ownRecord?.IsActive === true && person.ownRecord.Tournament)) {
      return shown.filter(({ MemberKey }) => MemberKey === person.key);
    }
    return safeFlatMap(placesOf<MemberTournament>([person], 'Tournament'), (entry) => {
      const isListed = entry.IsActive === true && daysBetween(today, entry.EndDate) >= 0;
      const StartDate = dateText(entry.StartDate, 'DD MMM') ?? '';
      return isListed ? { ...entry, Key: entry.$key, StartDate } : [];
    });
  });
}
