import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { MonthlymembershipPage } from './monthlymembership.ts';

const { nestURL } = clubSettings.production;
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

async function open(answers: Record<string, unknown>) {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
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
  });
}

const buttons = (selector: string) => [
  ...(page.nativeElement as HTMLElement).querySelectorAll<HTMLElement>(selector),
];
const confirm = async () => {
  buttons('.footer button')[0]!.click();
  await waitUntilStable(page);
};
const asked = () => sent.filter(({ endpoint }) => endpoint === assigning).map(({ body }) => body);

const request = {
  ...{ parentClubKey: 'pc', clubKey: 'riverside', memberKeys: ['mia', 'leo'] },
  ...{ membershipSetupKey: 'junior', email: 'sam@club.example', paymentOptionKey: 'Monthly' },
};

it('gives the membership from the month on that was tapped last, and leads back to the family', async () => {
  await open({ [assigning]: { status: 200 } });
  buttons('.tile')[0]!.click();
  buttons('.tile')[1]!.click();
  await waitUntilStable(page);
  expect(buttons('.tile').map(({ ariaPressed }) => ariaPressed)).toEqual([
    'false',
    'true',
    'false',
  ]);
  await confirm();
  expect(asked()).toEqual([{ ...request, startMonth: { ...months[1], isSelect: true } }]);
  expect([toasts(), family.opened]).toEqual([
    ['Membership assigned successfully...'],
    [['back', 2]],
  ]);
});

it.each([
  { answer: { status: 500, message: 'No' }, says: ['No'] },
  { answer: Response.json({ message: 'Too late' }, { status: 400 }), says: ['Too late'] },
  { answer: new Error('no connection'), says: ['Unable to Add Membership'] },
])('stays for another try after $answer, and says $says', async ({ answer, says }) => {
  allowLoggedError('The monthly membership was not given');
  await open({ [assigning]: answer });
  await confirm();
  expect([toasts(), family.opened]).toEqual([says, []]);
  await confirm();
  expect(asked()).toEqual([request, request]);
});

it('sends nothing before the months are known', async () => {
  allowLoggedError('A read was refused');
  await open({ [monthsOfVenue]: new Error('no connection') });
  await confirm();
  expect(asked()).toEqual([]);
});
