import { computed, inject, Injectable, signal } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { combineLatest, EMPTY, map, type Observable, startWith, switchMap } from 'rxjs';
import { today } from '../../../services/calendar/calendar-day.ts';
import { injectNow, injectReturns } from '../../../services/calendar/current-time.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import type { BookedTime, MemberAtVenue } from '../../../services/web/nest/court-requests.ts';
import { NestCourtbooking } from '../../../services/web/nest/nest-courtbooking.ts';
import type { NestResponse } from '../../../services/web/nest/nest-requests.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import type { Booker } from '../booker.ts';
import { limitReachedReason } from '../booking-limits.ts';
import { type BookingRules, bookingRules, slotMinutes } from '../booking-setup.ts';
import { activityOf } from '../court-record.ts';
import { Courts, type PricedCourt } from '../courts.ts';
import { minutesOfCourts, minutesOfTables } from './booked-minutes.ts';
import { courtSlots, type DaySlots, daysOfSlots, tableSlots } from './day-slots.ts';

interface BookableDays {
  readonly booker: Booker;
  readonly rules: BookingRules;
  readonly days: readonly DaySlots[];
}

/**
 * The days of one court or table, and how much of them the member can book. `<club-day-grid>`
 * provides it.
 */
@Injectable()
export class CourtCalendar {
  private readonly courts = inject(Courts);
  private readonly member = inject(SignedInMember).person();
  private readonly nest = inject(NestCourtbooking);
  private readonly now = toObservable(injectNow());
  private readonly visits = injectReturns().pipe(startWith(undefined));

  private readonly source = signal<() => PricedCourt | undefined>(() => undefined);
  private readonly shown = computed(() => this.source()());

  /**
   * Loads everything together, so that no slot shows as free before its price and bookings are
   * known.
   */
  readonly grid = liveRead(() => {
    const [shown, member] = [this.shown(), this.member];
    // The phone works out the prices here, so someone without a record must not get members'
    // prices.
    return (
      shown &&
      member &&
      this.courts.booker(member, {}).pipe(switchMap((booker) => this.bookable(shown, booker)))
    );
  });

  private readonly bookedInAll = this.booked((at) => this.nest.bookedTimeAtVenue(at));
  /** Only needed for tables. */
  private readonly bookedToday = this.booked((at, { court, isTable }) =>
    isTable ? this.nest.bookedTimeOfCourt(court.$key, Date.parse(today()), at) : undefined,
  );

  /** Call this once. `source` reads signals, so the court can change. */
  setCourt(source: () => PricedCourt | undefined): void {
    this.source.set(source);
  }

  /** Why the member can't hold another slot on that day, or undefined if they can. */
  notBookableReason(day: number, held: readonly { readonly day: number }[]): string | undefined {
    const rules = this.grid()?.rules ?? bookingRules();
    const heldDays = held.map((one) => one.day);
    const wanted = { day, heldDays, minutes: slotMinutes(rules) || NaN };
    return limitReachedReason(
      { onDay: rules.MaxBookingLimit, inAll: rules.MaxBookingForTotaldays },
      this.shown()?.isTable
        ? minutesOfTables(wanted, this.bookedInAll(), this.bookedToday())
        : minutesOfCourts(wanted, this.bookedInAll()),
    );
  }

  private bookable(shown: PricedCourt, booker: Booker): Observable<BookableDays> {
    const { court, isTable } = shown;
    const activity = activityOf(court);
    return combineLatest({
      setup: this.courts.setup(activity),
      recurring: this.courts.recurring(activity, court.$key),
      bookings: this.courts.bookings(court),
      priceOf: this.courts.slotPrices(shown, booker.isMember),
      now: this.now,
    }).pipe(
      map(({ setup, now, ...plan }) => {
        const rules = bookingRules(setup);
        const kind = isTable ? tableSlots : courtSlots;
        const minutes = slotMinutes(rules);
        const days = daysOfSlots(
          { ...plan, kind, court, minutes },
          rules.AdvanceBookingAllowed,
          now,
        );
        return { booker, rules, days };
      }),
    );
  }

  /** Sends the request again at each visit. Until the response arrives, the previous one counts. */
  private booked(
    request: (
      at: MemberAtVenue,
      shown: PricedCourt,
    ) => Promise<NestResponse<BookedTime | null>> | undefined,
  ) {
    return liveRead(() => {
      const [shown, member] = [this.shown(), this.member];
      if (!shown || !member) return undefined;
      const { ClubKey: clubKey, ParentClubkey: parentClubKey } = shown.court;
      const at = { memberKey: member.memberKey, clubKey, parentClubKey };
      return this.visits.pipe(
        switchMap(() => request(at, shown) ?? EMPTY),
        map(({ data }) => data ?? undefined),
      );
    });
  }
}
