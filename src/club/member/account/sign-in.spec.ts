import { TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { firstError } from '../../../services/forms/checks.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { SignIn, signInChecks } from './sign-in.ts';
import { SignOut } from './sign-out.ts';

const login = {
  EmailID: 'sam@club.example',
  Name: 'Sam Hartley',
  Password: 'Secret 1',
  MemberStatus: 1,
  UserInfo: { first: { ParentClubKey: 'pc', ClubKey: 'riverside', MemberKey: 'sam' } },
};
const entered = { email: 'sam@club.example', password: 'Secret 1' };
const tokens = 'DeviceToken/Member/pc/riverside/sam/Token';

let database: MemoryDatabase;
let sent: readonly SentRequest[];
let shared: SharedServices;

const stored = (key: string) => JSON.parse(localStorage.getItem(key) ?? 'null') as unknown;
const storedUser = () => JSON.parse(stored('userObj') as string) as Record<string, unknown>;
const signIn = (credentials = entered) => TestBed.inject(SignIn).signIn(credentials);
const addLogin = (key: string, record: Json) =>
  database.records.write(`User/Member/pc/${key}`, record);

beforeEach(() => {
  database = new MemoryDatabase({
    Member: { pc: { riverside: { sam: { FirstName: 'Sam', IsEnable: true } } } },
    Currency: { Type2: { pc: { pounds: { CurrencyCode: 'GBP', CurrencySymbol: '£' } } } },
  });
  sent = mockRequests({ 'POST /nest/superadmin/device': {}, 'POST /graphql': { data: {} } });
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
  shared = TestBed.inject(SharedServices);
  shared.setParentclubKey('pc');
});

it.each([
  { when: 'the address is missing', email: '', message: 'Please enter email id' },
  { when: 'the address is invalid', email: 'sam@club', message: 'Please enter correct email id' },
  { when: 'the password is missing', password: '', message: 'Please enter password' },
  { when: 'the password is a space', password: ' ', message: undefined },
])('the error is "$message" when $when', async ({ message, when: _, ...entry }) => {
  const error = await firstError(signInChecks({ ...entered, ...entry }));
  expect(error?.message).toBe(message);
});

const unknown = { kind: 'error', field: 'email', message: 'Invalid credentials' };
const wrong = {
  kind: 'error',
  field: 'password',
  message: 'You have entered wrong userid/password',
};

it.each([
  { when: 'there is no login for the address', record: null, error: unknown },
  {
    when: 'the stored address has a capital letter',
    record: { ...login, EmailID: 'Sam@club.example' },
    error: unknown,
  },
  { when: "the password's letter case is wrong", password: 'secret 1', error: wrong },
  { when: 'the password has an extra space', password: 'Secret 1 ', error: wrong },
  { when: 'the login has no person', record: { ...login, UserInfo: null } },
  {
    when: 'the member belongs to another club, even with a wrong password',
    record: { ...login, UserInfo: { first: { ...login.UserInfo.first, ParentClubKey: 'other' } } },
    password: 'wrong',
  },
  { when: 'the member has left', record: { ...login, MemberStatus: 0 } },
  {
    when: 'the member has left and the password is wrong',
    record: { ...login, MemberStatus: 0 },
    password: 'wrong',
    error: wrong,
  },
])('refuses when $when: $error.message', async ({ record = login, password, error }) => {
  addLogin('sam-login', record);
  shared.setDeviceToken('push-token');

  const outcome = await signIn({ ...entered, password: password ?? entered.password });

  expect(outcome).toEqual(error ?? { kind: 'stopped' });
  expect(localStorage).toHaveLength(0);
  expect(database.records.read('DeviceToken')).toBeNull();
});

it('only checks the older of two logins with the same address', async () => {
  addLogin('a-first', { ...login, Password: 'older' });
  addLogin('b-second', login);
  expect(await signIn()).toEqual(wrong);
});

it('stores the member on the phone, without the password', async () => {
  addLogin('sam-login', { ...login, MemberStatus: '1' });

  expect(await signIn({ ...entered, email: 'Sam@Club.example' })).toEqual({ kind: 'sent' });

  expect(storedUser()).toEqual({
    $key: 'sam-login',
    EmailID: 'sam@club.example',
    Name: 'Sam Hartley',
    MemberStatus: '1',
    UserInfo: [{ ...login.UserInfo.first, Key: 'first' }],
    IsEnable: true,
  });
  expect([stored('isLogin'), stored('UserKey')]).toEqual([true, '"sam-login"']);
  await vi.waitFor(() => expect(stored('Currency')).toContain('GBP'));
  expect(stored('UserTokenKey')).toBeNull();
  expect(sent).toEqual([]);
  expect(database.openReads).toEqual([]);
});

it.each([
  { when: "the member's record can't be read", record: login, failingReads: ['Member'] },
  {
    when: 'the person is a school member',
    record: {
      ...login,
      IsSchoolMember: true,
      UserInfo: { first: { ...login.UserInfo.first, ClubKey: '' } },
    },
    failingReads: [],
  },
])('signs in and leaves IsEnable empty when $when', async ({ record, failingReads }) => {
  addLogin('sam-login', record);
  database.failingReads = failingReads;
  expect(await signIn()).toEqual({ kind: 'sent' });
  expect(storedUser()['IsEnable']).toBeNull();
});

it('registers for push notifications, and removes the latest token when signing out', async () => {
  addLogin('sam-login', login);
  shared.setPlatform('android');
  shared.setDeviceToken('push-token');

  await signIn({ ...entered, email: 'Sam@club.example' });
  await signIn();
  await vi.waitFor(() => expect(sent).toHaveLength(4));

  const endpoints = sent.map(({ endpoint }) => endpoint).sort();
  expect(endpoints).toEqual([
    'POST /graphql',
    'POST /graphql',
    'POST /nest/superadmin/device',
    'POST /nest/superadmin/device',
  ]);
  expect(sent.find(({ endpoint }) => endpoint.includes('/nest'))?.body).toEqual({
    platformType: 'ANDROID',
    deviceToken: 'push-token',
    deviceDetails: 'Sam@club.example',
    memberKey: 'sam',
    memberType: 'member',
    parentclubKey: 'pc',
    appName: 'member',
  });
  const [older, newer] = Object.keys(database.records.read(tokens)!);
  expect(stored('UserTokenKey')).toBe(newer);

  await TestBed.inject(SignOut).signOut();

  await vi.waitFor(() =>
    expect(database.records.read(tokens)).toEqual({ [older!]: { DeviceToken: 'push-token' } }),
  );
});

it("removes the member's data when signing out, but keeps the phone's settings", async () => {
  addLogin('sam-login', login);
  database.records.write(tokens, { 'another-phone': { DeviceToken: 'other-token' } });
  localStorage.setItem('IsShowWalkthrough', 'true');
  localStorage.setItem('Posts', '[{ "Subject": "Our payments" }]');
  await signIn();
  await vi.waitFor(() => expect(stored('Currency')).toBeTruthy());

  await TestBed.inject(SignOut).signOut();

  expect(Object.fromEntries(Object.keys(localStorage).map((key) => [key, stored(key)]))).toEqual({
    IsShowWalkthrough: true,
    isLogin: false,
    userObj: '',
    UserKey: '',
    UserTokenKey: '',
    Currency: '',
    ParentClubInfo: '',
  });
  expect(database.records.read(tokens)).toEqual({
    'another-phone': { DeviceToken: 'other-token' },
  });
});

it('signs out while offline, and removes the push token once online', async () => {
  addLogin('sam-login', login);
  shared.setDeviceToken('push-token');
  await signIn();
  await vi.waitFor(() => expect(database.records.read(tokens)).not.toBeNull());

  database.online = false;
  await TestBed.inject(SignOut).signOut();
  expect(stored('isLogin')).toBe(false);

  database.online = true;
  await vi.waitFor(() => expect(database.records.read(tokens)).toBeNull());
});
