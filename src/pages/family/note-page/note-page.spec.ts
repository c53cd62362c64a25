/*
 * Checks whose notes the page lists, in which order, and that the list follows the database. The
 * open helper stores the same four notes for each test, signs Sam in and shows the page with or
 * without a household, which decides where the page takes the member's keys from.
 */
import { TestBed } from '@angular/core/testing';
import { notesPath } from '../../../club/coach/coach-note.ts';
import { type Household, householdOf } from '../../../club/member/household.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { NotePage } from './note-page.ts';

const sam = { FirstName: 'Sam', LastName: 'Hartley', ParentClubKey: 'pc' };

/**
 * Of these notes n2 is inactive and n3 is about Mia, so Sam starts with n4 and n1, the later key
 * first.
 */
async function open(memberInfo?: readonly Household[]) {
  const family = new PayingFamily();
  family.database.records.write(notesPath('pc', 'riverside'), {
    n1: { MemberKey: 'sam', Notes: 'First', IsActive: true },
    n2: { MemberKey: 'sam', Notes: 'Withdrawn', IsActive: false },
    n3: { MemberKey: 'mia', Notes: 'About a child', IsActive: true },
    n4: { MemberKey: 'sam', Notes: 'Last', IsActive: true },
  });
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  const page = await showPage(NotePage, { memberInfo });
  const element = page.nativeElement as HTMLElement;
  // A function, so that a test can read the list again after an update.
  const notes = () => [...element.querySelectorAll('details p')].map((note) => note.textContent);
  return { family, page, element, notes };
}

it("shows the member's active notes, newest first", async () => {
  const { family, page, notes } = await open([
    householdOf('sam', { ...sam, ClubKey: 'riverside' }),
  ]);
  expect(notes()).toEqual(['Last', 'First']);
  // Once active, n2 takes its place between n4 and n1 and doesn't move to the top.
  family.database.records.write(`${notesPath('pc', 'riverside')}/n2/IsActive`, true);
  await waitUntilStable(page);
  expect(notes()).toEqual(['Last', 'Withdrawn', 'First']);
});

it("shows the signed-in member's notes if a menu has opened the page", async () => {
  const { notes } = await open();
  expect(notes()).toEqual(['Last', 'First']);
});

it('is empty for a member without a venue', async () => {
  // Without a venue key the page starts no read, and it has to say that there is nothing.
  const { element } = await open([householdOf('sam', { ...sam, ClubKey: '' })]);
  expect(element.textContent).toContain('Nothing in Notes');
});
