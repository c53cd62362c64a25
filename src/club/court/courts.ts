import { inject, Injectable } from '@angular/core';
import { combineLatest, from, map, type Observable, of, switchMap } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { NestCourtbooking } from '../../services/web/nest/nest-courtbooking.ts';
import { type PersonKeys, personPath } from '../member/person-record.ts';
import type { ActivityKeys } from '../payment/method/payment-setup.ts';
import { activitiesPath, type Activity } from '../venue/activity-record.ts';
import { type Booker, bookerOf, type BookerRecord } from './booker.ts';
import { activeSetup, type BookingSetup, bookingSetupsPath } from './booking-setup.ts';
import { type Court, courtsPath } from './court-record.ts';
import { type RecurringBooking, recurringBookingsPath } from './recurring-bookings.ts';
import { type BookingsByDay, bookingsPath } from './slots/booked-slots.ts';
import { type PriceBand, priceBandsPath, type TimedPriceBand } from './slots/slot-prices.ts';

/** Something that is played at a venue, with the courts that can be booked for it. */
interface CourtActivity extends ActivityKeys {
  readonly name: string;
  readonly courts: readonly WithKey<Court>[];
}

/** What the club's records say of its courts and tables, as it changes. */
@Injectable({ providedIn: 'root' })
export class Courts {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestCourtbooking);

  /** Those that can be booked. */
  active(activity: ActivityKeys): Observable<WithKey<Court>[]> {
    const query = { orderByChild: 'IsActive', equalTo: true };
    return this.firebase
      .getAllWithQuery<Court>(courtsPath(activity), query)
      .pipe(map((courts) => courts.map(readCourt)));
  }

  /** All activities of a venue, also those without a court. */
  atVenue(ParentClubKey: string, ClubKey: string): Observable<CourtActivity[]> {
    return this.firebase.getAll<Activity>(activitiesPath(ParentClubKey, ClubKey)).pipe(
      switchMap((activities) => {
        const reads = activities.map(({ $key: ActivityKey, ActivityName }) => {
          const activity = { ParentClubKey, ClubKey, ActivityKey, name: asText(ActivityName) };
          return this.active(activity).pipe(map((courts) => ({ ...activity, courts })));
        });
        return reads.length ? combineLatest(reads) : of([]);
      }),
    );
  }

  /** How the activity is booked at its venue; no value where the club hasn't set that up. */
  setup(activity: ActivityKeys): Observable<BookingSetup | undefined> {
    const query = { orderByChild: 'ClubKey', equalTo: activity.ClubKey };
    return this.firebase
      .getAllWithQuery<BookingSetup>(bookingSetupsPath(activity), query)
      .pipe(map(activeSetup));
  }

  /**
   * What the person may book, first by how they signed up, then by their record, or by `otherwise`
   * where there is none.
   */
  booker(person: PersonKeys, otherwise?: BookerRecord): Observable<Booker> {
    const { kind } = person;
    if (kind !== 'member') return of(bookerOf(kind));
    return this.firebase
      .live<BookerRecord>(personPath(person))
      .pipe(map((record) => bookerOf(kind, record ?? otherwise)));
  }

  bookings(court: WithKey<Court>): Observable<BookingsByDay | null> {
    return this.firebase.live(bookingsPath(court));
  }

  recurring(activity: ActivityKeys, courtKey: string): Observable<WithKey<RecurringBooking>[]> {
    const query = { orderByChild: 'CourtKey', equalTo: courtKey };
    return this.firebase
      .getAllWithQuery<RecurringBooking>(recurringBookingsPath(activity), query)
      .pipe(map((bookings) => bookings.filter(({ IsActive }) => IsActive === true)));
  }

  /** Prices of whole weekdays, for tables. */
  priceBands(activity: ActivityKeys): Observable<WithKey<PriceBand>[]> {
    const query = { orderByChild: 'ClubKey', equalTo: activity.ClubKey };
    return this.firebase.getAllWithQuery(priceBandsPath(activity), query);
  }

  /** Prices by the time of day, for courts. Without an answer nothing is known of the prices. */
  timedPriceBands(
    court: WithKey<Court>,
    isMember: boolean,
  ): Observable<readonly TimedPriceBand[] | undefined> {
    const answer = this.nest.priceBands<TimedPriceBand>({
      activityKey: court.ActivityKey,
      courtKey: court.$key,
      clubKey: court.ClubKey,
      parentKey: court.ParentClubkey,
      isMember: `${isMember}`,
    });
    return from(answer).pipe(map(({ data }) => data ?? undefined));
  }
}

function readCourt(court: WithKey<Court>): WithKey<Court> {
  return {
    ...parseRecord(court, { Surface: asText, Floor: asText }),
    CourtName: asText(court.CourtName),
  };
}
