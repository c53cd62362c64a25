/*
 * Shows the family page for Sam's household and checks its cards, its wallet, what it hands to
 * other pages and how accounts are deleted. The open helper writes the member's record, signs in,
 * and sets the service address and the mocked answers before it shows the page, because the page
 * asks for the children's logins as soon as it knows their keys. A fake in-app browser records the
 * address and lets a test send the message that closes it.
 */
import { TestBed } from '@angular/core/testing';
import { ReplaySubject, Subject } from 'rxjs';
import { cashWalletPath } from '../../../club/wallet/cash-wallet.ts';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, tap, textOf } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { FamilyMember } from './family-member.ts';

/**
 * One object for all tests. Its open method stores the address and returns the object itself, so
 * the code that opened it and the test share the same subjects.
 */
const browser = {
  address: '',
  loaded: new Subject<string>(),
  messages: new Subject<unknown>(),
  closed: new ReplaySubject<void>(1),
  run: async () => undefined,
  // Looks up the subject at the time of the call, so it still works after a test has replaced it.
  close: () => browser.closed.next(),
  open: (address: string) => Object.assign(browser, { address }),
};

/**
 * Leo has no month of birth, for a card without an age, and he has a Password, which must not be
 * passed on.
 */
const FamilyMembers = {
  mia: { FirstName: 'Mia', LastName: 'Hartley', Gender: 'female', DOB: '2015-06' },
  leo: { FirstName: 'Leo', LastName: 'Hartley', Gender: 'male', Password: 'his' },
};

async function open(changes: object = { FamilyMember: FamilyMembers }) {
  const family = new PayingFamily();
  const sam = 'Member/pc/riverside/sam';
  // The changes replace whole properties of the existing record. With {} it stays as it is, a
  // member without children.
  family.database.records.write(sam, { ...family.read<object>(sam), ...changes });
  TestBed.configureTestingModule({
    providers: [...family.providers, { provide: InAppBrowser, useValue: browser }],
  });
  await family.signIn();
  TestBed.inject(SharedServices).setNestURL('/nest');
  // Leo's 404 gets logged, so tests that open the page with both children have to allow that error
  // first.
  mockRequests({
    'GET /nest/qvkids/loginstatus/mia': { UserId: '48213' },
    'GET /nest/qvkids/loginstatus/leo': new Response('', { status: 404 }),
  });
  const page = await showPage(FamilyMember);
  const element = page.nativeElement as HTMLElement;
  return { family, element, page };
}

it("shows the children with their ages and kids' app user ids", async () => {
  // Only Date is faked, so timers still run while the page loads. Mia, born in June 2015, is still
  // 8 in May 2024 and turns 9 a month later.
  vi.useFakeTimers({ now: new Date('2024-05-31T12:00'), toFake: ['Date'] });
  allowLoggedError("Couldn't load the kids' app login");
  const { element } = await open();
  vi.useRealTimers();
  const cards = [...element.querySelectorAll('.card-strip li')].map(textOf);
  // Leo comes first although Mia is written first, and his card has neither an age nor an id.
  expect(cards).toEqual(['Leo Hartley', 'Mia Hartley8 YrsQV+ ID: 48213']);
});

it('shows the wallet once the club has one', async () => {
  allowLoggedError("Couldn't load the kids' app login");
  const { element, family, page } = await open();
  expect(element.textContent).not.toContain('Wallet');
  family.database.records.write(cashWalletPath('pc'), { IsEnable: true });
  await waitUntilStable(page);
  expect(element.textContent).toContain('Wallet');
});

it('passes the family on without passwords', async () => {
  allowLoggedError("Couldn't load the kids' app login");
  const { family } = await open();
  // NotePage gets the whole household and Performance its FamilyMember list, so both are searched
  // for the password.
  await tap('Notes');
  await tap('QV+');
  expect(family.opened.map(([name]) => name)).toEqual(['NotePage', 'Performance']);
  expect(JSON.stringify(family.opened)).not.toContain('Password');
});

it('needs a child to open QV+, and lets a member without children add one', async () => {
  const { family } = await open({});
  await tap('QV+');
  expect(family.opened).toEqual([]);
  expect(document.querySelector('.toast')?.textContent).toBe(
    'Please add family member for this module',
  );
  await tap('Add family member');
  expect(family.opened).toMatchObject([['AddFamilyMember']]);
});

it.each([
  { taps: ['Delete My Account'], people: 'sam,leo,mia' },
  { taps: ['Leo Hartley', 'Delete Account'], people: 'leo' },
])('asks the platform to delete $people after a tap on $taps', async ({ taps, people }) => {
  allowLoggedError("Couldn't load the kids' app login");
  // A ReplaySubject repeats its last event to new subscribers, so the close from the previous case
  // would otherwise end this one at once.
  browser.closed = new ReplaySubject(1);
  const { family } = await open();
  for (const name of taps) await tap(name);
  // The keys are joined by commas, with Sam before the children. The final $ makes sure that
  // nothing follows AppType.
  expect(browser.address).toMatch(
    new RegExp(
      `\\?ParentClubKey=pc&MemberKeys=${people}&ParentClubId=''&MemberIds=''&ClubKey=riverside&AppType=1$`,
    ),
  );
  // The page may not go back while the browser is open. Only the close message leads to the return
  // by two pages.
  expect(family.opened).toEqual([]);
  browser.messages.next({ message: 'close' });
  await vi.waitFor(() => expect(family.opened).toEqual([['back', 2]]));
});
