import { computed, inject, Injectable, linkedSignal, type Signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { defer, EMPTY, map, startWith, switchMap } from 'rxjs';
import { addDays, type CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { combinedState, derivedRead, liveRead } from '../../../services/cloud/live-read.ts';
import { ReadCache } from '../../../services/cloud/read-cache.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { injectPageRevisits } from '../../../services/navigation/page-visits.ts';
import type { BookedTime, CourtSlot } from '../../../services/web/nest/court-requests.ts';
import { NestCourtbooking } from '../../../services/web/nest/nest-courtbooking.ts';
import type { NestResponse } from '../../../services/web/nest/nest-requests.ts';
import { NestSuperadmin } from '../../../services/web/nest/nest-superadmin.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import type { ActivityKeys } from '../../payment/method/payment-setup.ts';
import { bookerOf } from '../booker.ts';
import type { Court } from '../court-record.ts';
import { Courts } from '../courts.ts';
import { isRestaurant } from '../restaurant/restaurant.ts';
import { allCourts, courtGroups } from '../surfaces.ts';
import {
  earliestDay,
  isWithinAdvanceLimit,
  TOO_FAR_AHEAD,
  tooEarlyReason,
} from './bookable-days.ts';
import { liveSlots } from './live-slots.ts';
import { memberAt, type SlotSearch } from './slot-search.ts';

/** A court with its slots on one day. */
export interface CourtColumn {
  readonly court: WithKey<Court>;
  readonly slots: readonly CourtSlot[];
}

/** The row shows this many days at most. Later ones are in the calendar. */
const MAX_DAYS_IN_ROW = 28;

/**
 * The courts of an activity at a venue on one day, with the member's prices from the platform's
 * service. The component that shows them provides it. Each choice resets those that depend on it.
 * Late responses for an earlier choice are ignored.
 */
@Injectable()
export class CourtDay {
  private readonly courtReads = inject(Courts);
  private readonly nest = inject(NestCourtbooking);
  private readonly superadmin = inject(NestSuperadmin);
  private readonly readCache = inject(ReadCache);
  readonly member = inject(SignedInMember).person();

  readonly venues = liveRead(() => {
    const { parentClubKey } = this.member ?? {};
    return (
      parentClubKey &&
      defer(() => this.superadmin.venues(parentClubKey)).pipe(
        map(({ data }) => data ?? []),
        // The venues hardly ever change. With the cached ones, the requests below can start at
        // once.
        this.readCache.cachedFirst('CourtVenues'),
      )
    );
  });
  readonly venueKey = linkedSignal<readonly { ClubKey: string }[] | undefined, string>({
    source: this.venues,
    computation: (venues, before) =>
      (venues?.find(({ ClubKey }) => ClubKey === before?.value) ?? venues?.[0])?.ClubKey ?? '',
  });

  readonly activities = liveRead(() => {
    const venue = this.venueKey();
    return this.member && venue
      ? this.courtReads.atVenue(this.member.parentClubKey, venue)
      : undefined;
  });
  /** Initially the first activity that has a court. */
  readonly activityKey = linkedSignal<ReturnType<typeof this.activities>, string>({
    source: this.activities,
    computation: (activities, before) =>
      (
        activities?.find(({ ActivityKey }) => ActivityKey === before?.value) ??
        activities?.find(({ courts }) => courts.length > 0) ??
        activities?.[0]
      )?.ActivityKey ?? '',
  });
  readonly activity = computed(() =>
    this.activities()?.find(({ ActivityKey }) => ActivityKey === this.activityKey()),
  );
  readonly courts = computed(() => this.activity()?.courts ?? []);

  readonly groups = computed(() => courtGroups(this.courts(), isRestaurant(this.activityKey())));
  readonly group = linkedSignal({ source: this.groups, computation: () => allCourts.value });

  /** Undefined until the member's record has loaded. */
  readonly booker = liveRead(() => {
    const { member } = this;
    return member && this.courtReads.booker(member).pipe(retryOnRevisit(bookerOf(member.kind)));
  });

  private readonly setup = liveRead(() => {
    const activity = this.activity();
    return activity && this.courtReads.setup(activity);
  });
  private readonly today = injectToday();
  private readonly earliest = computed(() =>
    this.activity() && this.setup.state() === 'loaded'
      ? earliestDay(this.setup(), this.today())
      : undefined,
  );
  /**
   * The first bookable day, until the member chooses another. Once that one can't be booked any
   * more, the first again.
   */
  readonly day = linkedSignal<CalendarDay | undefined, CalendarDay | undefined>({
    source: this.earliest,
    computation: (earliest, before) =>
      before?.value && before.value >= (earliest ?? this.today()) ? before.value : earliest,
  });
  /** The days that the member can book, as many as fit into the row. */
  readonly days = computed<readonly CalendarDay[]>(() => {
    const [earliest, setup, booker] = [this.earliest(), this.setup(), this.booker()];
    if (!earliest || !setup || !booker) return [];
    return Array.from({ length: MAX_DAYS_IN_ROW }, (_, index) => addDays(earliest, index)).filter(
      (day) => isWithinAdvanceLimit(day, setup, booker),
    );
  });
  /** Why the day that the member tapped can't be booked. */
  private readonly error = linkedSignal<string | undefined>(() => {
    const [day, earliest] = [this.day(), this.earliest()];
    return day && earliest && tooEarlyReason(day, earliest);
  });

  /** A signal of its own, so that midnight doesn't change the search for a later day. */
  private readonly isBookableDay = computed(() => {
    const [day, earliest] = [this.day(), this.earliest()];
    return !!day && !!earliest && !tooEarlyReason(day, earliest);
  });
  /** The search for slots. When it changes, the response to the previous one no longer counts. */
  readonly search = computed<SlotSearch | undefined>(() => {
    const [activity, day, isMember] = [this.activity(), this.day(), this.isMember()];
    if (!this.member || !activity?.courts.length || !day || !this.isBookableDay()) return undefined;
    if (isMember === undefined) return undefined;
    return { activity, day, isMember, group: this.group(), member: this.member };
  });
  private readonly isMember = computed(() => this.booker()?.isMember);

  private readonly response = liveSlots(this.search);
  readonly rules = computed(() => this.response()?.bookingDetails);

  /** Shown instead of the slots. */
  readonly message = computed(() => {
    const [response, day, booker] = [this.response(), this.day(), this.booker()];
    if (this.error() || !response || !day || !booker) return this.error();
    if (!response.bookingDetails) return 'No Booking Setup';
    return isWithinAdvanceLimit(day, response.bookingDetails, booker) ? undefined : TOO_FAR_AHEAD;
  });
  readonly columns = derivedRead<readonly CourtColumn[]>(
    () => {
      const slots = this.message() === undefined ? this.response()?.allCourtSlots : undefined;
      return this.courts().flatMap((court) => {
        const own = slots?.[court.$key];
        return own ? [{ court, slots: own.slots ?? [] }] : [];
      });
    },
    () => combinedState(this.venues, this.activities, this.setup, this.booker, this.response),
  );

  /**
   * Minutes that the member has already booked. The previous values count until new ones have
   * loaded.
   */
  readonly booked = {
    inAll: latestMinutes(() => {
      const member = this.memberParams(this.activity());
      return member && (() => this.nest.totalBookedTime(member));
    }),
    onDay: latestMinutes(() => {
      const { activity, day } = this.search() ?? {};
      const member = this.memberParams(activity);
      return member && day && (() => this.nest.bookedTimeOnDay(day, member));
    }),
  };

  /** If the day can't be booked, the chosen one stays and the page shows why. */
  choose(day: CalendarDay): void {
    const error = tooEarlyReason(day, this.earliest() ?? day);
    if (!error) this.day.set(day);
    this.error.set(error);
  }

  private memberParams(activity: ActivityKeys | undefined) {
    return this.member && activity && memberAt(activity, this.member);
  }
}

/**
 * Sends the request again when the member returns to the page. They may have cancelled a booking.
 */
function latestMinutes(
  createRequest: () => (() => Promise<NestResponse<BookedTime | null>>) | '' | undefined,
): Signal<number> {
  const visits = injectPageRevisits().pipe(startWith(undefined));
  const minutes = toObservable(computed(createRequest)).pipe(
    switchMap((request) => (request ? visits.pipe(switchMap(request), retryOnRevisit()) : EMPTY)),
    map(({ data }) => Number(data?.totalBookingTimeInMin) || 0),
  );
  return toSignal(minutes, { initialValue: 0 });
}
