/*
 * Produces two consecutive financial years for the club and, for each of them, the closing days of
 * two venues. The year that contains today decides every other date, and combineRecords joins the
 * separate pieces into one set of records.
 */
import { type Holiday, holidaysPath } from '../../src/club/holiday/club-holiday.ts';
import { yearsPath } from '../../src/club/holiday/financial-year.ts';
import { demoKeys } from './keys.ts';
import { combineRecords, type DemoRecords, listOf } from './records.ts';

const { parentClub, financialYear, riverside, parkLane } = demoKeys;

/** The club's year runs from April to March. */
function yearFrom(StartYear: number) {
  return { StartMonth: 'Apr', EndMonth: 'Mar', StartYear, EndYear: StartYear + 1 };
}

/** This year and the next one, with the days on which the club is closed. */
export function financialYears(today: Date): DemoRecords {
  // Months count from 0, so January to March still belong to the year that began last April: 10
  // February 2026 gives 2025, and 10 April 2026 gives 2026.
  const year = today.getMonth() < 3 ? today.getFullYear() - 1 : today.getFullYear();
  const years = [
    { key: financialYear, first: year },
    { key: '-DemoFinancialYear02', first: year + 1 },
  ];
  // The index also shortens the closures: this year gets all three, the next one starts at the
  // second and has no training day.
  return combineRecords(
    years.flatMap(({ key, first }, index) => [
      { [`${yearsPath(parentClub)}/${key}`]: yearFrom(first) },
      ...[riverside, parkLane].map((clubKey) => ({
        [holidaysPath({ parentClubKey: parentClub, clubKey }, key)]: listOf(
          'Holiday',
          closures(first).slice(index),
        ),
      })),
    ]),
  );
}

function closures(year: number) {
  // The training day is in March, at the end of the financial year, hence year + 1. A closure
  // without a last day ends on the day it starts.
  const days: readonly [name: string, first: string, last?: string][] = [
    ["Coaches' training day", `${year + 1}-03-15`],
    ['Summer repairs', `${year}-08-02`, `${year}-08-08`],
    ['Christmas and New Year', `${year}-12-24`, `${year + 1}-01-02`],
  ];
  return days.map(
    ([HolidayName, HolidayStartDate, HolidayEndDate = HolidayStartDate]) =>
      ({ HolidayName, HolidayStartDate, HolidayEndDate }) satisfies Holiday,
  );
}
