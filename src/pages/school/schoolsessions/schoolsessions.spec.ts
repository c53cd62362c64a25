/*
 * Checks the session list of one school in a single test. The page receives little more than the
 * keys of the sessions, so the texts in the rows have to come from the database. The test then
 * adds a member there, and expects fewer places both in the row and in the session that a tap
 * passes on.
 */
import { TestBed } from '@angular/core/testing';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { findAll, showPage } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { SchoolsessionsPage } from './schoolsessions.ts';

/**
 * `Duration` and `GroupSize` are strings here, and the page still has to calculate with the group
 * size.
 */
const tennis = {
  SessionName: 'After-school Tennis',
  Days: 'Tue',
  StartTime: '15:30',
  Duration: '60',
  CoachName: 'Ben Okoro',
  GroupSize: '12',
  Term: { spring: { TermName: 'Spring' } },
  Activity: { tennis: { ActivityCategory: { juniors: { ActivityCategoryName: 'Juniors' } } } },
};

it('lists the open sessions of a school, and opens one', async () => {
  const opened: unknown[][] = [];
  const database = new MemoryDatabase({
    SchoolSession: { pc: { bare: { ParentClubKey: 'pc' }, tennis } },
  });
  TestBed.configureTestingModule({ providers: provideTestPhone(database, opened) });
  // `removed` has no record, so three keys give two rows. `bare` has almost no fields and still
  // gets a row.
  const Sessions = ['tennis', 'bare', 'removed'].map(($key) => ({ $key, ParentClubKey: 'pc' }));
  const page = await showPage(SchoolsessionsPage, { SchoolDetails: { Sessions } });

  const rows = () =>
    findAll('li button').map((row) => row.innerHTML.replace(/(<[^>]*>|\s)+/g, ' ').trim());
  const text = 'Tue 15:30 After-school Tennis 60min Juniors Ben Okoro Spring';
  expect(rows()).toEqual([`${text} 12 Places Remaining`, expect.any(String)]);
  // One active member in a group of 12 leaves 11 places.
  database.records.write('SchoolSession/pc/tennis/Member/kofi', { IsActive: true });
  await waitUntilStable(page);
  expect(rows()[0]).toBe(`${text} 11 Places Remaining`);
  findAll('li button')[0]?.click();
  expect(opened).toMatchObject([
    [
      'SchoolSessionList',
      { SchoolDetails: { $key: 'tennis', placesForBooking: 11, Member: [{ Key: 'kofi' }] } },
    ],
  ]);
});
