import type { Session } from '../../../src/club/session/session-record.ts';
import { endTime } from '../../../src/club/session/session-texts.ts';
import { daysBetween, weeksSpanned } from '../../../src/services/calendar/calendar-day.ts';
import type { Json } from '../../database/record-tree.ts';
import { type Category, categoryNames } from '../activities.ts';
import type { DemoCoach } from '../coaches.ts';
import { daysFrom, isoDate, weekday } from '../days.ts';
import { demoKeys } from '../keys.ts';
import { listOf, type Stored } from '../records.ts';

/** What the club's administrators say about a session; how it is paid adds its own fields. */
interface Course {
  readonly key: string;
  readonly name: string;
  readonly venue: string;
  readonly coach: DemoCoach;
  readonly category: Category;
  readonly level?: string;
  /** Short English names joined by commas. */
  readonly days: string;
  readonly time: string;
  readonly minutes: number;
  readonly dates: Dates;
  /** A session without a number of places takes nobody. */
  readonly places?: number;
  readonly comments?: string;
  readonly payment: SessionFields;
  /** A weekly session that meets twice a day. Each of the two can be had alone. */
  readonly again?: { readonly at: string; readonly price: Price };
  /** What only one session has. */
  readonly also?: SessionFields;
}

export type Price = readonly [member: string, nonMember: string];

type SessionFields = Readonly<Record<string, Json>>;

export interface Dates {
  readonly from: Date;
  readonly until: Date;
}

/** A session as the database holds it, with its key. */
export interface DemoSession {
  readonly key: string;
  readonly record: Stored<Session>;
}

export function demoSession(course: Course): DemoSession {
  const { venue, coach, category, level, dates, comments, places } = course;
  const startDate = isoDate(datesOf(course)[0] ?? dates.from);
  const endDate = isoDate(dates.until);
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
    ...(comments ? { Comments: comments } : {}),
    ...(places ? { GroupSize: String(places) } : {}),
    ...course.payment,
    ...(course.payment['PaymentOption'] === 102 ? weeklyDates(course) : {}),
    ...course.also,
  };
  return { key: course.key, record };
}

const halves = ['First half', 'Second half'];

/** The dates of a weekly session, each with its own price. The fifth is always cancelled. */
function weeklyDates(course: Course) {
  const { again, payment, time, minutes } = course;
  const [AmountForMember, AmountForNonMember] = again?.price ?? [
    payment['FeesPerDayForMember'] as string,
    payment['FeesPerDayForNonMember'] as string,
  ];
  const dates = datesOf(course).flatMap((date, week) =>
    [time, ...(again ? [again.at] : [])].map((StartTime, index) => ({
      SessionName: again ? halves[index]! : `Week ${week + 1}`,
      SessionDate: isoDate(date),
      Day: weekday(date),
      StartTime,
      EndTime: endTime({ StartTime, Duration: minutes })!,
      Duration: String(minutes),
      AmountForMember,
      AmountForNonMember,
      IsActive: true,
      IsPresent: week !== 4,
    })),
  );
  return {
    PayByDate: isoDate(course.dates.until),
    Description: course.comments ?? '',
    Sessions: listOf('Week', dates),
    NoOfSessions: dates.length,
  };
}

/** Every date on which the session meets. */
export function datesOf({ days, dates }: Pick<Course, 'days' | 'dates'>): Date[] {
  const length = daysBetween(isoDate(dates.from), isoDate(dates.until)) + 1;
  return Array.from({ length }, (_, ahead) => daysFrom(dates.from, ahead)).filter((date) =>
    days.split(',').includes(weekday(date)),
  );
}
