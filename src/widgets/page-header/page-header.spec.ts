import { TestBed } from '@angular/core/testing';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import { DATABASE } from '../../services/cloud/database.ts';
import { BackSteps } from '../../services/navigation/back-steps.ts';
import { CLOSE_OVERLAY, Navigation } from '../../services/navigation/navigation.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { ignoresTaps } from '../../testing/screen.ts';
import { PageHeader } from './page-header.ts';

const sam = { kind: 'member', parentClubKey: 'pc', clubKey: 'riverside', memberKey: 'sam' };

it.each([
  { page: 'a page above another', buttons: ['Back', 'Notifications', 'Menu'], calls: 'pop' },
  {
    page: 'the second step of a page',
    hasStep: true,
    buttons: ['Back', 'Notifications', 'Menu'],
    calls: 'step',
  },
  {
    page: 'a page that the app was opened with',
    isFirst: true,
    buttons: ['Home', 'Notifications', 'Menu'],
    calls: 'reset',
  },
  { page: 'the first page of a tab', isFirst: true, isInTab: true, buttons: [] },
  {
    page: 'a page in a modal above a tab',
    isFirst: true,
    isInTab: true,
    isModal: true,
    hasStep: true, // of the page below
    buttons: ['Back', 'Notifications', 'Menu'],
    calls: 'close',
  },
])('offers $buttons on $page', async ({ isFirst, isInTab, isModal, hasStep, buttons, calls }) => {
  const called: string[] = [];
  const record = (what: string) => async () => void called.push(what);
  const database = new MemoryDatabase();
  const navigation = { isFirst, isInTab, pop: record('pop'), reset: record('reset') };
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: database },
      { provide: SignedInMember, useValue: { person: () => sam } },
      { provide: Navigation, useValue: navigation },
      { provide: CLOSE_OVERLAY, useValue: isModal ? record('close') : null },
    ],
  });
  TestBed.inject(BackSteps).add({
    element: document.body,
    isPossible: () => hasStep === true,
    take: () => called.push('step'),
  });
  const header = TestBed.createComponent(PageHeader);
  header.componentRef.setInput('heading', 'Payments');
  header.componentRef.setInput('bell', 'live');
  await header.whenStable();

  const shown = [...(header.nativeElement as HTMLElement).querySelectorAll('button')];
  expect(shown.map(({ ariaLabel }) => ariaLabel)).toEqual(buttons);
  // Without a bell, it doesn't load the notifications.
  expect(database.openReads).toHaveLength(buttons.length ? 1 : 0);
  await vi.waitUntil(() => !ignoresTaps());
  shown[0]?.click();
  expect(called).toEqual(calls ? [calls] : []);
  // A double tap doesn't leave the page too.
  expect(ignoresTaps()).toBe(calls === 'step');
});
