/*
 * Turns the short description of a group session into the record that the app reads. The meeting
 * dates come from datesOf, which picks the matching weekdays between two dates, and they set the
 * start of the session. For one payment option, weeklyDates also adds a list with an entry for
 * each date and its price. Fields are merged from general to specific, so a course can override
 * what is derived here.
 */
import type { Session } from '../../../src/club/session/session-record.ts';
import { endTime } from '../../../src/club/session/session-texts.ts';
import { daysBetween, weeksSpanned } from '../../../src/services/calendar/calendar-day.ts';
import type { Json } from '../../database/record-tree.ts';
import { type Category, categoryNames } from '../activities.ts';
import type { DemoCoach } from '../coaches.ts';
import { daysFrom, isoDate, mondayBefore, weekday } from '../days.ts';
import { demoKeys } from '../keys.ts';
import { listOf, type Stored } from '../records.ts';

/** `payment` adds the fields of a payment plan. */
interface Course {
  /**
   * Also the key under which the caller finds the session, since the record itself doesn't hold
   * it.
   */
  readonly key: string;
  readonly name: string;
  readonly venue: string;
  readonly coach: DemoCoach;
  readonly category: Category;
  /**
   * The name of a level in the category's `levels`, not its key. Left out, the record has no
   * subcategory.
   */
  readonly level?: string;
  /** Such as "Tue,Thu". */
  readonly days: string;
  readonly time: string;
  readonly minutes: number;
  readonly dates: Dates;
  /** Without it, nobody can enrol. Weekly sessions have their own limit instead. */
  readonly places?: number;
  readonly comments?: string;
  /**
   * Holds the plan's PaymentOption. The value 102 makes demoSession add the dates of a weekly
   * session, which then take their prices from these fields unless `again` has one.
   */
  readonly payment: SessionFields;
  /** For weekly sessions that meet twice a day. Members can book each half on its own. */
  readonly again?: { readonly at: string; readonly price: Price };
  /** Fields that only this session has. */
  readonly also?: SessionFields;
}

export type Price = readonly [member: string, nonMember: string];

type SessionFields = Readonly<Record<string, Json>>;

/**
 * Both days are included. They needn't be days on which the session meets.
 */
export interface Dates {
  readonly from: Date;
  readonly until: Date;
}

/** A session's record, with its key. */
export interface DemoSession {
  readonly key: string;
  readonly record: Stored<Session>;
}

export function demoSession(course: Course): DemoSession {
  const { venue, coach, category, level, dates, comments, places } = course;
  // The first meeting on or after `from`, or `from` itself if no day matches. With "Tue" and a
  // `from` on a Monday, the session starts one day later. The end date is taken as given.
  const startDate = isoDate(datesOf(course)[0] ?? dates.from);
  const endDate = isoDate(dates.until);
  // Later spreads win: the payment plan, then the weekly dates, then the course's own extras.
  // Empty comments and missing places leave their fields out altogether, rather than storing an
  // empty value.
  const record = {
    ParentClubKey: demoKeys.parentClub,
    ClubKey: venue,
    CoachKey: coach.key,
    CoachName: `${coach.firstName} ${coach.lastName}`,
    SessionType: 'Group',
    SessionName: course.name,
    ActivityKey: category.activity.key,
    ActivityCategoryKey: category.key,
    ActivitySubCategoryKey: (level && category.levels?.[level]) ?? '',
    IsExistActivityCategory: true,
    IsExistActivitySubCategory: level !== undefined,
    Activity: {
      [category.activity.key]: {
        ActivityKey: category.activity.key,
        ActivityName: category.activity.name,
        ActivityCategory: { [category.key]: categoryNames(category) },
      },
    },
    FinancialYearKey: demoKeys.financialYear,
    IsActive: true,
    IsEnable: true,
    GroupStatus: '1',
    StartDate: startDate,
    EndDate: endDate,
    Days: course.days,
    StartTime: course.time,
    Duration: String(course.minutes),
    NoOfWeeks: weeksSpanned(startDate, endDate),
    IsAllowPayLater: true,
    AllowChildCare: true,
    IsAllMembertoEditAmendsFees: true,
    ...(comments && ({ Comments: comments } satisfies Partial<Session>)),
    ...(places && ({ GroupSize: String(places) } satisfies Partial<Session>)),
    ...course.payment,
    ...(course.payment['PaymentOption'] === 102 ? weeklyDates(course) : {}),
    ...course.also,
  };
  return { key: course.key, record };
}

/**
 * One name for each start time in a day, so a date can have at most two.
 */
const halves = ['First half', 'Second half'];

/** The dates of a weekly session, each with its own price. The fifth day is always cancelled. */
function weeklyDates(course: Course) {
  const { again, payment, time, minutes } = course;
  // With `again`, its price applies to both halves, not just the second. Otherwise the payment
  // plan must have the two daily fees, as the casts don't check this.
  const [AmountForMember, AmountForNonMember] = again?.price ?? [
    payment['FeesPerDayForMember'] as string,
    payment['FeesPerDayForNonMember'] as string,
  ];
  const days = datesOf(course);
  // Weeks are counted from the Monday of the first meeting's week, so a Tuesday and a Thursday in
  // the same week get the same number. There must be at least one meeting.
  const firstWeek = isoDate(mondayBefore(days[0]!));
  // `position` counts days and `index` counts the times within a day. Cancelling by position
  // therefore takes out both halves of the fifth day.
  const dates = days.flatMap((date, position) =>
    [time, ...(again ? [again.at] : [])].map((StartTime, index) => ({
      SessionName: again ? halves[index]! : `Week ${weeksSpanned(firstWeek, isoDate(date))}`,
      SessionDate: isoDate(date),
      Day: weekday(date),
      StartTime,
      EndTime: endTime({ StartTime, Duration: minutes })!,
      Duration: String(minutes),
      AmountForMember,
      AmountForNonMember,
      IsActive: true,
      IsPresent: position !== 4,
    })),
  );
  // NoOfSessions counts entries, not days: six days that meet twice give 12.
  return {
    PayByDate: isoDate(course.dates.until),
    Description: course.comments ?? '',
    Sessions: listOf('Week', dates),
    NoOfSessions: dates.length,
  };
}

/** Every date on which the session meets. */
export function datesOf({ days, dates }: Pick<Course, 'days' | 'dates'>): Date[] {
  // The difference leaves out one end, so 1 is added: from Monday to the next Sunday is 6 days
  // apart but 7 dates. The names in `days` are compared exactly, so there must be no spaces after
  // the commas.
  const length = daysBetween(isoDate(dates.from), isoDate(dates.until)) + 1;
  return Array.from({ length }, (_, ahead) => daysFrom(dates.from, ahead)).filter((date) =>
    days.split(',').includes(weekday(date)),
  );
}
