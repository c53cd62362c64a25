import { TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, toasts } from '../../../testing/screen.ts';
import { SubscribeDetailPage } from './subscribe-detail.ts';

const amounts = `GET ${clubSettings.production.nestURL}/membership/paymentamountinformation?membershipAssignedKey=one&memberKey=mia&clubKey=riverside&parentClubKey=pc`;
const costs = { amountToBePaidDirectly: 19, adminFees: 2.5, futureMOnth: [{ Amount: 16.5 }] };
const given = {
  memberDetails: { MembershipYear: [{ Disclaimer: 'You can cancel at any time.' }] },
  memberWithMembership: {
    ...{ ParentClubKey: 'pc', ClubKey: 'riverside', MemberKey: 'mia' },
    membership: { MembershipAssignedKey: 'one' },
  },
  selectedMembers: [{ memberkey: 'mia', membershipAssignedKey: 'one' }],
};

let family: PayingFamily;
let element: HTMLElement;
const openedAddresses: string[] = [];

async function openPage(answer: unknown, inputs: object = given): Promise<void> {
  family = new PayingFamily();
  const browser = { open: (address: string) => openedAddresses.push(address) };
  TestBed.configureTestingModule({
    providers: [...family.providers, { provide: InAppBrowser, useValue: browser }],
  });
  await family.signIn();
  family.database.records.merge('ParentClub/Type2/pc', { TermUrl: 'https://club.example/terms' });
  mockRequests({ [amounts]: answer });
  const page = await showPage(SubscribeDetailPage, inputs);
  element = page.nativeElement as HTMLElement;
}

const shown = () => element.textContent.replace(/\s+/g, ' ');
const button = (label: string) =>
  [...element.querySelectorAll('button')].find(({ textContent }) => textContent.includes(label));

it('says what is paid at once and every month, and leads to the card', async () => {
  await openPage({ data: costs });
  expect(shown()).toMatch(
    /One-time.*£19\.00 \(admin fees: £2\.50\).*Monthly.*£16\.50.*cancel at any time/,
  );
  button('Terms of use')!.click();
  expect(openedAddresses).toEqual(['https://club.example/terms']);
  button('Pay')!.click();
  expect(family.opened).toEqual([['SubscribemonthlypaymentPage', given]]);
});

it('has neither terms nor a disclaimer for a type that says nothing of its year', async () => {
  await openPage({ data: { ...costs, futureMOnth: [] } }, { ...given, memberDetails: {} });
  expect(shown()).toContain('£19.00');
  expect(button('Terms of use')).toBeUndefined();
  expect(button('Pay')).toBeDefined();
});

it.each([
  {
    when: 'the platform says why not',
    answer: Response.json({ message: "We can't find this membership." }, { status: 400 }),
    says: ["We can't find this membership."],
    shows: "We can't reach the club",
  },
  {
    when: 'there is no connection',
    answer: new TypeError('Failed to fetch'),
    says: [],
    shows: "We can't reach the club",
  },
  { when: 'nothing is to be paid', answer: { data: null }, says: [], shows: 'Nothing to pay' },
  { when: 'a menu has opened it', answer: {}, inputs: {}, says: [], shows: 'Nothing to pay' },
])('has nothing to pay by card when $when', async ({ answer, inputs, says, shows }) => {
  allowLoggedError('A read was refused');
  await openPage(answer, inputs);
  expect(toasts()).toEqual(says);
  expect(shown()).toContain(shows);
  expect(button('Pay')).toBeUndefined();
});
