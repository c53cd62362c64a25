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
import type { BookingSetup } from '../booking-setup.ts';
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
import { memberAt, slotQuery, slotsFromResponse } from './slot-search.ts';

/** A court with its slots of the day. */
export interface CourtColumn {
  readonly court: WithKey<Court>;
  readonly slots: readonly CourtSlot[];
}

/** Days. Those after them are in the calendar. */
const LONGEST_ROW = 28;

/**
 * The courts of an activity at a venue on one day, as the platform's service prices them for the
 * member. Whoever shows them provides it. Each choice begins anew what follows from it, and late
 * answers to an earlier one are not heard.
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
        // All that follows can be asked at once: the venues are hardly ever others than last time.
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
  /** At first one that has a court. */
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

  /** Who books; no value until the record has been read. */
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
    this.activity() && this.setup.state() === 'answered'
      ? earliestDay(this.setup(), this.today())
      : undefined,
  );
  /** The first one that can be booked, until the member chooses another or that one is over. */
  readonly day = linkedSignal<CalendarDay | undefined, CalendarDay | undefined>({
    source: this.earliest,
    computation: (earliest, before) =>
      before?.value && before.value >= this.today() ? before.value : earliest,
  });
  /** All that the member can book, as far as a row of days goes. */
  readonly days = computed<readonly CalendarDay[]>(() => {
    const [earliest, setup, booker] = [this.earliest(), this.setup(), this.booker()];
    if (!earliest || !setup || !booker) return [];
    return Array.from({ length: LONGEST_ROW }, (_, index) => addDays(earliest, index)).filter(
      (day) => isWithinAdvanceLimit(day, setup, booker),
    );
  });
  /** Why a day that was tapped could not be chosen. */
  private readonly error = linkedSignal<string | undefined>(() => {
    const [day, earliest] = [this.day(), this.earliest()];
    return day && earliest && tooEarlyReason(day, earliest);
  });

  /** What the service is asked; another question makes the answer before worthless. */
  readonly search = computed(() => {
    const [activity, day, isMember] = [this.activity(), this.day(), this.isMember()];
    if (!this.member || !activity?.courts.length || !day || !this.earliest()) return undefined;
    if (isMember === undefined || tooEarlyReason(day, this.earliest()!)) return undefined;
    return { activity, day, isMember, group: this.group(), member: this.member };
  });
  private readonly isMember = computed(() => this.booker()?.isMember);

  readonly answer = liveRead(() => {
    const question = this.search();
    return (
      question &&
      defer(() => this.nest.slots<BookingSetup>(slotQuery(question))).pipe(map(slotsFromResponse))
    );
  });
  /** How the courts of the day are booked. */
  readonly rules = computed(() => this.answer()?.bookingDetails);

  /** In place of the slots. */
  readonly message = computed(() => {
    const [answer, day, booker] = [this.answer(), this.day(), this.booker()];
    if (this.error() || !answer || !day || !booker) return this.error();
    if (!answer.bookingDetails) return 'No Booking Setup';
    return isWithinAdvanceLimit(day, answer.bookingDetails, booker) ? undefined : TOO_FAR_AHEAD;
  });
  readonly columns = derivedRead<readonly CourtColumn[]>(
    () => {
      const slots = this.message() === undefined ? this.answer()?.allCourtSlots : undefined;
      return this.courts().flatMap((court) => {
        const own = slots?.[court.$key];
        return own ? [{ court, slots: own.slots ?? [] }] : [];
      });
    },
    () => combinedState(this.venues, this.activities, this.setup, this.booker, this.answer),
  );

  /** Minutes that the member has booked already. The latest that are known count. */
  readonly booked = {
    inAll: latestMinutes(() => {
      const member = this.whose(this.activity());
      return member && (() => this.nest.bookedInAll(member));
    }),
    onDay: latestMinutes(() => {
      const { activity, day } = this.search() ?? {};
      const member = this.whose(activity);
      return member && day && (() => this.nest.bookedOn(day, member));
    }),
  };

  /** A day that can't be booked only says why. */
  choose(day: CalendarDay): void {
    const error = tooEarlyReason(day, this.earliest() ?? day);
    if (!error) this.day.set(day);
    this.error.set(error);
  }

  private whose(activity: ActivityKeys | undefined) {
    return this.member && activity && memberAt(activity, this.member);
  }
}

/** Asked again when the member comes back, perhaps from cancelling a booking. */
function latestMinutes(
  ask: () => (() => Promise<NestResponse<BookedTime | null>>) | '' | undefined,
): Signal<number> {
  const visits = injectPageRevisits().pipe(startWith(undefined));
  const minutes = toObservable(computed(ask)).pipe(
    switchMap((asked) => (asked ? visits.pipe(switchMap(asked), retryOnRevisit()) : EMPTY)),
    map(({ data }) => Number(data?.totalBookingTimeInMin) || 0),
  );
  return toSignal(minutes, { initialValue: 0 });
}
