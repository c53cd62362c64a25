import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { defer, map } from 'rxjs';
import { addDays, type CalendarDay, today } from '../../../services/calendar/calendar-day.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import { combinedState, derivedRead, liveRead } from '../../../services/cloud/live-read.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { NestCourtbooking } from '../../../services/web/nest/nest-courtbooking.ts';
import { bookerOf } from '../booker.ts';
import type { BookingSetup } from '../booking-setup.ts';
import { Courts } from '../courts.ts';
import type { CourtColumn } from '../slots/court-day.ts';
import { memberAt, slotQuery, type SlotSearch, slotsFromResponse } from '../slots/slot-search.ts';
import { ALL_AREAS, areasOf, matchingTables } from './matching-tables.ts';
import { RestaurantVenue } from './restaurant-venue.ts';

const DAYS_IN_ROW = 7;

/**
 * The tables that suit the member on one day, as the platform's service prices them. Whoever shows
 * them provides it with its `RestaurantVenue`. Late answers to an earlier choice are not heard.
 */
@Injectable()
export class TableDay {
  private readonly restaurant = inject(RestaurantVenue);
  private readonly courts = inject(Courts);
  private readonly nest = inject(NestCourtbooking);
  private readonly overlays = inject(Overlays);

  readonly areas = computed(() => areasOf(this.restaurant.tables()));
  readonly area = linkedSignal<readonly string[], string>({
    source: this.areas,
    computation: (areas, before) => areas.find((area) => area === before?.value) ?? ALL_AREAS,
  });
  /** How many at least have to find a seat. */
  readonly seats = signal(2);

  private readonly suiting = computed(() => {
    const { activity, tables = [] } = this.restaurant.activityWithTables() ?? {};
    return { activity, tables: matchingTables(tables, this.area(), this.seats()) };
  });
  /** Those that show, as far as they have a slot on the day. */
  readonly tables = computed(() => this.suiting().tables);
  private readonly today = injectToday();
  /** Other tables begin with today, and so does another day. */
  private readonly shown = linkedSignal<unknown, { first: CalendarDay; day: CalendarDay }>({
    source: () => [this.suiting(), this.today()],
    computation: () => ({ first: today(), day: today() }),
  });
  readonly day = computed(() => this.shown().day);
  readonly days = computed<readonly CalendarDay[]>(() =>
    this.restaurant.tables().length
      ? Array.from({ length: DAYS_IN_ROW }, (_, index) => addDays(this.shown().first, index))
      : [],
  );

  /** Who books; no value until the record has been read. */
  readonly booker = liveRead(() => {
    const { member } = this.restaurant;
    return member && this.courts.booker(member).pipe(retryOnRevisit(bookerOf(member.kind)));
  });
  private readonly isMember = computed(() => this.booker()?.isMember);

  /** What the service is asked; another question makes the answer before worthless. */
  readonly search = computed<SlotSearch | undefined>(() => {
    const { activity, tables } = this.suiting();
    const [{ member }, { day }, isMember] = [this.restaurant, this.shown(), this.isMember()];
    if (!member || !activity || !tables.length || isMember === undefined) return undefined;
    return day < today() ? undefined : { activity, day, isMember, group: 'all', member };
  });
  private readonly answer = liveRead(() => {
    const search = this.search();
    return (
      search &&
      defer(() => this.nest.slots<BookingSetup>(slotQuery(search))).pipe(map(slotsFromResponse))
    );
  });
  readonly rules = computed(() => this.answer()?.bookingDetails ?? this.restaurant.setup());

  /** A table without a slot on the day doesn't show. */
  readonly columns = derivedRead<readonly CourtColumn[]>(
    () =>
      this.tables().flatMap((court) => {
        const slots = this.answer()?.allCourtSlots?.[court.$key]?.slots ?? [];
        return slots.length ? [{ court, slots }] : [];
      }),
    () => combinedState(this.restaurant.tables, this.booker, this.answer),
  );

  /** Minutes that the member has booked on the day already; no value until they are known. */
  private readonly booked = liveRead(() => {
    const { activity, day, member } = this.search() ?? {};
    return (
      activity &&
      day &&
      member &&
      defer(() => this.nest.bookedOn(day, memberAt(activity, member))).pipe(
        map(({ data }) => Number(data?.totalBookingTimeInMin ?? 0)),
      )
    );
  });

  /** Why the member can't have a table on the day; none where nothing is against it. */
  notBookableReason(): string | undefined {
    const rules = this.rules();
    if (!rules) return 'The slot is not available';
    return Number(rules.CourtDuration) > (this.booked() ?? NaN)
      ? undefined
      : 'You already an active booking on the selected day.';
  }

  /** The row of days begins with `first`, or stays as it is. */
  show(day: CalendarDay, first = this.shown().first): void {
    this.shown.set({ first, day });
    if (day < today() && this.tables().length) {
      this.overlays.toast("can't able to for past days.", { duration: 3000 });
    }
  }

  addSeat(): void {
    this.seats.update((seats) => seats + 1);
  }

  removeSeat(): void {
    if (this.seats() > 1) this.seats.update((seats) => seats - 1);
    else this.overlays.toast('Min capacity should be atleast 1', { duration: 3000 });
  }
}
