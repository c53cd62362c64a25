import { TestBed } from '@angular/core/testing';
import { DATABASE } from '../../../services/cloud/database.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { emailEndpoint, mockRequests, parseForm } from '../../../testing/mock-requests.ts';
import { newPassword, PasswordReset } from './password-reset.ts';

const sendEmail = emailEndpoint('SendResetPasswordMail/');
const info = { ParentClubKey: 'pc', ClubKey: 'riverside', MemberKey: 'sam' };
const login = { EmailID: 'sam@club.example', Name: 'Sam  Hartley', Password: 'old' };

function platformWith(flags: object = {}, UserInfo: object | null = { first: info }) {
  const database = new MemoryDatabase({
    User: { Member: { pc: { login: { ...login, ...flags, UserInfo } } } },
  });
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
  TestBed.inject(SharedServices).setEmailUrl('/email/');
  const passwordAt = (path: string) => database.records.read(`${path}/Password`);
  const reset = (address: string) => TestBed.inject(PasswordReset).mailNewPassword('pc', address);
  return { database, passwordAt, reset };
}

it.each([
  { flags: {}, path: 'Member/pc/riverside/sam' },
  { flags: { IsSchoolMember: true }, path: 'SchoolMember/pc/sam' },
  { flags: { IsSchoolMember: true, IsHolidayCampMember: true }, path: 'HolidayCampMember/pc/sam' },
])('emails a new password and saves it in the login and at $path', async ({ flags, path }) => {
  const sent = mockRequests({ [sendEmail]: 'Success' });
  const { passwordAt, reset } = platformWith(flags);
  expect(await reset('SAM@club.example')).toBe('mailed');
  const password = passwordAt(path);
  expect(password).toMatch(/^[a-zA-Z0-9]{8}$/);
  expect(passwordAt('User/Member/pc/login')).toBe(password);
  expect(parseForm(sent[0])).toEqual({
    CUSTOMER_EMAIL: 'sam@club.example',
    CUSTOMER_NAME: 'Sam  Hartley',
    NEW_PASSWORD: password,
    CLUB_OR_PARENT_CLUB_ID: 'pc',
    TYPE_OF_ENTITY: '0',
  });
});

it.each([
  { when: 'the address has no login', address: 'mia@club.example', UserInfo: { first: info } },
  { when: 'the login has no person', address: 'sam@club.example', UserInfo: null },
])('changes nothing when $when', async ({ address, UserInfo }) => {
  const { passwordAt, reset } = platformWith({}, UserInfo);
  expect(await reset(address)).toBe('not registered');
  expect(passwordAt('User/Member/pc/login')).toBe('old');
});

it.each([{ refused: 'Member' }, { refused: 'User' }])(
  "keeps the old password and warns that the emailed one won't work, if $refused can't be written",
  async ({ refused }) => {
    allowLoggedError('A write failed');
    mockRequests({ [sendEmail]: 'Success' });
    const { database, passwordAt, reset } = platformWith();
    database.failingWrites = [refused];
    expect(await reset('sam@club.example')).toBe('not saved');
    expect(passwordAt('User/Member/pc/login')).toBe('old');
    expect(passwordAt('Member/pc/riverside/sam')).toBeNull();
    expect(document.querySelector('.toast')?.textContent).toContain("won't work");
  },
);

it.each([
  { when: 'fails', response: new Response('', { status: 500 }) },
  { when: "can't be reached", response: new TypeError('Failed to fetch') },
])('keeps the old password if the email service $when', async ({ response }) => {
  allowLoggedError("Couldn't email the new password");
  mockRequests({ [sendEmail]: response });
  const { passwordAt, reset } = platformWith();
  expect(await reset('sam@club.example')).toBe('not mailed');
  expect(passwordAt('User/Member/pc/login')).toBe('old');
});

it('uses every letter and digit for new passwords', () => {
  const used = new Set(Array.from({ length: 400 }, newPassword).join(''));
  expect(used.size).toBe(62);
});
