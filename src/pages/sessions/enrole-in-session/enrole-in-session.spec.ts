import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { findAll, showPage, tap, textOf, texts, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { EnroleInSession } from './enrole-in-session.ts';

const session = {
  Key: 'session',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  CoachKey: 'ben',
  SessionType: 'Group',
  SessionName: 'Junior Tennis',
  CoachName: 'Ben Okoro',
  ClubName: 'Riverside',
  ActivityKey: 'tennis',
  Days: 'Tue,Thu',
  StartTime: '17:05',
  IsActive: true,
  EndDate: '9999-12-31',
  PaymentOption: 104,
  GroupSize: 4,
  SessionFee: '60.00',
  FullInstallmentAmountForMember: 60,
  FullInstallmentAmountForNonMember: 75,
} as ListedSession;
const record = 'Session/pc/riverside/ben/Group/session';
const coach = { CoachKey: 'ben', FirstName: 'Ben', LastName: 'Okoro', EmailID: 'ben@qrn.example' };
const venue = { ClubName: 'Riverside', ClubShortName: 'RIV' };

let database: MemoryDatabase;
let page: ComponentFixture<EnroleInSession>;
let opened: unknown[][];

async function openPage(changes: Partial<ListedSession> = {}): Promise<void> {
  TestBed.configureTestingModule({
    providers: provideTestPhone(database, opened),
  });
  const handedOver = { ...session, ...changes };
  database.records.write(record, handedOver as unknown as Json);
  await signInSam();
  page = await showPage(EnroleInSession, {
    SessionDetails: handedOver,
    CoachDetails: coach,
    ClubDetails: venue,
  });
  await vi.waitFor(() => expect(findAll('input')).toHaveLength(3));
}

const buttons = () => findAll<HTMLButtonElement>('.footer button');

beforeEach(() => {
  opened = [];
  mockRequests({ 'POST umbraco/surface/CorvantisSurface/SessionEnrollMentMail/': 'Success' });
  const inClub = { LastName: 'Hartley', ParentClubKey: 'pc', ClubKey: 'riverside' };
  database = new MemoryDatabase({
    EmailSetup: {
      Type2: {
        pc: {
          riverside: {
            ActivityEmailSetup: {
              tennis: { first: { MemberForSessionQuery: 'questions@qrn.example' } },
            },
          },
        },
      },
    },
    ParentClub: { Type2: { pc: { ParentClubName: 'QRN' } } },
    Member: {
      pc: {
        riverside: {
          sam: {
            ...inClub,
            FirstName: 'Sam',
            IsEnable: true,
            PhoneNumber: '07700900101',
            FamilyMember: {
              leo: { ...inClub, FirstName: 'Leo', ParentKey: 'sam', IsEnable: true },
              mia: { ...inClub, FirstName: 'Mia', ParentKey: 'sam' },
            },
          },
        },
      },
    },
  });
});

it('lets everybody be chosen who holds no place', async () => {
  await openPage({
    Member: {
      leo: { IsActive: true },
      mia: { IsActive: true, IsSubScribed: 2 },
      sam: { IsActive: false },
    },
  });
  const people = findAll('fieldset label').map((person) => ({
    name: person.querySelector('b')?.textContent,
    hindrance: person.querySelector('small')?.textContent,
    canBeChosen: !person.querySelector('input')?.disabled,
  }));
  expect(people).toEqual([
    { name: 'Sam Hartley', hindrance: undefined, canBeChosen: true },
    { name: 'Leo Hartley', hindrance: 'Already enrolled', canBeChosen: false },
    { name: 'Mia Hartley', hindrance: undefined, canBeChosen: true },
  ]);
});

it.each([
  { when: 'it can be paid later', changes: {}, offered: ['Pay Now', 'Enrol Now'] },
  { when: 'it is paid at once', changes: { IsAllowPayLater: false }, offered: ['Pay Now'] },
  {
    when: 'the club has left the name of its button empty',
    changes: { BookingButtonText: '' },
    offered: ['Pay Now', 'Enrol Now'],
  },
  {
    when: 'it is paid by the month',
    changes: { PaymentOption: '101', IsAllowPayLater: false, BookingButtonText: 'Join' },
    offered: ['Join'],
  },
  {
    when: 'it is full',
    changes: { GroupSize: 1, Member: { ella: { IsActive: true } } },
    offered: ['Pay Now (not now)', 'Enrol Now (not now)'],
  },
])('offers $offered when $when', async ({ changes, offered }) => {
  await openPage(changes);
  expect(buttons().map((b) => textOf(b) + (b.disabled ? ' (not now)' : ''))).toEqual(offered);
  const isFull = textOf(page.nativeElement as HTMLElement).includes('The group is full');
  expect(isFull).toBe(offered[0]?.includes('not now'));
});

it('asks for whom before it asks whether', async () => {
  await openPage();
  const confirm = vi.spyOn(TestBed.inject(Overlays), 'confirm');
  await tap('Enrol Now');
  expect(toasts()).toEqual(['Please select a member']);
  expect(confirm).not.toHaveBeenCalled();
});

it.each([
  { answer: true, isEnrolled: true },
  { answer: false, isEnrolled: false },
])('enrols once for two taps when the member is sure: $answer', async ({ answer, isEnrolled }) => {
  await openPage();
  const confirm = vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(answer);
  await tap('Leo Hartley');
  await Promise.all([tap('Enrol Now'), tap('Enrol Now')]);
  await vi.waitFor(() => expect(buttons()[1]?.ariaBusy).toBe('false'));
  expect(confirm).toHaveBeenCalledOnce();
  expect(opened).toEqual(isEnrolled ? [['reset']] : []);
  const place = database.records.read('Member/pc/riverside/leo/Session/session/PaymentOption');
  expect(place).toBe(isEnrolled ? 104 : null);
});

it.each([
  { name: 'Sam Hartley', key: 'sam', parent: '' },
  { name: 'Leo Hartley', key: 'leo', parent: 'sam' },
])('hands the fee of $name to the payment and writes nothing', async ({ name, key, parent }) => {
  await openPage();
  const before = database.records.read('');
  await tap(name);
  expect(textOf(findAll('.fee')[0]!)).toContain('60.00');
  await tap('Pay Now');
  await vi.waitFor(() => expect(opened).toHaveLength(1));
  expect(opened).toMatchObject([
    [
      'payment',
      {
        SelectedSession: { PaymentOption: 104 },
        sessionDetails: [
          {
            SessionKey: 'session',
            SessionFee: '60.00',
            Fee: '60.00',
            MemberKey: key,
            ParentMemberKey: parent,
            MemberClubKey: 'riverside',
            PaymentOption: 100,
            MemberName: name,
          },
        ],
        SessionDetailsForMailPurpose: [{ $key: 'session', UserName: name, Days: 'Tue,Thu' }],
        IsPayNow: true,
      },
    ],
  ]);
  expect(database.records.read('')).toEqual(before);
});

it('takes no payment from somebody for whom there is no price', async () => {
  await openPage();
  await tap('Mia Hartley');
  await tap('Pay Now');
  expect(toasts()).toEqual(['Unable to enrol. pls contact support']);
  expect(opened).toEqual([]);
});

it.each([
  { since: 'the child has a place', at: 'Member/leo/IsActive', is: true, told: 'Already enrolled' },
  {
    since: 'the last place is taken',
    at: 'GroupSize',
    is: 0,
    told: 'The group is full. Please contact your coach/instructor',
  },
  {
    since: 'the club has withdrawn it',
    at: 'IsActive',
    is: false,
    told: 'This session is no longer available',
  },
  {
    since: 'the club has deleted it',
    at: '',
    is: null,
    told: 'This session is no longer available',
  },
])('shows that $since since it was opened', async ({ at, is, told }) => {
  await openPage();
  await tap('Leo Hartley');
  database.records.write(at ? `${record}/${at}` : record, is);
  await vi.waitFor(() => expect(textOf(page.nativeElement as HTMLElement)).toContain(told));
  await tap('Pay Now');
  await tap('Enrol Now');
  expect(opened).toEqual([]);
});

it('lets nobody enrol when the session has ended while the page stood open', async () => {
  await openPage({ EndDate: today() });
  await comeBackAfter(1);
  expect(buttons().map(({ disabled }) => disabled)).toEqual([true, true]);
});

it('has nobody pay again who has paid for the place before', async () => {
  await openPage();
  const left = { IsActive: false, Installment: { first: { AmountPayStatus: 'Paid' } } };
  database.records.write('Member/pc/riverside/leo/Session/session', left);
  const confirm = vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);
  await tap('Leo Hartley');
  await tap('Pay Now');
  await vi.waitFor(() => expect(opened).toEqual([['reset']]));
  expect(confirm).toHaveBeenCalledWith('Enrol Member', 'Are you sure you want to enrol?');
});

it('shows the fee of a monthly session once somebody is chosen', async () => {
  await openPage({
    PaymentOption: 101,
    SessionFee: '',
    StartDate: '9999-10-01',
    AmountForTwoDayPerWeekForMember: 60,
    AmountForTwoDayPerWeekForNonMember: 70,
  });
  const fees = () => texts('.fee');
  expect(fees()).toEqual([]);
  await tap('Leo Hartley');
  expect(fees()).toEqual(['Monthly fee from 60.00']);
  await tap('Oct');
  await tap('Tuesday');
  await tap('Thursday');
  expect(fees()).toEqual(['Monthly fee 60.00']);
});

it('leads to the month, then to the day that is still to be chosen', async () => {
  await openPage({ PaymentOption: 101, StartDate: '9999-10-01' });
  await tap('Leo Hartley');
  await tap('Enrol Now');
  const wanted = [textOf(document.activeElement!)];
  await tap('Oct');
  await tap('Enrol Now');
  wanted.push(document.activeElement!.ariaLabel!);
  expect(wanted).toEqual(['Oct 9999', 'Tuesday']);
  expect(toasts()).toEqual(['Please select the starting joining month', 'Select a day']);
});

it('prepares a question to the coach', async () => {
  await openPage();
  await vi.waitFor(() => expect(database.openReads.join()).not.toContain('EmailSetup'));
  await tap('Ask the coach');
  expect(opened).toMatchObject([
    [
      'SessionQuery',
      {
        SessionDetailsObj: {
          ToEmail: 'ben@qrn.example',
          Subject: 'Session Query: Ben Okoro',
          FromName: 'QRN',
          ClubShortCode: 'RIV',
          MemberName: 'Sam Hartley',
          SessionFee: '60.00',
          CCEmail: 'questions@qrn.example',
        },
      },
    ],
  ]);
});

it('leaves no read behind', async () => {
  await openPage();
  expect(database.openReads).not.toEqual([]);
  page.destroy();
  expect(database.openReads).toEqual([]);
});
