/*
 * Tests `FeeAmendment.save` against an in-memory database that holds three copies of one booked
 * place, with faked mail and push endpoints and a faked `Navigation`. Before each test the
 * database, the sent requests and the list of opened pages are rebuilt, so no test sees another's
 * writes. The tests call `amend`, then check what is stored in the copies, which toast appears,
 * which page opens and what is sent. They cover a place with and without installments, notices to
 * the club, a failed write with a retry, a place that has changed since, and failed reads.
 */
import { TestBed } from '@angular/core/testing';
import { DATABASE } from '../../services/cloud/database.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import {
  emailEndpoint,
  mockRequests,
  parseFormsTo,
  type SentRequest,
  staffPushEndpoint,
} from '../../testing/mock-requests.ts';
import { toasts } from '../../testing/screen.ts';
import { noContacts } from '../mail/club-contacts.ts';
import type { BookedPlace } from './booked-place.ts';
import { FeeAmendment } from './fee-amendment.ts';
import type { PlaceContacts } from './place-contacts.ts';

/**
 * The place as the page shows it. `AmountDue` is "84" without decimals, and the expected message
 * and mail have "84.00", so these tests also cover the formatting of the old amount.
 */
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
/**
 * The three places where the same booking is stored. `beforeEach` fills them, and `save` must keep
 * their amounts equal.
 */
const copies = {
  session: 'Session/pc/riverside/ben/Group/session/Member/mia',
  coach: 'Coach/Type2/pc/ben/Session/session/Member/mia',
  member: 'Member/pc/riverside/mia/Session/session',
};
/**
 * Has an address for each recipient, and both notification types are allowed. Tests that pass
 * `noContacts` instead look only at the stored records, the toast and the page.
 */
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
  notificationSetups: [
    { Type: 'NotifyToAdminAmendmentOfSessionAmount', IsAllowNotification: true },
    { Type: 'NotifyToCoachAfterAmendmentOfSessionAmount', IsAllowNotification: true },
  ],
};
/**
 * The old amount has the currency symbol, whereas the new one appears exactly as it was passed in.
 * The contact details at the end are those of the signed-in member, Sam, not of Mia, who has the
 * place.
 */
const text =
  'Mia Hartley has changed the payable amount from £84.00 to 60.00 for Junior Tennis:Tue:17:05 with Ben Okoro at Riverside. Reason: Joining Late. Member contact number: 0770 and Email ID:sam@club.example';

const mail = emailEndpoint('AmendSessionAmount/');

let database: MemoryDatabase;
let sent: readonly SentRequest[];
let opened: string[];

const read = (path: string) => database.records.read(path);
/**
 * Returns the child records without their keys, because comments and notices are stored under
 * generated keys that a test can't predict. A path with nothing in it gives an empty list.
 */
const childrenOf = (path: string) =>
  Object.values(database.records.read<Record<string, object>>(path) ?? {});
/**
 * `changes` replaces fields of the place as shown on the page, and doesn't touch the stored
 * copies.
 */
const amend = (recipients = contacts, changes: Partial<BookedPlace> = {}) =>
  TestBed.inject(FeeAmendment).save(
    { place: { ...place, ...changes }, copies, amount: '60.00', reason: 'Joining Late' },
    recipients,
  );

beforeEach(() => {
  const currency = { CurrencySymbol: '£', CurrencyCode: 'GBP' };
  // Encoded twice: the stored text is a JSON string that contains the JSON of the currency.
  localStorage.setItem('Currency', JSON.stringify(JSON.stringify(currency)));
  database = new MemoryDatabase({
    DeviceToken: {
      ParentClub: { pc: { a: { DeviceToken: 'office' } } },
      Coach: { pc: { ben: { a: { DeviceToken: 'phone' }, b: { DeviceToken: 'tablet' } } } },
    },
  });
  // The place must be active in the member's copy, or `save` would stop because it takes the place
  // for cancelled.
  for (const copy of Object.values(copies)) database.records.write(copy, { IsActive: true });
  sent = mockRequests({ [mail]: 'Success', [staffPushEndpoint]: 'Success' });
  opened = [];
  TestBed.configureTestingModule({
    providers: [
      FeeAmendment,
      { provide: DATABASE, useValue: database },
      {
        provide: Navigation,
        useValue: {
          // Both fakes record the call instead of changing the page. `void` makes this one resolve
          // to undefined, while `pop` resolves to true, because `push` returns the new length of
          // the list.
          reset: async () => void opened.push('start page'),
          pop: async () => opened.push('place') > 0,
        },
      },
    ],
  });
  TestBed.inject(SharedServices).setEmailUrl('/email/');
});

it('saves the new amount and the reason in all copies', async () => {
  await amend(noContacts);
  const amounts = { AmountDue: '60.00', TotalFeesAmount: '60.00' };
  expect(read(copies.session)).toMatchObject(amounts);
  expect(read(copies.coach)).toMatchObject(amounts);
  // Only the member's copy also has the price in `SessionFee`.
  expect(read(copies.member)).toMatchObject({ ...amounts, SessionFee: '60.00' });
  for (const copy of Object.values(copies)) {
    expect(childrenOf(`${copy}/CommentsByAdmin`)).toEqual([{ Comments: 'Joining Late' }]);
  }
  expect(toasts()).toEqual(['Session amount amended successfully. Please pay now.']);
  expect(opened).toEqual(['start page']);
});

it('spreads the new amount over the installments in all copies', async () => {
  const due = { AmountPayStatus: 'Due', IsActive: true, IsAvailable: true } as const;
  // Two equal installments of 42.00 add up to the old price of 84. The new price of 60.00
  // therefore gives 30.00 for each.
  const Installment = ['a', 'b'].map((Key) => ({ ...due, Key, AmountDue: '42.00' }));
  await amend(noContacts, { Installment });
  const amounts = { AmountDue: '30.00', TotalFeesAmount: '30.00' };
  for (const copy of Object.values(copies)) {
    // `Installment` is a list in the place that is passed in, but the amounts are written to child
    // nodes named after each `Key`, hence the object with `a` and `b`.
    expect(read(copy)).toMatchObject({
      FullInstallmentAmount: '60.00',
      Installment: { a: amounts, b: amounts },
    });
  }
});

it('notifies the administrators, the coach and the office', async () => {
  await amend();
  const notices = (inbox: string) =>
    childrenOf(`Notification/${inbox}/Session/ComposeNotification`);
  // `save` doesn't wait for the notices, so they can arrive after `amend` has resolved.
  await vi.waitFor(() => expect(notices('Coach/pc/ben')).toHaveLength(1));
  const notice = { Purpose: 'Amend Session Amount', Status: 'Unread', SendBy: 'Member App' };
  // The administrators' message has two line breaks after the text, the coach's has none.
  expect(notices('ParentClub/pc')).toMatchObject([{ ...notice, Message: `${text}\n\n` }]);
  expect(notices('Coach/pc/ben')).toMatchObject([{ ...notice, Message: text }]);

  // One request goes to the office and one to the coach. The coach's two devices share a request,
  // numbered from 0.
  expect(parseFormsTo(sent, staffPushEndpoint)).toMatchObject([
    { 'MembersTokenDetails[0][MobileDeviceId]': 'office' },
    {
      'MembersTokenDetails[0][MobileDeviceId]': 'phone',
      'MembersTokenDetails[1][MobileDeviceId]': 'tablet',
    },
  ]);
  expect(parseFormsTo(sent, mail)).toMatchObject([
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

it('saves nothing and notifies nobody if the write fails, and saves the reason once after a retry', async () => {
  allowLoggedError('A write failed');
  const before = read('');
  // Only the coach's copy is made to fail. The unchanged records below show that the other copies
  // aren't written without it.
  database.failingWrites = ['Coach/Type2/pc/ben'];
  await amend();
  expect(toasts()).toEqual(["We couldn't save this. Please try again."]);
  expect([sent, opened, read('')]).toEqual([[], [], before]);
  database.failingWrites = [];
  // `TestBed` returns the same `FeeAmendment` as before, so this attempt uses the same key for the
  // comment as the failed one.
  await amend();
  expect(childrenOf('Member/pc/riverside/mia/Session/session/CommentsByAdmin')).toHaveLength(1);
});

it.each([
  {
    field: 'AmountPayStatus',
    value: 'Paid',
    toast: "This has since been paid, so we haven't changed anything.",
  },
  {
    field: 'AmountPayStatus',
    value: 'Pending Verification',
    toast: "This has since been paid, so we haven't changed anything.",
  },
  { field: 'IsActive', value: false, toast: 'This place has since been cancelled.' },
])('does not change a place if its $field is now $value', async ({ field, value, toast }) => {
  // Changes only the member's copy, after the page's `place` was set up. That is enough: a payment
  // counts if it is in any copy, and a cancellation is read from the member's copy.
  database.records.write(`${copies.member}/${field}`, value);
  const before = read('');
  await amend();
  // The page of the place is left by `pop`, not by `reset`, and no mail or push message is sent.
  expect([toasts(), opened, sent]).toEqual([[toast], ['place'], []]);
  // `toBe` is stricter than `toEqual` here: it needs the very same object, not just equal
  // contents.
  expect(read('')).toBe(before);
});

it('changes nothing if the records cannot be read', async () => {
  allowLoggedError("The records couldn't be read");
  database.failingReads = ['Member'];
  const before = read('');
  await amend();
  // Unlike a place that has changed, an unreachable club leaves the member on the page, so
  // `opened` stays empty and they can try again.
  expect([toasts(), opened]).toEqual([["We can't reach the club. Please try again."], []]);
  expect(read('')).toBe(before);
});
