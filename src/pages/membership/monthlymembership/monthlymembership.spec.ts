/*
 * Follows the choice of a start month from the tap on a tile to the request, the toast and the
 * navigation. Each test calls open() first, which refills the shared variables and shows the page
 * for two members, mia and leo. The tests differ in the mocked answer to the assignment and in
 * whether an older membership is replaced.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { MonthlymembershipPage } from './monthlymembership.ts';

const { nestURL } = clubSettings;
/**
 * The query holds the venue of the member that open() passes to the page, so the two have to
 * change together.
 */
const monthsOfVenue = `GET ${nestURL}/membership/monthlymembershipmonths?parentClubKey=pc&clubKey=riverside`;
const assigning = `POST ${nestURL}/membership/assignmonthlymembership`;

const months = ['Jan', 'Feb', 'Mar'].map((label) => ({
  label,
  monthWithYear: `${label}-2027`,
  n: 1,
}));

let family: PayingFamily;
let page: ComponentFixture<MonthlymembershipPage>;
let sent: readonly SentRequest[];

async function open(answers: Record<string, unknown>, inputs: object = {}) {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // The test's answers are spread last, so they can also replace the months, as the last test does
  // with a failed read.
  sent = mockRequests({ [monthsOfVenue]: { data: months }, ...answers });
  page = await showPage(MonthlymembershipPage, {
    memberDetails: { SetupKey: 'junior' },
    memberWithMembership: {
      ParentClubKey: 'pc',
      ClubKey: 'riverside',
      EmailID: 'sam@club.example',
    },
    selectedMembers: ['mia', 'leo'].map((memberkey) => ({ memberkey, membershipAssignedKey: '' })),
    paymentOption: 'Monthly',
    ...inputs,
  });
}

const buttons = (selector: string) => [
  ...(page.nativeElement as HTMLElement).querySelectorAll<HTMLElement>(selector),
];
/**
 * Waits for the page to settle, so the request and what follows from it can be checked directly
 * afterwards.
 */
const confirm = async () => {
  buttons('.footer button')[0]!.click();
  await waitUntilStable(page);
};
const assignRequests = () =>
  sent.filter(({ endpoint }) => endpoint === assigning).map(({ body }) => body);

/**
 * The body that is sent if no month has been tapped. It has no startMonth, because choosing a
 * month is optional.
 */
const request = {
  parentClubKey: 'pc',
  clubKey: 'riverside',
  memberKeys: ['mia', 'leo'],
  membershipSetupKey: 'junior',
  email: 'sam@club.example',
  paymentOptionKey: 'Monthly',
};

it('starts the membership in the last tapped month, and goes back two pages', async () => {
  await open({ [assigning]: { status: 200 } });
  // The second tap replaces the first, so only February stays pressed.
  buttons('.tile')[0]!.click();
  buttons('.tile')[1]!.click();
  await waitUntilStable(page);
  expect(buttons('.tile').map(({ ariaPressed }) => ariaPressed)).toEqual([
    'false',
    'true',
    'false',
  ]);
  await confirm();
  // months[1] is February. The sent month is the loaded one with isSelect added.
  expect(assignRequests()).toEqual([{ ...request, startMonth: { ...months[1], isSelect: true } }]);
  expect([toasts(), family.opened]).toEqual([
    ['Membership assigned successfully...'],
    [['back', 2]],
  ]);
});

it("shows the family's memberships if the new one replaces another", async () => {
  const memberInfo = [{ $key: 'sam' }];
  await open({ [assigning]: { status: 200 } }, { memberInfo });
  await confirm();
  // One page more than after a yearly membership, because this page lies on top of the list of
  // types.
  expect(family.opened).toEqual([
    ['MembershipPage', { memberInfo }],
    ['back', 3],
  ]);
});

// The message can come in a normal answer with a status of 500 or in a real HTTP error. A lost
// connection brings none, so the general text is shown.
it.each([
  { when: 'a refusal', response: { status: 500, message: 'No' }, toast: 'No' },
  {
    when: 'an HTTP error',
    response: Response.json({ message: 'Too late' }, { status: 400 }),
    toast: 'Too late',
  },
  {
    when: 'a lost connection',
    response: new Error('no connection'),
    toast: 'Unable to Add Membership',
  },
])('shows "$toast" after $when, and stays open for another try', async ({ response, toast }) => {
  allowLoggedError("Couldn't assign the monthly membership");
  await open({ [assigning]: response });
  await confirm();
  expect([toasts(), family.opened]).toEqual([[toast], []]);
  await confirm();
  // The second, equal request shows that a failure leaves the page's data unchanged and lets the
  // save run again.
  expect(assignRequests()).toEqual([request, request]);
});

it('sends nothing until the months have loaded', async () => {
  allowLoggedError('A read failed');
  // months() has no value after the failed read, so the save returns before it assigns anything.
  await open({ [monthsOfVenue]: new Error('no connection') });
  await confirm();
  expect(assignRequests()).toEqual([]);
});
