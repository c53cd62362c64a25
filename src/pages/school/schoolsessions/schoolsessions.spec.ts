import { TestBed } from '@angular/core/testing';
import type { OpenSchool } from '../../../club/school/open-schools.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { SchoolsessionsPage } from './schoolsessions.ts';

const tennis = {
  $key: 'tennis',
  SessionName: 'After-school Tennis',
  Days: 'Tue',
  StartTime: '15:30',
  Duration: '60',
  CoachName: 'Ben Okoro',
  GroupSize: '12',
  Member: { kofi: { IsActive: true } },
  Term: { spring: { TermName: 'Spring' } },
  Activity: { tennis: { ActivityCategory: { juniors: { ActivityCategoryName: 'Juniors' } } } },
};

it('lists the open sessions of a school, and opens one', async () => {
  const opened: unknown[][] = [];
  TestBed.configureTestingModule({
    providers: provideTestPhone(new MemoryDatabase(), opened),
  });
  const page = TestBed.createComponent(SchoolsessionsPage);
  const Sessions = [tennis, { $key: 'bare' }];
  page.componentRef.setInput('SchoolDetails', { Sessions } as unknown as OpenSchool);
  await waitUntilStable(page);

  const rows: HTMLElement[] = [...page.nativeElement.querySelectorAll('li button')];
  expect(rows[0]?.innerHTML.replace(/(<[^>]*>|\s)+/g, ' ').trim()).toBe(
    'Tue 15:30 After-school Tennis 60min Juniors Ben Okoro Spring 11 Places Remaining',
  );
  expect(rows).toHaveLength(2);
  rows[0]?.click();
  expect(opened).toMatchObject([
    [
      'SchoolSessionList',
      { SchoolDetails: { $key: 'tennis', placesForBooking: 11, Member: [{ Key: 'kofi' }] } },
    ],
  ]);
});
