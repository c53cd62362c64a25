/*
 * Clicks a row of the popover menu, then checks what it opens and whether the member is still
 * signed in. The fake `Navigation` writes pushes on the root stack and resets into one list, so a
 * page and a return to the start page are compared in the same way.
 */
import { TestBed } from '@angular/core/testing';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { PopoverPage } from './popover.ts';

it.each([
  { row: 'Sam Hartley', opens: 'user_profile' },
  { row: 'Family', opens: 'FamilyMember' },
  { row: 'My Activity', opens: 'FamilyMember' },
  { row: 'FAQ', opens: 'HelpSupportPage' },
  { row: 'About Us', opens: 'AboutUs' },
  { row: 'Logout', opens: 'the start page', signedIn: false },
])('$row opens $opens over all others', async ({ row, opens, signedIn = true }) => {
  const opened: string[] = [];
  const root = { push: (page: string) => opened.push(page) };
  const reset = () => opened.push('the start page');
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: new MemoryDatabase() },
      { provide: Navigation, useValue: { root, reset } },
    ],
  });
  await signInSam();
  const fixture = TestBed.createComponent(PopoverPage);
  await fixture.whenStable();

  const rows = (fixture.nativeElement as HTMLElement).querySelectorAll('button');
  [...rows].find(({ textContent }) => textContent.includes(row))?.click();

  // The click handlers are asynchronous and close the overlay before they navigate, so the list is
  // still empty right after the click.
  await vi.waitFor(() => expect(opened).toEqual([opens]));
  expect(await TestBed.inject(SignedInMember).restore()).toBe(signedIn);
});
