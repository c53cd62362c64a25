/*
 * Runs the profile page against a database in memory and checks what ends up in the login, in the
 * member's record, on the phone and in the email. `open` builds this setup and must come first in
 * a test, because it fills the shared `database`, `page`, `resets` and `sent`. After that,
 * `showTab`, `type` and `send` work the page as a member would, and the tests compare the records
 * and toasts.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { StoredUser } from '../../../club/member/account/login-record.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import {
  emailEndpoint,
  mockRequests,
  parseForm,
  type SentRequest,
} from '../../../testing/mock-requests.ts';
import { enter, findField, showPage, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { user_profile } from './user-profile.ts';

const login = { EmailID: 'sam@club.example', Name: 'Sam  Hartley', Password: 'old' };
const sam = {
  FirstName: 'Sam',
  LastName: 'Hartley',
  DOB: '1985-04',
  EmailID: 'sam@club.example',
  PhoneNumber: '07700900101',
  Password: 'old',
};
const loginPath = 'User/Member/pc/login';
const atVenue = 'Member/pc/riverside/sam';

let database: MemoryDatabase;
let page: ComponentFixture<user_profile>;
let resets: number;
let sent: readonly SentRequest[];

/**
 * `user` overrides parts of the signed-in user, which decides where the record is saved. The
 * providers are configured before the first `inject`, and the club key and the email address are
 * set before the page is created.
 */
async function open(user: Partial<StoredUser> = {}): Promise<void> {
  resets = 0;
  sent = mockRequests({
    [emailEndpoint('SendResetPasswordMail/')]: 'Success',
  });
  // The second login exists so that an address can already be taken. The same person is stored
  // under three roots, so a test can tell which of them was written.
  database = new MemoryDatabase({
    User: { Member: { pc: { login, other: { EmailID: 'priya@club.example' } } } },
    Member: { pc: { riverside: { sam } } },
    SchoolMember: { pc: { sam } },
    HolidayCampMember: { pc: { sam } },
  });
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: database },
      { provide: Navigation, useValue: { reset: async () => resets++ } },
    ],
  });
  TestBed.inject(SharedServices).setParentclubKey('pc');
  TestBed.inject(SharedServices).setEmailUrl('/email/');
  await signInSam(user);
  page = await showPage(user_profile);
}

const element = () => page.nativeElement as HTMLElement;

async function showTab(name: string): Promise<void> {
  // Matches a part of the button's HTML, so the label may have other markup around it. A missing
  // tab fails the test here.
  [...element().querySelectorAll('button')].find((tab) => tab.innerHTML.includes(name))!.click();
  await waitUntilStable(page);
}

async function type(entered: Readonly<Record<string, string>>): Promise<void> {
  for (const [label, value] of Object.entries(entered)) await enter(label, value);
}

/**
 * Fields that aren't named in `entered` keep what they show. The last button in the footer submits
 * the tab that is open.
 */
async function send(entered: Readonly<Record<string, string>>): Promise<void> {
  await type(entered);
  element().querySelector<HTMLElement>('.footer .button:last-child')!.click();
  await waitUntilStable(page);
}

describe('the profile', () => {
  const keys = { ParentClubKey: 'pc', ClubKey: '', MemberKey: 'sam' };

  // The flags of the user choose the path. A school member is saved under `SchoolMember`, but
  // someone who is also a holiday camp member is saved under `HolidayCampMember` instead.
  it.each([
    { user: {}, path: atVenue },
    { user: { UserType: 2 }, path: atVenue },
    { user: { IsSchoolMember: true, UserInfo: [keys] }, path: 'SchoolMember/pc/sam' },
    {
      user: { IsSchoolMember: true, IsHolidayCampMember: true, UserInfo: [keys] },
      path: 'HolidayCampMember/pc/sam',
    },
  ])('is saved in the login, at $path and on the phone', async ({ user, path }) => {
    await open(user);
    await send({ 'First Name': 'Samuel', Email: ' Samuel@club.example ' });
    expect([resets, toasts()]).toEqual([1, ['Profile information updated successfully']]);
    const saved = { EmailID: 'samuel@club.example', Name: 'Samuel Hartley' };
    expect(database.records.read(loginPath)).toEqual({ ...login, ...saved });
    expect(database.records.read(path)).toMatchObject({
      FirstName: 'Samuel',
      EmailID: 'Samuel@club.example',
      VehicleRegNo1: '',
    });
    expect(TestBed.inject(SignedInMember).user()).toMatchObject(saved);
  });

  // Capitals don't matter when addresses are compared: 'Priya@' clashes with the stored 'priya@'.
  // 'SAM@' matches the member's own login, which doesn't count as a duplicate.
  it.each([
    { email: 'Priya@club.example', message: 'Email id is already present' },
    { email: 'samclub.example', message: 'Enter correct email id' },
    { email: 'SAM@club.example', message: 'Profile information updated successfully' },
  ])('shows "$message" for the address $email', async ({ email, message }) => {
    await open();
    await send({ Email: email });
    expect(toasts()).toEqual([message]);
  });

  it('keeps what was typed when the record changes, and updates the other fields', async () => {
    await open();
    await type({ 'First Name': 'Samuel' });
    // The record now differs from the form in two fields. The typed 'Samuel' must win over 'S.',
    // while the untouched phone number must follow the record. Going to the other tab and back
    // shows that both values outlast the switch.
    database.records.merge(atVenue, { FirstName: 'S.', PhoneNumber: '07700900999' });
    await waitUntilStable(page);
    await showTab('PASSWORD');
    await showTab('PROFILE');
    expect([findField('First Name').value, findField('Mobile Number').value]).toEqual([
      'Samuel',
      '07700900999',
    ]);
  });

  it("doesn't change on the phone if the club refuses it", async () => {
    allowLoggedError('A write failed');
    await open();
    // Writes to the member's record fail, so the page must stay open and the signed-in user must
    // keep the old name.
    database.failingWrites = ['Member'];
    await send({ 'First Name': 'Samuel' });
    expect([resets, toasts()]).toEqual([0, ['Something went wrong...']]);
    expect(TestBed.inject(SignedInMember).user()?.Name).toBe('Sam Hartley');
  });
});

describe('the password', () => {
  // The password is stored in the login and in the record at the venue. Both are read, because a
  // change has to reach both.
  const passwords = () =>
    [loginPath, atVenue].map((path) => database.records.read(`${path}/Password`));
  // The old password is 'reset' because that is what the login holds after `beforeEach`.
  const change = { 'Old Password': 'reset', 'New Password': 'new', 'Confirm Password': 'new' };

  beforeEach(async () => {
    // From here the two stored passwords differ: 'reset' in the login and 'old' at the venue. The
    // page has to be open first, since `open` creates the database.
    await open();
    // Another phone has changed the password since this one signed in.
    database.records.merge(loginPath, { Password: 'reset' });
    await showTab('PASSWORD');
  });

  it('is emailed after a change, and is never stored on the phone', async () => {
    await send(change);
    expect([resets, toasts(), passwords()]).toEqual([
      1,
      ['Password changed successfully'],
      ['new', 'new'],
    ]);
    const email = parseForm(sent[0]);
    expect(email).toMatchObject({ CUSTOMER_EMAIL: 'sam@club.example', NEW_PASSWORD: 'new' });
    // Searches the whole local storage as one text, so the field would be found at whatever depth
    // it was saved.
    expect(JSON.stringify({ ...localStorage })).not.toContain('Password');
  });

  // 'old' is refused although the venue's record still holds it, so the login decides what the
  // current password is.
  it.each([
    { entered: { 'Old Password': 'old' }, message: 'Please enter your current password' },
    { entered: { 'Old Password': '' }, message: 'Please enter your current password' },
    {
      entered: { 'New Password': '', 'Confirm Password': '' },
      message: 'Please enter your new password',
    },
    { entered: { 'Confirm Password': '' }, message: 'Please confirm your new password' },
    {
      entered: { 'Confirm Password': 'knew' },
      message: "The new passwords don't match",
    },
    { refused: 'Member', message: 'Something went wrong...' },
  ])('stays the same after the error "$message"', async ({ entered, refused, message }) => {
    allowLoggedError('A write failed');
    if (refused) database.failingWrites = [refused];
    // Each row replaces a part of a valid change, so the rest of the input can't cause the error.
    // The row with `refused` sends valid input and lets the write fail.
    await send({ ...change, ...entered });
    // Both passwords must be as before, even after the failed write: a change that reached only
    // the login would read 'new', 'old'. No email may have gone out either.
    expect([resets, toasts(), passwords(), sent]).toEqual([0, [message], ['reset', 'old'], []]);
  });
});
