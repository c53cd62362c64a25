import { TestBed } from '@angular/core/testing';
import { DATABASE } from '../../services/cloud/database.ts';
import { firstError } from '../../services/forms/checks.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { emailEndpoint, mockRequests, type SentRequest } from '../../testing/mock-requests.ts';
import { toasts } from '../../testing/screen.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { emptyForm } from './new-account.ts';
import { SignUp } from './sign-up.ts';

const form = {
  ...emptyForm,
  FirstName: 'Ann',
  LastName: 'Lee',
  EmailID: 'Ann@club.example',
  Password: 'secret',
  PhoneNumber: '07700900123',
  MedicalCondition: 'none',
  IsAcceptTermAndCondition: true,
};

let database: MemoryDatabase;
let sent: readonly SentRequest[];
let opened: string[];
let signUp: SignUp;

const childrenOf = (path: string) => Object.entries(database.records.read(path) ?? {});

beforeEach(async () => {
  database = new MemoryDatabase({
    ParentClub: {
      Type2: { pc: { ParentClubName: 'QRN', ParentClubAdminEmailID: 'office@qrn.example' } },
    },
    Club: { Type2: { pc: { riverside: { ClubName: 'Riverside', IsEnable: true } } } },
    NotificationCenterSetup: {
      ParentClub: { pc: { row: { Type: 'UserRegistration', IsAllowNotification: true } } },
    },
    HelpConfig: { Member: { pc: { slide: { IsShow: true, Sequence: 1, Header: 'Welcome' } } } },
    User: { Member: { pc: { sam: { EmailID: 'sam@club.example' } } } },
    Member: { pc: { riverside: { mia: { EmailID: 'Mia@club.example' } } } },
  });
  sent = mockRequests({
    [emailEndpoint('SendRegistrationMail')]: 'Success',
    [emailEndpoint('SendSchoolSessionRegistrationMail/')]: 'Success',
  });
  opened = [];
  const navigation = {
    setRoot: async (name: string) => opened.push(name) > 0,
    reset: async () => void opened.push('InitialloadingPage'),
  };
  TestBed.configureTestingModule({
    providers: [
      SignUp,
      { provide: DATABASE, useValue: database },
      { provide: Navigation, useValue: navigation },
    ],
  });
  const settings = TestBed.inject(SharedServices);
  settings.setParentclubKey('pc');
  settings.setEmailUrl('/email/');
  settings.setDeviceToken('push-token');
  signUp = TestBed.inject(SignUp);
  await vi.waitFor(() => expect(signUp.venues()).toHaveLength(1));
});

it.each([
  {
    type: 'Club',
    place: 'riverside',
    root: 'Member/pc/riverside',
    kind: 'member',
    email: 'SendRegistrationMail',
  },
  {
    type: 'Nonmember',
    place: 'riverside',
    root: 'Member/pc/riverside',
    kind: 'member',
    email: 'SendRegistrationMail',
  },
  {
    type: 'School',
    place: 'oakfield',
    root: 'SchoolMember/pc',
    kind: 'school member',
    email: 'SendSchoolSessionRegistrationMail/',
  },
  {
    type: 'Holiday Camp',
    place: '',
    root: 'HolidayCampMember/pc',
    kind: 'holiday-camp member',
    email: 'SendRegistrationMail',
  },
])(
  'signs up and signs in a new member of type "$type"',
  async ({ type, place, root, kind, email }) => {
    await signUp.register({ ...form, type, place }, 2500);

    const member = TestBed.inject(SignedInMember);
    expect(await member.restore()).toBe(true);
    expect(member.person()).toMatchObject({ kind, name: 'Ann  Lee', email: 'ann@club.example' });
    const memberKey = member.person()?.memberKey ?? '';
    expect(database.records.read(`${root}/${memberKey}/EmailID`)).toBe('Ann@club.example');
    expect(database.records.read(`User/Member/pc/${member.user()?.$key}`)).toMatchObject({
      EmailID: 'ann@club.example',
      Password: 'secret',
    });
    expect(localStorage.getItem('userObj')).not.toContain('secret');

    // Only members who join at a venue get a welcome notification and push notifications.
    const getsNotifications = kind === 'member';
    const inbox = childrenOf(`Notification/Member/pc/${place}/${memberKey}/Session/Notification`);
    expect(inbox.map(([, notice]) => notice)).toMatchObject(
      getsNotifications
        ? [{ Message: 'Welcome to QRN: Riverside.', Status: 'Unread', SendTo: memberKey }]
        : [],
    );
    const tokens = childrenOf(`DeviceToken/Member/pc/${place}/${memberKey}/Token`);
    expect(tokens).toEqual(
      getsNotifications
        ? [[JSON.parse(localStorage.getItem('UserTokenKey') ?? ''), { DeviceToken: 'push-token' }]]
        : [],
    );

    expect(sent.map(({ endpoint }) => endpoint)).toEqual([emailEndpoint(email)]);
    expect(sent[0]?.body).toContain('CUSTOMER_EMAIL=Ann%40club.example%2Coffice%40qrn.example&');
    const welcome = getsNotifications ? ['Welcome to QRN: Riverside.'] : [];
    expect(toasts()).toEqual(['Member Registered Successfully.', ...welcome]);
    expect(opened).toEqual(['WalkthroughPage']);
  },
);

it('opens the start page if this phone has already shown the walkthrough', async () => {
  localStorage.setItem('IsShowWalkthrough', 'true');
  await signUp.register({ ...form, type: 'Holiday Camp', place: '' }, 2500);
  expect(opened).toEqual(['InitialloadingPage']);
});

it.each([{ refused: 'Member' }, { refused: 'User' }])(
  "saves nothing if $refused can't be written, and opens one account at the next try",
  async ({ refused }) => {
    allowLoggedError('A write failed');
    database.failingWrites = [refused];
    await signUp.register({ ...form, type: 'Club', place: 'riverside' }, 2500);
    expect(toasts()).toEqual(["We couldn't save this. Please try again."]);
    expect(localStorage).toHaveLength(0);
    expect([...sent, ...opened]).toEqual([]);
    expect(childrenOf('Member/pc/riverside').map(([key]) => key)).toEqual(['mia']);
    expect(childrenOf('User/Member/pc').map(([key]) => key)).toEqual(['sam']);

    database.failingWrites = [];
    await signUp.register({ ...form, type: 'Club', place: 'parklane' }, 2500);
    expect(opened).toEqual(['WalkthroughPage']);
    expect(childrenOf('Member/pc/riverside').map(([key]) => key)).toEqual(['mia']);
    expect(childrenOf('Member/pc/parklane')).toHaveLength(1);
    expect(childrenOf('User/Member/pc')).toHaveLength(2);
  },
);

it.each([
  { address: 'SAM@club.example', owner: 'a member with a login', taken: true },
  { address: 'mia@club.example', owner: 'a member without a login', taken: false },
])('refuses the address of $owner: $taken', async ({ address, taken }) => {
  const entered = { ...form, type: 'Club', place: 'riverside', EmailID: address };
  const error = await firstError(signUp.checks(entered));
  expect(error?.message).toBe(taken ? 'Email id is already present' : undefined);
  // Someone who isn't signed in must not read the members' records.
  expect(database.openReads.filter((path) => /^(School)?Member/.test(path))).toEqual([]);
});
