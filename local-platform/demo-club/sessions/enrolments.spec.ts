/*
 * Checks that the generated enrolments agree with each other and hold for different days. Each
 * test loads the whole demo club into an in-memory record tree and reads places back through the
 * member's path. The first compares the copies of every place it finds, the second builds the club
 * for awkward dates, and the last counts the places of one large family.
 */
import { describe, expect, it } from 'vitest';
import type { MemberSession } from '../../../src/club/enrolment/enrolment-record.ts';
import { calendarDay } from '../../../src/services/calendar/calendar-day.ts';
import { RecordTree } from '../../database/record-tree.ts';
import { isoDate } from '../days.ts';
import { demoClub } from '../index.ts';
import { demoKeys } from '../keys.ts';
import { largeClub, largeClubFamily } from '../large-club.ts';
import { demoSessions } from './sessions.ts';

const { parentClub, riverside, parkLane, sam } = demoKeys;

/**
 * A member without places gives an empty object, so callers can loop without a check.
 */
function placesOf(database: RecordTree, venue: string, member: string) {
  const path = `Member/${parentClub}/${venue}/${member}/Session`;
  return database.read<Record<string, MemberSession>>(path) ?? {};
}

describe('the places in sessions', () => {
  it('are the same with the session, the coach and the member', () => {
    const database = new RecordTree(demoClub(new Date()));
    let places = 0;
    for (const venue of [riverside, parkLane]) {
      // Reads the member keys from the database, so that new members are covered without a change
      // here.
      for (const member of Object.keys(database.read(`Member/${parentClub}/${venue}`)!)) {
        for (const [session, memberCopy] of Object.entries(placesOf(database, venue, member))) {
          const { ClubKey, CoachKey, AmountPayStatus } = memberCopy;
          // The path is built from the keys inside the member's copy. A wrong club or coach key
          // there makes the read miss and the test fail.
          const sessionCopy = database.read(
            `Session/${parentClub}/${ClubKey}/${CoachKey}/Group/${session}/Member/${member}`,
          );
          // Compares just the named fields, as the member's copy has others. The status is
          // compared only where the member's copy has one.
          expect(sessionCopy).toMatchObject(
            AmountPayStatus ? { IsActive: true, AmountPayStatus } : { IsActive: true },
          );
          // These two copies must be equal in full, not just in their status.
          expect(
            database.read(
              `Coach/Type2/${parentClub}/${CoachKey}/Session/${session}/Member/${member}`,
            ),
          ).toEqual(sessionCopy);
          places++;
        }
      }
    }
    // Without this, the test would pass if the loops found nothing to compare.
    expect(places).toBeGreaterThan(10);
  });

  // Months count from 0, so 7 is August and 1 is February. The times near midnight would show a
  // date that slips to the day before or after.
  it.each([
    { when: 'on a Saturday', today: new Date(2027, 0, 2, 0, 5) },
    { when: 'on a Sunday', today: new Date(2027, 0, 3, 23, 55) },
    { when: 'on the last day of a month', today: new Date(2027, 7, 31, 9) },
    { when: 'on a leap day', today: new Date(2028, 1, 29, 12) },
  ])('have past and upcoming dates $when', ({ today }) => {
    const database = new RecordTree(demoClub(today));
    const sessions = demoSessions(today);
    // One session ends today and another hasn't begun. Comparing dates as text works because ISO
    // dates sort in order of time.
    expect(sessions.doubles.record.EndDate).toBe(isoDate(today));
    expect(sessions.beginners.record.StartDate > isoDate(today)).toBe(true);

    const { WeeklySession, Attendance } = placesOf(database, riverside, sam)[sessions.cardio.key]!;
    // Today counts as ahead. A date is cancelled if an attendance entry names its key, which is
    // how cardioDates links the two.
    const booked = Object.entries(WeeklySession!).map(
      ([key, { SessionDate, AmountPayStatus }]) => ({
        isAhead: calendarDay(new Date(SessionDate).getTime())! >= isoDate(today),
        status: AmountPayStatus,
        isCancelled: Object.values(Attendance!).some(
          ({ WeeklySessionKey }) => WeeklySessionKey === key,
        ),
      }),
    );
    // The same four dates, in the same order, as the bookings in cardioDates. Changes there need
    // to be made here as well.
    expect(booked).toEqual([
      { isAhead: false, status: 'Paid', isCancelled: false },
      { isAhead: true, status: 'Paid', isCancelled: false },
      { isAhead: true, status: 'Due', isCancelled: false },
      { isAhead: true, status: 'Due', isCancelled: true },
    ]);
  });
});

// The large club is an optional part, passed in just for this test.
it('the large club has a family with 200 enrolments', () => {
  const database = new RecordTree(demoClub(new Date(), [largeClub]));
  const family = [largeClubFamily.adult, ...largeClubFamily.children];
  const places = family.flatMap(({ key }) => Object.values(placesOf(database, riverside, key)));
  expect(family).toHaveLength(6);
  expect(places).toHaveLength(200);
  // Half of the places have ended before today, so the family has as many past enrolments as
  // current ones.
  expect(places.filter(({ EndDate }) => EndDate < isoDate(new Date()))).toHaveLength(100);
});
