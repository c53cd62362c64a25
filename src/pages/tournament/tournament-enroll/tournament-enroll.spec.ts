import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  emailEndpoint,
  formOf,
  mockRequests,
  type SentRequest,
} from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { findAll, showPage, texts, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import {
  entryCopies,
  holdTournament,
  juniorOpen,
  juniorOpenPath,
} from '../../../testing/tournament.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { TournamentEnrollPage } from './tournament-enroll.ts';

const mailAction = emailEndpoint('SendHolidayCampPaymentMail');
const plays = { IsActive: true };

let family: PayingFamily;
let page: ComponentFixture<TournamentEnrollPage>;
let sent: readonly SentRequest[];
let questions: string[];

const foot = () => texts('.footer > *').join(' ');
const records = () => family.database.records;

async function open(TournamentKey: string | undefined = 'open'): Promise<void> {
  page = await showPage(TournamentEnrollPage, { TournamentKey });
}

async function tap(button: string, player?: string): Promise<void> {
  if (player) {
    const choice = findAll('label').find((label) => label.textContent.includes(player))!;
    choice.querySelector('input')!.click();
    await page.whenStable();
  }
  findAll('.footer button')
    .find((one) => one.textContent.trim() === button)!
    .click();
}

beforeEach(async () => {
  sent = mockRequests({ [mailAction]: 'Success' });
  family = new PayingFamily();
  holdTournament(family);
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  questions = [];
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockImplementation(async (_title, message) => {
    questions.push(message);
    return true;
  });
});

it.each([
  { who: 'Mia, a member,', player: 'mia', price: '12.00', free: false, status: 'Due' },
  { who: 'Leo, no member,', player: 'leo', price: '15.00', free: false, status: 'Due' },
  { who: 'Mia', player: 'mia', price: '0.00', free: true, status: 'Paid' },
])('enters $who at $price, to be paid later or free', async ({ player, price, free, status }) => {
  if (free) records().merge(juniorOpenPath, { FullAmountForMember: price });
  await open();
  const name = player === 'mia' ? 'Mia' : 'Leo';
  await tap(free ? 'Enrol' : 'Enrol & Pay Later', name);
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));

  expect(questions).toEqual([
    free ? 'Are you sure you want to enrol' : 'Are you sure you want to enrol and pay later ?',
  ]);
  const [place, own] = entryCopies('last', player);
  const entry = { AmountDue: price, AmountPayStatus: status, IsActive: true, FirstName: name };
  expect(family.read(place)).toMatchObject(entry);
  expect(family.read(own)).toEqual({
    ...(family.read(place) as object),
    Group: { last: { GroupKey: 'last', IsEnabled: true } },
  });
  const [mail] = sent.map(formOf);
  expect(mail).toMatchObject({
    CUSTOMER_EMAIL: 'sam@club.example',
    CUSTOMER_NAME: `${name} Hartley`,
    ACTIVITY_ID: 'open',
    VENUE_NAME: 'Riverside Hall',
    'COURT_DETAILS_FROM_ClIENT_SIDE[0][BookingDate]': juniorOpen.StartDate,
    'COURT_DETAILS_FROM_ClIENT_SIDE[0][Price]': price,
  });
  expect(toasts()).toEqual(['Enrolled successfully']);
});

it('leaves everything as it was when the entry is refused', async () => {
  allowLoggedError('A write was refused');
  await open();
  family.database.refusedWrites = ['Member'];
  await tap('Enrol & Pay Later', 'Mia');
  await vi.waitFor(() => expect(toasts()).toEqual([expect.stringContaining("couldn't save")]));
  expect([family.opened, sent]).toEqual([[], []]);
  expect(entryCopies('last', 'mia').map((copy) => family.read(copy))).toEqual([null, null]);
});

it('hands an entry on to its payment, and writes nothing', async () => {
  await open();
  await tap('Enrol & Pay Now', 'Mia');
  await vi.waitFor(() => expect(family.opened).toHaveLength(1));
  const entry = { TournamentKey: 'open', ActiveGroupKey: 'last', TotalAmount: '12.00' };
  expect(family.opened).toMatchObject([
    ['PaymentTournamentPage', { TournamentMemberObj: entry, SelectedMemberKey: 'mia' }],
  ]);
  expect(family.read(juniorOpenPath)).toEqual(juniorOpen);
});

it('looks once more before somebody is entered', async () => {
  await open();
  vi.mocked(TestBed.inject(Overlays).confirm).mockImplementation(async () => {
    records().merge(juniorOpenPath, { Capacity: 1 });
    records().write(entryCopies('first', 'kofi')[0], plays);
    return true;
  });
  await tap('Enrol & Pay Later', 'Mia');
  await vi.waitFor(() => expect(toasts()).toEqual(['Tournament is full']));
  expect(family.read(entryCopies('last', 'mia')[0])).toBeNull();
});

it('asks for a player first', async () => {
  await open();
  await tap('Enrol & Pay Later');
  await vi.waitFor(() => expect(toasts()).toEqual(['Please select a member']));
  expect(questions).toEqual([]);
});

it('offers nobody who plays already, in whichever group', async () => {
  const own = { TournamentKey: 'open', IsActive: true };
  records().write('Member/pc/riverside/sam/Tournament/open', own);
  records().write(entryCopies('first', 'mia')[0], plays);
  await open();
  const isOff = () => findAll<HTMLInputElement>('input').map(({ disabled }) => disabled);
  expect(isOff()).toEqual([true, false, true]);
  records().write(entryCopies('last', 'leo')[0], plays);
  await waitUntilStable(page);
  expect(isOff()).toEqual([true, true, true]);
  expect(foot()).toBe('Fee £12.00 All Members are already enroled');
});

it.each<{ when: string; change: Record<string, Json>; says: string }>([
  { when: 'on its last day', change: {}, says: 'Fee £12.00 Enrol & Pay Later Enrol & Pay Now' },
  {
    when: 'when all is paid at once',
    change: { PayLater: false },
    says: 'Fee £12.00 Enrol & Pay Now',
  },
  { when: 'when it is free', change: { FullAmountForMember: '0.00' }, says: 'Fee £0.00 Enrol' },
  {
    when: 'after its last day',
    change: { LastEnrolmentDate: addDays(today(), -1) },
    says: 'Fee £12.00 You are past Last Date',
  },
])('offers "$says" $when', async ({ change, says }) => {
  records().merge(juniorOpenPath, change);
  await open();
  expect(foot()).toBe(says);
});

it('lets nobody enter when the last day has passed while the page stood open', async () => {
  await open();
  await comeBackAfter(2);
  expect(foot()).toBe('Fee £12.00 You are past Last Date');
});

it('enters nobody of a school member, whom no venue knows', async () => {
  records().write('SchoolMember/pc/sam', { FirstName: 'Sam', LastName: 'Hartley' });
  const UserInfo = [{ ParentClubKey: 'pc', ClubKey: '', MemberKey: 'sam' }];
  await signInSam({ IsSchoolMember: true, UserInfo });
  await open();
  expect(texts('club-list-status b')).toEqual(['Nobody to enrol']);
  expect(foot()).toBe('');
});

it('shows nothing to enter when it is opened without a tournament', async () => {
  await open('');
  expect(foot()).toBe('');
  expect((page.nativeElement as HTMLElement).textContent).toContain('No tournament chosen');
});
