import { TestBed } from '@angular/core/testing';
import { DATABASE } from '../../services/cloud/database.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import {
  emailEndpoint,
  formsTo,
  mockRequests,
  type SentRequest,
  staffPushEndpoint,
} from '../../testing/mock-requests.ts';
import { toasts } from '../../testing/screen.ts';
import { noContacts } from '../mail/club-contacts.ts';
import type { BookedPlace } from './booked-place.ts';
import { FeeAmendment } from './fee-amendment.ts';
import type { PlaceContacts } from './place-contacts.ts';

const place = {
  $key: 'session',
  MemberKey: 'mia',
  UserName: 'Mia Hartley',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  CoachKey: 'ben',
  CoachName: 'Ben Okoro',
  SessionType: 'Group',
  SessionName: 'Junior Tennis',
  ClubName: 'Riverside',
  Days: 'Tue',
  StartTime: '17:05',
  AmountDue: '84',
} as BookedPlace;
const copies = {
  session: 'Session/pc/riverside/ben/Group/session/Member/mia',
  coach: 'Coach/Type2/pc/ben/Session/session/Member/mia',
  member: 'Member/pc/riverside/mia/Session/session',
};
const contacts: PlaceContacts = {
  parentClub: { ParentClubName: 'QRN', ParentClubAdminEmailID: 'office@qrn.example' },
  coach: { FirstName: 'Ben', LastName: 'Okoro', EmailID: 'ben@qrn.example' },
  member: {
    FirstName: 'Sam',
    LastName: 'Hartley',
    EmailID: 'sam@club.example',
    PhoneNumber: '0770',
  },
  emails: { MemberSessionEnrollment: 'enrol@qrn.example' },
  notices: [
    { Type: 'NotifyToAdminAmendmentOfSessionAmount', IsAllowNotification: true },
    { Type: 'NotifyToCoachAfterAmendmentOfSessionAmount', IsAllowNotification: true },
  ],
};
const text =
  'Mia Hartley has changed the payable amount from £84.00 to 60.00 for Junior Tennis:Tue:17:05 with Ben Okoro at Riverside. Reason: Joining Late. Member contact number: 0770 and Email ID:sam@club.example';

const mail = emailEndpoint('AmendSessionAmount/');

let database: MemoryDatabase;
let sent: readonly SentRequest[];
let left: string[];

const read = (path: string) => database.records.read(path);
const childrenOf = (path: string) => Object.values(read(path) ?? {}) as object[];
const amend = (told = contacts) =>
  TestBed.inject(FeeAmendment).save(
    { place, copies, amount: '60.00', reason: 'Joining Late' },
    told,
  );

beforeEach(() => {
  const currency = { CurrencySymbol: '£', CurrencyCode: 'GBP' };
  localStorage.setItem('Currency', JSON.stringify(JSON.stringify(currency)));
  database = new MemoryDatabase({
    DeviceToken: {
      ParentClub: { pc: { a: { DeviceToken: 'office' } } },
      Coach: { pc: { ben: { a: { DeviceToken: 'phone' }, b: { DeviceToken: 'tablet' } } } },
    },
  });
  for (const copy of Object.values(copies)) database.records.write(copy, { IsActive: true });
  sent = mockRequests({ [mail]: 'Success', [staffPushEndpoint]: 'Success' });
  left = [];
  TestBed.configureTestingModule({
    providers: [
      FeeAmendment,
      { provide: DATABASE, useValue: database },
      {
        provide: Navigation,
        useValue: {
          reset: async () => void left.push('for the start page'),
          pop: async () => left.push('for the place') > 0,
        },
      },
    ],
  });
  TestBed.inject(SharedServices).setEmailUrl('/email/');
});

it('changes what is due on all copies, with the reason', async () => {
  await amend(noContacts);
  const dues = { AmountDue: '60.00', TotalFeesAmount: '60.00' };
  expect(read(copies.session)).toMatchObject(dues);
  expect(read(copies.coach)).toMatchObject(dues);
  expect(read(copies.member)).toMatchObject({ ...dues, SessionFee: '60.00' });
  for (const copy of Object.values(copies)) {
    expect(childrenOf(`${copy}/CommentsByAdmin`)).toEqual([{ Comments: 'Joining Late' }]);
  }
  expect(toasts()).toEqual(['Session amount amended successfully. Please pay now.']);
  expect(left).toEqual(['for the start page']);
});

it('tells the administrators, the coach and the office', async () => {
  await amend();
  const notices = (inbox: string) =>
    childrenOf(`Notification/${inbox}/Session/ComposeNotification`);
  await vi.waitFor(() => expect(notices('Coach/pc/ben')).toHaveLength(1));
  const notice = { Purpose: 'Amend Session Amount', Status: 'Unread', SendBy: 'Member App' };
  expect(notices('ParentClub/pc')).toMatchObject([{ ...notice, Message: `${text}\n\n` }]);
  expect(notices('Coach/pc/ben')).toMatchObject([{ ...notice, Message: text }]);

  expect(formsTo(sent, staffPushEndpoint)).toMatchObject([
    { 'MembersTokenDetails[0][MobileDeviceId]': 'office' },
    {
      'MembersTokenDetails[0][MobileDeviceId]': 'phone',
      'MembersTokenDetails[1][MobileDeviceId]': 'tablet',
    },
  ]);
  expect(formsTo(sent, mail)).toMatchObject([
    {
      ToEmail: 'enrol@qrn.example',
      CCEmail: 'ben@qrn.example',
      CCEmail2: 'office@qrn.example',
      OriginalAmount: '84.00',
      NewAmount: '60.00',
      Reason: 'Joining Late',
      CurrencyCode: 'GBP',
    },
  ]);
  expect(childrenOf('EmailNotification/SessionQuery/pc')).toMatchObject([
    {
      Type: 'School Session Amendment',
      SessionKey: 'session',
      CCCoachEmail: 'ben@qrn.example',
      CCEmail: 'office@qrn.example',
    },
  ]);
});

it('leaves nothing of a refused amendment and tells nobody, and saves its reason once', async () => {
  allowLoggedError('A write was refused');
  const before = read('');
  database.refusedWrites = ['Coach/Type2/pc/ben'];
  await amend();
  expect(toasts()).toEqual(["We couldn't save this. Please try again."]);
  expect([sent, left, read('')]).toEqual([[], [], before]);
  database.refusedWrites = [];
  await amend();
  expect(childrenOf('Member/pc/riverside/mia/Session/session/CommentsByAdmin')).toHaveLength(1);
});

it.each([
  {
    at: 'AmountPayStatus',
    is: 'Paid',
    told: "This has since been paid, so we haven't changed anything.",
  },
  {
    at: 'AmountPayStatus',
    is: 'Pending Verification',
    told: "This has since been paid, so we haven't changed anything.",
  },
  { at: 'IsActive', is: false, told: 'This place has since been cancelled.' },
])('puts nothing due on a place whose $at is $is by now', async ({ at, is, told }) => {
  database.records.write(`${copies.member}/${at}`, is);
  const before = read('');
  await amend();
  expect([toasts(), left, sent]).toEqual([[told], ['for the place'], []]);
  expect(read('')).toBe(before);
});

it('changes nothing while the club does not answer', async () => {
  allowLoggedError('The records could not be looked at');
  database.refusedReads = ['Member'];
  const before = read('');
  await amend();
  expect([toasts(), left]).toEqual([["We can't reach the club. Please try again."], []]);
  expect(read('')).toBe(before);
});
