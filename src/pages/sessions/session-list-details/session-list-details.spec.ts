import { TestBed } from '@angular/core/testing';
import type { Session } from '../../../club/session/session-record.ts';
import { PhoneStorage } from '../../../phone/storage.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { showPage } from '../../../testing/screen.ts';
import { SessionListDetails } from './session-list-details.ts';

const session: Partial<Session> = {
  CoachName: 'Ben Okoro',
  SessionName: 'Junior Tennis',
  SessionFee: '84.5',
  EndDate: '2027-03-05',
  Days: 'Tue,Thu',
  StartTime: '17:05',
  Duration: 60,
  PayByDate: '2027-01-20',
};

// The second case expects 'Bringwater', because whatever replaces the newline adds no character to
// textContent. Without comments there must be no extra row at all.
it.each([
  { comments: undefined, lines: [] },
  { comments: 'Bring\nwater', lines: ['Comments : Bringwater'] },
])('shows the session with the extra lines $lines', async ({ comments, lines }) => {
  const done: string[] = [];
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: new MemoryDatabase() },
      { provide: Navigation, useValue: { pop: () => done.push('page closed') } },
    ],
  });
  const pounds = JSON.stringify({ CurrencySymbol: '£', CurrencyCode: 'GBP' });
  // Stored before the page is made, so that the fee of '84.5' can appear as '£84.50'.
  await TestBed.inject(PhoneStorage).set('Currency', pounds);
  const page = await showPage(SessionListDetails, {
    sessionInfo: { ...session, Comments: comments },
    slidingItem: { close: () => done.push('list item closed') },
  });

  const card: HTMLElement = page.nativeElement;
  const shown = [...card.querySelectorAll('dt')].map(
    (name) => `${name.textContent} ${name.nextElementSibling?.textContent}`,
  );
  // Compares the whole list, so an additional row or another order fails too. Dates lose their
  // leading zeros: '2027-03-05' becomes '5/3/2027'.
  expect(shown).toEqual([
    'Coach Name : Ben Okoro',
    'Session Name : Junior Tennis',
    'Session Fee : £84.50',
    'End Date : 5/3/2027',
    'Day(s) : Tue,Thu',
    'Start Time : 17:05',
    'Duration : 60 min',
    'Early Payment Date : 20/1/2027',
    ...lines,
  ]);
  card.querySelector<HTMLElement>('.footer button')?.click();
  // The list item has to close before the page does.
  expect(done).toEqual(['list item closed', 'page closed']);
});
