/*
 * Defines the demo club's sessions and the terms they run in, with dates counted from `today` so
 * that the states they show don't go out of date. `termsAround` sets three terms, `demoSessions`
 * builds the sessions on them under readable names, and `sessions` turns the result into records
 * by path. Nothing is kept between calls. Code that makes places for these sessions should
 * therefore use the same `today`, or its dates will not match the stored sessions.
 */
import { sessionPath } from '../../../src/club/session/session-record.ts';
import { categories } from '../activities.ts';
import { coaches } from '../coaches.ts';
import { daysFrom, startOfMonth, weekday } from '../days.ts';
import { demoKeys } from '../keys.ts';
import type { DemoRecords } from '../records.ts';
import { demoSession, type DemoSession } from './demo-session.ts';
import { byInstallments, byMonth, byTerm, byWeek, type Term } from './payment-plans.ts';

const { riverside, parkLane } = demoKeys;
const { ben, ana, tessa } = coaches;
const { juniorTennis, adultTennis, juniorFootball, juniorBadminton, adultBadminton } = categories;

/**
 * No level here, because the Orange and Red sessions each set their own.
 */
const juniors = { venue: riverside, coach: ben, category: juniorTennis };
/**
 * The squad and its trial share the level as well, so it is part of the common fields.
 */
const performance = { venue: parkLane, coach: ana, category: juniorTennis, level: 'Performance' };
/**
 * Adult tennis is split by venue, each with its own coach. Cardio Tennis fits neither group, as it
 * pairs Riverside with Ana, so it spells out its fields.
 */
const adultsAtRiverside = { venue: riverside, coach: ben, category: adultTennis };
const adultsAtParkLane = { venue: parkLane, coach: ana, category: adultTennis };
/**
 * Shared by the skills day, Mini Football and the academy, which differ in their way of charging:
 * by date, by term and by installments.
 */
const youngFootballers = { venue: parkLane, coach: tessa, category: juniorFootball };
/**
 * The category is left out, since one badminton session is for juniors and the other for adults.
 */
const badminton = { venue: riverside, coach: ana };

/** The club's sessions. Each shows the app in a different state. */
export function demoSessions(today: Date) {
  // The terms serve twice: as the `dates` of a session and as the source of its term fields and
  // pay-by date. Pass the same term to both unless the two are meant to differ.
  const { lastTerm, thisTerm, nextTerm } = termsAround(today);
  // Nine whole months, from the start of the month two before this one to the day before the month
  // seven ahead. For a day in May that is 1 March to 30 November, so monthly sessions have months
  // behind them and ahead.
  const allYear = { from: startOfMonth(today, -2), until: daysFrom(startOfMonth(today, 7), -1) };
  // The property names are for lookups in code; `key` identifies the stored record and must be
  // unique. Doubles Evenings meets on today's weekday from 70 days ago until today, so today is
  // its eleventh and last evening, and its fee belongs to the last term. The Red course and the
  // beginners' course appear again with last term's dates under other keys. Weekly sessions use
  // `also` to give single plan fields another value, such as no capacity limit for Open Courts.
  // `satisfies` checks every session but keeps the property names known to callers.
  return {
    orange: demoSession({
      key: '-DemoSession01Orange',
      name: 'Junior Tennis, Orange',
      ...juniors,
      level: 'Orange',
      days: 'Mon',
      time: '16:00',
      minutes: 60,
      dates: thisTerm,
      places: 8,
      comments: 'We can lend you a racket.',
      payment: byTerm(thisTerm, ['96.00', '110.00']),
    }),
    red: demoSession({
      key: '-DemoSession02Red000',
      name: 'Junior Tennis, Red',
      ...juniors,
      level: 'Red',
      days: 'Tue,Thu',
      time: '17:05',
      minutes: 60,
      dates: thisTerm,
      places: 10,
      comments:
        'Bring a water bottle and court shoes.\nIf it rains we play in the hall, so please come ten minutes early.\nParents are welcome on the terrace.',
      payment: byTerm(thisTerm, ['84.00', '98.00']),
    }),
    squad: demoSession({
      key: '-DemoSession03Squad0',
      name: 'Performance Squad for Regional and National Tournament Players under Sixteen',
      ...performance,
      days: 'Mon,Wed,Fri',
      time: '18:30',
      minutes: 90,
      dates: allYear,
      places: 12,
      comments: 'Please speak to the coach first. Choose one, two or three days a week.',
      payment: byMonth(5, [
        ['32.00', '38.00'],
        ['60.00', '72.00'],
        ['84.00', '99.00'],
      ]),
    }),
    cardio: demoSession({
      key: '-DemoSession04Cardio',
      name: 'Cardio Tennis',
      venue: riverside,
      coach: ana,
      category: adultTennis,
      days: 'Sat',
      time: '09:00',
      minutes: 60,
      dates: thisTerm,
      places: 12,
      comments: 'Music, movement and plenty of tennis. No experience needed.',
      payment: byWeek(['8.50', '10.00'], 12),
    }),
    beginners: demoSession({
      key: '-DemoSession05Begin0',
      name: 'Tennis for Beginners',
      ...adultsAtParkLane,
      days: 'Thu',
      time: '19:00',
      minutes: 60,
      dates: nextTerm,
      places: 8,
      payment: byTerm(nextTerm, ['72.00', '86.00']),
      also: { IsAllowPayLater: false, BookingButtonText: 'Book Now' },
    }),
    clinic: demoSession({
      key: '-DemoSession06Clinic',
      name: 'Serve Clinic',
      ...adultsAtRiverside,
      days: 'Wed',
      time: '20:00',
      minutes: 45,
      dates: thisTerm,
      places: 3,
      comments: 'Three players, one coach, one stroke.',
      payment: byTerm(thisTerm, ['66.00', '78.00']),
    }),
    doubles: demoSession({
      key: '-DemoSession07Double',
      name: 'Doubles Evenings',
      ...adultsAtRiverside,
      days: weekday(today),
      time: '19:30',
      minutes: 90,
      places: 16,
      dates: { from: daysFrom(today, -70), until: today },
      comments: 'The last evening of the series.',
      payment: byTerm(lastTerm, ['45.00', '54.00']),
    }),
    social: demoSession({
      key: '-DemoSession08Social',
      name: 'Social Tennis',
      ...adultsAtParkLane,
      days: 'Sun',
      time: '10:00',
      minutes: 120,
      dates: thisTerm,
      comments: 'Ask at the desk for a place.',
      payment: byTerm(thisTerm, ['20.00', '30.00']),
    }),
    breakfast: demoSession({
      key: '-DemoSession41Breakf',
      name: 'Tennis before Work',
      ...adultsAtParkLane,
      days: 'Tue,Fri',
      time: '07:00',
      minutes: 60,
      dates: thisTerm,
      comments: 'Two players and the coach, then coffee.',
      payment: byWeek(['12.00', '14.00'], 2),
      also: { AdvanceVisibleSes: '6' },
    }),
    teamTraining: demoSession({
      key: '-DemoSession42TeamTr',
      name: 'Team Training',
      ...adultsAtRiverside,
      days: 'Mon',
      time: '20:00',
      minutes: 90,
      dates: thisTerm,
      comments: 'For our league team players, and anyone who’d like to join them.',
      payment: byWeek(['6.00', '9.00'], 16),
      also: {
        isApproveFirstBook: true,
        approvetext: 'New players meet the coach first. Email us and we’ll call you.',
      },
    }),
    summerSeries: demoSession({
      key: '-DemoSession43Series',
      name: 'Doubles Series',
      ...adultsAtRiverside,
      days: 'Wed',
      time: '18:00',
      minutes: 120,
      dates: { from: daysFrom(today, 30), until: daysFrom(today, 80) },
      comments: 'A new partner every evening.',
      payment: byWeek(['7.50', '9.50'], 24),
      also: { AdvSessionsBooking: '2' },
    }),
    openCourts: demoSession({
      key: '-DemoSession44OpenCo',
      name: 'Open Courts',
      ...adultsAtParkLane,
      days: 'Sun',
      time: '17:00',
      minutes: 60,
      dates: thisTerm,
      comments: 'Come and play. It’s free.',
      payment: byWeek(['0.00', '0.00'], 0),
      also: { ApplyCapacityRestriction: false, PaymentTerms: '' },
    }),
    footballSkills: demoSession({
      key: '-DemoSession45Skills',
      name: 'Football Skills',
      ...youngFootballers,
      days: 'Sat',
      time: '11:30',
      minutes: 60,
      dates: thisTerm,
      comments:
        'Dribbling before lunch, shooting after. Come for one half or stay for both. The full day costs less than two halves, and lunch is on us.',
      again: { at: '13:30', price: ['5.00', '6.00'] },
      payment: byWeek(['8.00', '9.50'], 10),
    }),
    miniFootball: demoSession({
      key: '-DemoSession11MiniFo',
      name: 'Mini Football',
      ...youngFootballers,
      days: 'Sat',
      time: '10:00',
      minutes: 60,
      dates: thisTerm,
      places: 14,
      comments: 'Small goals, small teams and a ball for every child.',
      payment: byTerm(thisTerm, ['60.00', '70.00']),
    }),
    footballAcademy: demoSession({
      key: '-DemoSession12Academ',
      name: 'Football Academy',
      ...youngFootballers,
      days: 'Wed',
      time: '17:30',
      minutes: 90,
      dates: thisTerm,
      places: 18,
      comments: 'Training, plus a league game every other weekend.',
      payment: byInstallments(thisTerm, 3, ['60.00', '70.00']),
    }),
    juniorBadminton: demoSession({
      key: '-DemoSession21Junior',
      name: 'Junior Badminton',
      ...badminton,
      category: juniorBadminton,
      days: 'Fri',
      time: '16:30',
      minutes: 60,
      dates: thisTerm,
      places: 12,
      payment: byTerm(thisTerm, ['72.00', '84.00']),
    }),
    badmintonClub: demoSession({
      key: '-DemoSession22Badmin',
      name: 'Badminton Club',
      ...badminton,
      category: adultBadminton,
      days: 'Tue',
      time: '19:30',
      minutes: 120,
      dates: allYear,
      places: 20,
      comments: 'Feather shuttles are included.',
      payment: byMonth(1, [['24.00', '30.00']]),
    }),
    redLastTerm: demoSession({
      key: '-DemoSession31RedOld',
      name: 'Junior Tennis, Red',
      ...juniors,
      level: 'Red',
      days: 'Tue,Thu',
      time: '17:05',
      minutes: 60,
      dates: lastTerm,
      places: 10,
      payment: byTerm(lastTerm, ['84.00', '98.00']),
    }),
    courseLastTerm: demoSession({
      key: '-DemoSession32Course',
      name: 'Tennis for Beginners',
      ...adultsAtParkLane,
      days: 'Thu',
      time: '19:00',
      minutes: 60,
      dates: lastTerm,
      places: 8,
      payment: byTerm(lastTerm, ['72.00', '86.00']),
    }),
    trial: demoSession({
      key: '-DemoSession33Trial0',
      name: 'Squad Trial, by invitation',
      ...performance,
      days: 'Sat',
      time: '14:00',
      minutes: 120,
      dates: thisTerm,
      places: 12,
      payment: byTerm(thisTerm, ['0.00', '0.00']),
      also: { GroupStatus: '0' },
    }),
  } satisfies Record<string, DemoSession>;
}

/**
 * The session records by path, ready to be stored with the other demo records.
 */
export function sessions(today: Date): DemoRecords {
  // The key is added only to work out the path and does not become part of the record. Sessions
  // with the same path would overwrite each other.
  return Object.fromEntries(
    Object.values(demoSessions(today)).map(({ key, record }) => [
      sessionPath({ ...record, sessionKey: key }),
      record,
    ]),
  );
}

/**
 * The three terms as seen from `today`. The current term's key comes from `demoKeys`, so other
 * demo data can refer to it.
 */
export function termsAround(today: Date) {
  // The next term starts with a calendar month, at most 31 days ahead. It therefore overlaps this
  // term, which runs for another 69 days.
  const nextMonth = startOfMonth(today, 1);
  // The last term ended 12 days ago and this one began 8 days ago, which leaves a short gap
  // between them. Payment for the last term was due 54 days ago, so anything unpaid there is
  // overdue. This term's payment is due in 18 days, so a place can be unpaid without being late.
  // This term covers 78 days counting both ends, so each weekday occurs at least eleven times.
  return {
    lastTerm: {
      key: '-DemoTerm1Last000000',
      name: 'Last term',
      from: daysFrom(today, -61),
      until: daysFrom(today, -12),
      payBy: daysFrom(today, -54),
    },
    thisTerm: {
      key: demoKeys.currentTerm,
      name: 'This term',
      from: daysFrom(today, -8),
      until: daysFrom(today, 69),
      payBy: daysFrom(today, 18),
    },
    nextTerm: {
      key: '-DemoTerm3Next000000',
      name: 'Next term',
      from: nextMonth,
      until: daysFrom(nextMonth, 76),
      payBy: daysFrom(nextMonth, 10),
    },
  } satisfies Record<string, Term>;
}
