import { TestBed } from '@angular/core/testing';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import { DATABASE } from '../../services/cloud/database.ts';
import { CLOSE_OVERLAY, Navigation } from '../../services/navigation/navigation.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { PageHeader } from './page-header.ts';

const sam = { kind: 'member', parentClubKey: 'pc', clubKey: 'riverside', memberKey: 'sam' };

it.each([
  { page: 'above another', buttons: ['Back', 'Notifications', 'Menu'], does: 'pop' },
  { page: 'of a link', isFirst: true, buttons: ['Home', 'Notifications', 'Menu'], does: 'reset' },
  { page: 'first in a tab', isFirst: true, isInTab: true, buttons: [] },
  {
    page: 'in a modal over a tab',
    isFirst: true,
    isInTab: true,
    isModal: true,
    buttons: ['Back', 'Notifications', 'Menu'],
    does: 'close',
  },
])('offers $buttons on a page $page', async ({ isFirst, isInTab, isModal, buttons, does }) => {
  const done: string[] = [];
  const note = (what: string) => async () => void done.push(what);
  const database = new MemoryDatabase();
  const navigation = { isFirst, isInTab, pop: note('pop'), reset: note('reset') };
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: database },
      { provide: SignedInMember, useValue: { person: () => sam } },
      { provide: Navigation, useValue: navigation },
      { provide: CLOSE_OVERLAY, useValue: isModal ? note('close') : null },
    ],
  });
  const header = TestBed.createComponent(PageHeader);
  header.componentRef.setInput('heading', 'Payments');
  header.componentRef.setInput('bell', 'live');
  await header.whenStable();

  const shown = [...(header.nativeElement as HTMLElement).querySelectorAll('button')];
  expect(shown.map(({ ariaLabel }) => ariaLabel)).toEqual(buttons);
  // Notices that nobody sees are not counted.
  expect(database.openReads).toHaveLength(buttons.length ? 1 : 0);
  shown[0]?.click();
  expect(done).toEqual(does ? [does] : []);
});
