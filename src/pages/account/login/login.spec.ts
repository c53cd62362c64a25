/*
 * Drives the sign-in page through its DOM, with an in-memory database and a stub that records
 * which pages were opened. Before each test, the database and the list of opened pages are made
 * afresh. A test may change the database first, then calls openPage, types and submits, and waits
 * for an entry in the list or a toast.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { login } from './login.ts';

let database: MemoryDatabase;
let opened: string[];

async function openPage(): Promise<ComponentFixture<login>> {
  // Array push returns the new length, so this resolves to true, as if the page had opened. The
  // sign-in code therefore doesn't go on to call reset, which the stub lacks.
  const open = async (page: string) => opened.push(page) > 0;
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: database },
      { provide: Navigation, useValue: { push: open, setRoot: open } },
    ],
  });
  // Has to come before the component is created, because the page reads the key in a field
  // initializer.
  TestBed.inject(SharedServices).setParentclubKey('pc');
  const fixture = TestBed.createComponent(login);
  await fixture.whenStable();
  // The stored copy shows that the club's record has arrived. Without this wait, a tap on the
  // sign-up button could come before SignupFlow is known.
  await vi.waitFor(() => expect(localStorage.getItem('ParentClubInfo')).not.toBeNull());
  return fixture;
}

const element = <E extends HTMLElement>(fixture: ComponentFixture<login>, selector: string): E =>
  (fixture.nativeElement as HTMLElement).querySelector<E>(selector)!;

function fill(fixture: ComponentFixture<login>, email: string, password: string): void {
  for (const [label, text] of Object.entries({ Email: email, Password: password })) {
    const field = element<HTMLInputElement>(fixture, `[aria-label="${label}"]`);
    field.value = text;
    // Setting the value from code fires no event, so the form would not notice the text without
    // this.
    field.dispatchEvent(new Event('input'));
  }
}

async function enter(fixture: ComponentFixture<login>, email: string, password: string) {
  fill(fixture, email, password);
  // Unlike submit(), requestSubmit() fires the submit event, which the form's handler depends on.
  element<HTMLFormElement>(fixture, 'form').requestSubmit();
  await fixture.whenStable();
}

beforeEach(() => {
  opened = [];
  const UserInfo = { first: { ParentClubKey: 'pc', ClubKey: 'riverside', MemberKey: 'sam' } };
  database = new MemoryDatabase({
    User: {
      Member: { pc: { sam: { EmailID: 'sam@club.example', Password: 'secret', UserInfo } } },
    },
    ParentClub: { Type2: { pc: { MemberFAQ: '1,2' }, other: { MemberFAQ: '3' } } },
  });
});

afterEach(() => {
  // Toasts are outside the component's own element, so one left over could satisfy the next test's
  // search for an error.
  document.querySelector('.toasts')?.remove();
});

// The flow may be a number or text. Null becomes 0 in the page's Number() call, which isn't 2, so
// it opens "Registration".
it.each([
  { flow: 2, page: 'Signupflow2Page' },
  { flow: '2', page: 'Signupflow2Page' },
  { flow: 1, page: 'Registration' },
  { flow: null, page: 'Registration' },
])('opens $page for new members if the sign-up flow is $flow', async ({ flow, page }) => {
  // Written before the page opens, so that the first record it reads already has the flow.
  database.records.write('ParentClub/Type2/pc/SignupFlow', flow);
  const fixture = await openPage();
  element(fixture, '.button.secondary').click();
  expect(opened).toEqual([page]);
});

it('signs in once for two taps, and trims the email address', async () => {
  const fixture = await openPage();
  fill(fixture, '  Sam@club.example ', 'secret');
  element(fixture, '.button').click();
  // Both clicks run without a pause, so the second one comes while the first sign-in is still
  // pending.
  element(fixture, '.button').click();
  await vi.waitFor(() => expect(opened).toEqual(['TabsPage']));
  // Only the spaces go. The capital S stays in the field, and still matches the address stored in
  // lower case.
  expect(element<HTMLInputElement>(fixture, '[aria-label="Email"]').value).toBe('Sam@club.example');
});

it('shows the walkthrough after the first sign-in on this phone only', async () => {
  database.records.write('HelpConfig/Member/pc/one', { IsShow: true, Sequence: 1 });
  const fixture = await openPage();
  await enter(fixture, 'sam@club.example', 'secret');
  await vi.waitFor(() => expect(opened).toEqual(['WalkthroughPage']));
  // A second page in the same test shares the database, the storage and the list of opened pages,
  // like a later sign-in on the same phone.
  const again = TestBed.createComponent(login);
  await again.whenStable();
  await enter(again, 'sam@club.example', 'secret');
  await vi.waitFor(() => expect(opened).toEqual(['WalkthroughPage', 'TabsPage']));
});

it('shows why the sign-in was refused, and keeps what was typed', async () => {
  const fixture = await openPage();
  // The stored password is "secret", so this also shows that case matters.
  await enter(fixture, 'sam@club.example', 'Secret');
  await vi.waitFor(() =>
    expect(document.querySelector('.toast.error')?.textContent).toBe(
      'You have entered wrong userid/password',
    ),
  );
  const password = element<HTMLInputElement>(fixture, '[aria-label="Password"]');
  // The message is in the input's accessible description as well as in the toast.
  expect([password.value, password.ariaDescription]).toEqual([
    'Secret',
    'You have entered wrong userid/password',
  ]);
  expect(opened).toEqual([]);
});

it("shows an error if the club can't be reached, and lets the member try again", async () => {
  allowLoggedError('The form was not sent');
  const fixture = await openPage();
  // Set after the page has opened, so that the sign-in is what fails and not the page's own first
  // reads.
  database.failingReads = ['User'];
  await enter(fixture, 'sam@club.example', 'secret');
  await vi.waitFor(() => expect(document.querySelector('.toast.error')).not.toBeNull());

  database.failingReads = [];
  await enter(fixture, 'sam@club.example', 'secret');
  await vi.waitFor(() => expect(opened).toEqual(['TabsPage']));
});
