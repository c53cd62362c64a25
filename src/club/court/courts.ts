/*
 * Combines database reads and a call to the platform's service into observables about courts. The
 * paths come from the activity, the court or the person, and the results pass through helpers that
 * choose or convert records. `atVenue` builds on `active`, so courts look the same from either.
 * `slotPrices` takes one of two routes, depending on whether the court is a table. The class keeps
 * no state of its own between calls.
 */
import { inject, Injectable } from '@angular/core';
import { combineLatest, defer, map, type Observable, of, switchMap } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { NestCourtbooking } from '../../services/web/nest/nest-courtbooking.ts';
import { type PersonKeys, personPath } from '../member/person-record.ts';
import type { ActivityKeys } from '../payment/method/payment-setup.ts';
import { activitiesPath, type Activity } from '../venue/activity-record.ts';
import { type Booker, bookerOf, type BookerRecord } from './booker.ts';
import { activeSetup, type BookingSetup, bookingSetupsPath } from './booking-setup.ts';
import { activityOf, type Court, courtsPath } from './court-record.ts';
import { type RecurringBooking, recurringBookingsPath } from './recurring-bookings.ts';
import { type BookingsByDay, bookingsPath } from './slots/booked-slots.ts';
import {
  type PriceBand,
  priceBandsPath,
  pricesByTime,
  pricesByWeekday,
  type SlotPrice,
  type TimedPriceBand,
  weekdayPrices,
} from './slots/slot-prices.ts';

/** An activity at a venue, with the courts that can be booked for it. */
interface CourtActivity extends ActivityKeys {
  readonly name: string;
  readonly courts: readonly WithKey<Court>[];
}

/** Tables have one price for each weekday, courts have prices for times of day. */
export interface PricedCourt {
  readonly court: WithKey<Court>;
  readonly isTable: boolean;
}

/** Live reads of the club's courts and tables, with the rules and prices for booking them. */
@Injectable({ providedIn: 'root' })
export class Courts {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestCourtbooking);

  active(activity: ActivityKeys): Observable<WithKey<Court>[]> {
    // The comparison is with the boolean, so a court whose `IsActive` is missing or the text
    // "true" isn't found.
    const query = { orderByChild: 'IsActive', equalTo: true };
    return this.firebase
      .getAllWithQuery<Court>(courtsPath(activity), query)
      .pipe(map((courts) => courts.map(readCourt)));
  }

  /** Includes activities without a court. */
  atVenue(ParentClubKey: string, ClubKey: string): Observable<CourtActivity[]> {
    return this.firebase.getAll<Activity>(activitiesPath(ParentClubKey, ClubKey)).pipe(
      switchMap((activities) => {
        // One read for each activity. When the list of activities changes, `switchMap` drops these
        // reads and starts new ones, so courts of a removed activity don't linger.
        const reads = activities.map(({ $key: ActivityKey, ActivityName }) => {
          const activity = { ParentClubKey, ClubKey, ActivityKey, name: asText(ActivityName) };
          return this.active(activity).pipe(map((courts) => ({ ...activity, courts })));
        });
        // `combineLatest` of an empty array completes without a value, so a venue without
        // activities would never get a list. Otherwise, the first list comes once the courts of
        // each activity have been read.
        return reads.length ? combineLatest(reads) : of([]);
      }),
    );
  }

  /** Undefined if the club hasn't set up booking for this activity. */
  setup(activity: ActivityKeys): Observable<BookingSetup | undefined> {
    const query = { orderByChild: 'ClubKey', equalTo: activity.ClubKey };
    return this.firebase
      .getAllWithQuery<BookingSetup>(bookingSetupsPath(activity), query)
      .pipe(map(activeSetup));
  }

  /**
   * Uses a member's record, or `fallback` if there is none. For others, only how they signed up
   * counts.
   */
  booker(person: PersonKeys, fallback?: BookerRecord): Observable<Booker> {
    const { kind } = person;
    // Others need no database read: they get one value, and `fallback` is ignored.
    if (kind !== 'member') return of(bookerOf(kind));
    return this.firebase
      .live<BookerRecord>(personPath(person))
      .pipe(map((record) => bookerOf(kind, record ?? fallback)));
  }

  bookings(court: WithKey<Court>): Observable<BookingsByDay | null> {
    return this.firebase.live(bookingsPath(court));
  }

  recurring(activity: ActivityKeys, courtKey: string): Observable<WithKey<RecurringBooking>[]> {
    const query = { orderByChild: 'CourtKey', equalTo: courtKey };
    // A Realtime Database query can order by only one child, here the court, so inactive bookings
    // are dropped after the read. A missing `IsActive` counts as inactive.
    return this.firebase
      .getAllWithQuery<RecurringBooking>(recurringBookingsPath(activity), query)
      .pipe(map((bookings) => bookings.filter(({ IsActive }) => IsActive === true)));
  }

  /** Fails if the prices are unknown. Otherwise, the court would look free of charge. */
  slotPrices({ court, isTable }: PricedCourt, isMember: boolean): Observable<SlotPrice> {
    // Table prices come from all the bands that the club has for the activity, and follow later
    // changes to them. Court prices come from a request for this one court.
    if (isTable) {
      const bands = this.priceBands(activityOf(court));
      return bands.pipe(map((all) => pricesByWeekday(weekdayPrices(all, isMember))));
    }
    // `defer` makes the call on subscription, not when `slotPrices` is called, and makes it again
    // for each new subscription.
    return defer(() => this.timedPriceBands(court, isMember)).pipe(
      map(({ data }) => {
        // An error thrown inside `map` reaches the subscriber as a failure of the observable.
        if (!data) throw new Error(`The prices of ${court.CourtName} are unknown`);
        return pricesByTime(data);
      }),
    );
  }

  private priceBands(activity: ActivityKeys): Observable<WithKey<PriceBand>[]> {
    const query = { orderByChild: 'ClubKey', equalTo: activity.ClubKey };
    return this.firebase.getAllWithQuery(priceBandsPath(activity), query);
  }

  private timedPriceBands(court: WithKey<Court>, isMember: boolean) {
    return this.nest.priceBands<TimedPriceBand>({
      activityKey: court.ActivityKey,
      courtKey: court.$key,
      clubKey: court.ClubKey,
      parentKey: court.ParentClubkey,
      isMember: `${isMember}`,
    });
  }
}

/**
 * `CourtName` comes after the spread, so its text form replaces whatever the parsed record has
 * under that name.
 */
function readCourt(court: WithKey<Court>): WithKey<Court> {
  return {
    ...parseRecord(court, { Surface: asText, Floor: asText }),
    CourtName: asText(court.CourtName),
  };
}
