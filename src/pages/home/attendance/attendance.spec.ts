/*
 * Checks the list of attendance days that the page builds from a session's dates, weekdays and
 * records. The helper `rows` shows the page and reduces each list item to one line of text, so a
 * test can compare the whole list at once.
 */
import { TestBed } from '@angular/core/testing';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { Attendance } from './attendance.ts';

async function rows(Session?: object): Promise<string[]> {
  TestBed.configureTestingModule({
    providers: provideTestPhone(new MemoryDatabase()),
  });
  const page = TestBed.createComponent(Attendance);
  // Leaves the input unset instead of passing undefined, so the page's own default is tested.
  if (Session) page.componentRef.setInput('Session', Session);
  await page.whenStable();
  const shown = [...page.nativeElement.querySelectorAll('main li')] as HTMLElement[];
  return shown.map((row) => [...row.querySelectorAll('span, b')].map(textOf).join(' '));
}

const textOf = ({ textContent }: Node) => textContent?.trim();

it('shows for every day what the club has recorded', async () => {
  const entry = (day: number, fields: object) => ({ AttendanceOn: `2021-03-0${day}`, ...fields });
  const session = {
    Days: 'Mon,Tue,Wed,Thu,Fri',
    StartDate: '2021-03-01',
    EndDate: '2021-03-06',
    Attendance: {
      a: entry(1, { AttendanceStatus: 'Done', IsPresent: true }),
      b: entry(2, { AttendanceStatus: 'Done', IsPresent: false }),
      c: entry(3, { AttendanceStatus: 'Canceled' }),
      d: entry(4, { AttendanceStatus: 'Moved' }),
    },
  };
  // 1 March 2021 was a Monday, so the five weekdays fall on the 1st to the 5th, and Saturday the
  // 6th gets no row although it is within the dates. The 5th has no record and is pending, while
  // the 4th has a status the page has no word for and shows the date alone.
  expect(await rows(session)).toEqual([
    '1-Mar-2021 Present',
    '2-Mar-2021 Absent',
    '3-Mar-2021 Cancelled',
    '4-Mar-2021',
    '5-Mar-2021 Pending',
  ]);
});

it('stays empty without a session', async () => {
  expect(await rows()).toEqual([]);
});
