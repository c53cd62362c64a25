import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { defer, map } from 'rxjs';
import { addDays, type CalendarDay, today } from '../../../services/calendar/calendar-day.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import { combinedState, derivedRead, liveRead } from '../../../services/cloud/live-read.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { NestCourtbooking } from '../../../services/web/nest/nest-courtbooking.ts';
import { bookerOf } from '../booker.ts';
import { Courts } from '../courts.ts';
import type { CourtColumn } from '../slots/court-day.ts';
import { liveSlots } from '../slots/live-slots.ts';
import { memberAt, type SlotSearch } from '../slots/slot-search.ts';
import { ALL_AREAS, areasOf, matchingTables } from './matching-tables.ts';
import { RestaurantVenue } from './restaurant-venue.ts';

const DAYS_IN_ROW = 7;

/**
 * The tables that suit the member on one day, with prices from the platform's service. The
 * component that shows them provides this service and its `RestaurantVenue`. Late responses for an
 * earlier choice are ignored.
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
  /** The minimum number of seats. */
  readonly seats = signal(2);

  private readonly matching = computed(() => {
    const { activity, tables = [] } = this.restaurant.activityWithTables() ?? {};
    return { activity, tables: matchingTables(tables, this.area(), this.seats()) };
  });
  /** The matching tables, including those without a slot on the day. */
  readonly tables = computed(() => this.matching().tables);
  private readonly today = injectToday();
  /** Returns to today when the tables change, and once the shown day has passed. */
  private readonly shownDays = linkedSignal<
    { readonly matching: object; readonly today: CalendarDay },
    { readonly first: CalendarDay; readonly day: CalendarDay }
  >({
    source: () => ({ matching: this.matching(), today: this.today() }),
    computation: ({ matching, today }, before) => {
      const { first, day } = before?.value ?? { first: today, day: '' };
      return matching === before?.source.matching && day >= today
        ? { first: first < today ? today : first, day }
        : { first: today, day: today };
    },
  });
  readonly day = computed(() => this.shownDays().day);
  private readonly isPast = computed(() => this.day() < this.today());
  readonly days = computed<readonly CalendarDay[]>(() =>
    this.restaurant.tables().length
      ? Array.from({ length: DAYS_IN_ROW }, (_, index) => addDays(this.shownDays().first, index))
      : [],
  );

  /** Undefined until the member's record has loaded. */
  readonly booker = liveRead(() => {
    const { member } = this.restaurant;
    return member && this.courts.booker(member).pipe(retryOnRevisit(bookerOf(member.kind)));
  });
  private readonly isMember = computed(() => this.booker()?.isMember);

  /** The search for slots. When it changes, the response to the previous one no longer counts. */
  readonly search = computed<SlotSearch | undefined>(() => {
    const { activity, tables } = this.matching();
    const [{ member }, day, isMember] = [this.restaurant, this.day(), this.isMember()];
    if (!member || !activity || !tables.length || isMember === undefined) return undefined;
    return this.isPast() ? undefined : { activity, day, isMember, group: 'all', member };
  });
  private readonly response = liveSlots(this.search);
  readonly rules = computed(() => this.response()?.bookingDetails ?? this.restaurant.setup());

  /** Leaves out tables without a slot on the day. */
  readonly columns = derivedRead<readonly CourtColumn[]>(
    () =>
      this.tables().flatMap((court) => {
        const slots = this.response()?.allCourtSlots?.[court.$key]?.slots ?? [];
        return slots.length ? [{ court, slots }] : [];
      }),
    () => combinedState(this.restaurant.tables, this.booker, this.response),
  );

  /** Minutes that the member has already booked on the day. Undefined until they have loaded. */
  private readonly booked = liveRead(() => {
    const { activity, day, member } = this.search() ?? {};
    return (
      activity &&
      day &&
      member &&
      defer(() => this.nest.bookedTimeOnDay(day, memberAt(activity, member))).pipe(
        map(({ data }) => Number(data?.totalBookingTimeInMin ?? 0)),
      )
    );
  });

  /** Undefined if the member can book a table on the day. */
  notBookableReason(): string | undefined {
    const rules = this.rules();
    if (!rules) return 'The slot is not available';
    return Number(rules.CourtDuration) > (this.booked() ?? NaN)
      ? undefined
      : 'You already have an active booking on the selected day.';
  }

  /** `first` is the first day in the row of days. By default, the row doesn't change. */
  show(day: CalendarDay, first = this.shownDays().first): void {
    this.shownDays.set({ first, day });
    if (day < today() && this.tables().length) {
      this.overlays.toast("You can't book days in the past.", { duration: 3000 });
    }
  }

  addSeat(): void {
    this.seats.update((seats) => seats + 1);
  }

  removeSeat(): void {
    if (this.seats() > 1) this.seats.update((seats) => seats - 1);
    else this.overlays.toast('Capacity should be at least 1', { duration: 3000 });
  }
}
