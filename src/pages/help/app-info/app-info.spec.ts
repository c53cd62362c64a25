/*
 * Checks which buttons the update page offers to a phone that runs version 2.0, and where skipping
 * leads. The first test writes records one after another into an in-memory database, so it covers
 * changes while the page is open as well as the first read. The second replaces the navigation
 * with a spy and taps the page's first button. Both set the club's key before they create the
 * page, because the page reads it while it is constructed.
 */
import { TestBed } from '@angular/core/testing';
import { PhoneDevice } from '../../../phone/device.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { showPage } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { AppInfo } from './app-info.ts';

// Each case lists the successive values of one record, and null means that there is none. The last
// two cases write twice: a forced update that becomes a normal one gains the Skip button, and a
// record that is removed leaves the buttons as they were.
it.each<{ records: (Record<string, string | boolean> | null)[]; offersSkip: boolean }>([
  { records: [null], offersSkip: false },
  { records: [{ CurrentVersion: '2.0' }], offersSkip: false },
  { records: [{ CurrentVersion: '2.1' }], offersSkip: true },
  { records: [{ IsForceUpdate: false }], offersSkip: true },
  { records: [{ CurrentVersion: '2.1', IsForceUpdate: true }], offersSkip: false },
  {
    records: [{ CurrentVersion: '2.1', IsForceUpdate: true }, { CurrentVersion: '2.1' }],
    offersSkip: true,
  },
  { records: [{ CurrentVersion: '2.1' }, null], offersSkip: true },
])(
  'lets version 2.0 skip the update after the records $records: $offersSkip',
  async ({ records, offersSkip }) => {
    const database = new MemoryDatabase();
    TestBed.configureTestingModule({
      providers: [
        ...provideTestPhone(database),
        { provide: PhoneDevice, useValue: { installedVersion: async () => '2.0' } },
      ],
    });
    TestBed.inject(SharedServices).setParentclubKey('pc');
    const page = TestBed.createComponent(AppInfo);
    // The page settles after each write. Otherwise it might see just the last record, and the
    // transition would go untested.
    for (const record of records) {
      database.records.write('AppInfo/pc', record);
      await waitUntilStable(page);
    }
    const buttons = [...page.nativeElement.querySelectorAll('button')];
    expect(buttons.map(({ textContent }) => textContent)).toEqual(
      offersSkip ? ['Skip', 'Update'] : ['Update'],
    );
  },
);

it.each([
  { who: 'a member', isMember: true, page: 'dashboard' },
  { who: 'someone who is signed out', isMember: false, page: 'login' },
])('opens $page when $who skips the update', async ({ isMember, page }) => {
  const setRoot = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: new MemoryDatabase({ AppInfo: { pc: { Note: '' } } }) },
      { provide: Navigation, useValue: { setRoot } },
      { provide: PhoneDevice, useValue: { installedVersion: async () => '2.0' } },
    ],
  });
  TestBed.inject(SharedServices).setParentclubKey('pc');
  if (isMember) await signInSam();
  const info = await showPage(AppInfo);
  // The first button is Skip here: the record names no version, which differs from '2.0', and it
  // doesn't force the update.
  info.nativeElement.querySelector('button').click();
  expect(setRoot).toHaveBeenCalledWith(page);
});
