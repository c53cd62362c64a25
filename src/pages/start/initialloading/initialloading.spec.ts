/*
 * Tests how the app's first page keeps the signed-in user in step with the club's records while it
 * is open. Each test signs someone in, changes the login or the person's record in a memory
 * database, and then checks the user in memory, the copy in localStorage, the navigation and the
 * toasts. A missing record has several meanings here: the account has moved, has been deleted, or
 * belongs to a sign-in that another tab has replaced. The tests therefore let a waiting time pass
 * before they check the outcome.
 */
import { Component } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { PAGES } from '../../../services/navigation/pages.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { showPage, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { InitialloadingPage } from './initialloading.ts';

@Component({ template: '' })
class TabsPage {}

const loginPath = 'User/Member/pc/login';
const campPath = 'HolidayCampMember/pc/sam';
const memberPath = 'Member/pc/riverside/sam';
const campKeys = { ParentClubKey: 'pc', ClubKey: '', MemberKey: 'sam' };
/**
 * Differs from the camp's keys in the club alone, which is how the move from camp to membership
 * shows in the login.
 */
const memberKeys = { ...campKeys, ClubKey: 'riverside' };
const login = {
  EmailID: 'sam@club.example',
  Name: 'Sam Hartley',
  Password: 'Secret 1',
  UserType: '2',
  UserInfo: { first: memberKeys },
};

let database: MemoryDatabase;
let opened: unknown[][];
let page: ComponentFixture<InitialloadingPage>;

const user = () => TestBed.inject(SignedInMember).user();
/**
 * The entry is JSON inside a JSON string, hence the two parses. Without an entry both give null,
 * so reading a field of the result fails the test.
 */
const storedUser = () => JSON.parse(JSON.parse(localStorage.getItem('userObj')!) as string);
const write = (path: string, record: Json) => database.records.write(path, record);

/** How long the club may take to move an account. */
async function waitForMove(): Promise<void> {
  // Advances the faked interval timers without a real wait of 3 seconds, then lets the page
  // settle.
  await vi.advanceTimersByTimeAsync(3000);
  await waitUntilStable(page);
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] }); // for the timers of RxJS
  mockRequests({ 'POST /graphql': { data: {} } });
  database = new MemoryDatabase({
    TabConfig: { Member: { pc: { home: { IsVisible: true, Component: 'dashboard' } } } },
  });
  write(loginPath, login);
  write(memberPath, { FirstName: 'Sam', IsEnable: true });
  // Has to come before the providers, which receive this very array; with a later assignment the
  // tests would read a list that nobody fills.
  opened = [];
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular(),
      ...provideTestPhone(database, opened),
      { provide: PAGES, useValue: { TabsPage: { load: async () => ({ TabsPage }) } } },
    ],
  });
  TestBed.inject(SharedServices).setParentClubID('pc');
});

// A change of IsEnable reaches both the user in memory and the stored copy, in either direction,
// and doesn't restart the app. The password from the login record must not end up in localStorage.
it('follows whether the person is a club member, also after a sign-up', async () => {
  await signInSam();
  page = await showPage(InitialloadingPage);
  for (const isMember of [true, false]) {
    write(`${memberPath}/IsEnable`, isMember);
    await waitUntilStable(page);
    expect([user()?.IsEnable, storedUser().IsEnable]).toEqual([isMember, isMember]);
  }
  expect(JSON.stringify(localStorage)).not.toContain(login.Password);
  expect(opened).toEqual([]);
});

describe('a parent from a camp whom the club makes a member', () => {
  beforeEach(async () => {
    write(loginPath, { ...login, IsHolidayCampMember: true, UserInfo: { first: campKeys } });
    write(campPath, { FirstName: 'Sam', IsEnable: true });
    await signInSam({ IsHolidayCampMember: true, UserInfo: [campKeys] });
  });

  // The club may remove the camp record before or after it changes the login, and the app may be
  // open or closed meanwhile. Each combination must end in one restart as a member, with no
  // sign-out.
  it.each([
    { when: 'before the app starts', isOpen: false, isOldRecordGone: false },
    { when: 'before the app starts, without the old record', isOpen: false, isOldRecordGone: true },
    { when: 'while the app is open', isOpen: true, isOldRecordGone: false },
    { when: 'while the app is open, without the old record', isOpen: true, isOldRecordGone: true },
  ])('starts again as a member $when', async ({ isOpen, isOldRecordGone }) => {
    if (isOpen) page = await showPage(InitialloadingPage);
    if (isOldRecordGone) write(campPath, null);
    // Lets the open page notice the missing record first, so the new login arrives during its
    // waiting time.
    if (isOpen) await waitUntilStable(page);
    write(loginPath, login);
    if (!isOpen) page = await showPage(InitialloadingPage);
    await waitUntilStable(page);
    expect(opened).toEqual([['reset']]);
    // The missing camp record must not cause a late sign-out or a second restart once the time is
    // up.
    await waitForMove();
    expect([opened, toasts()]).toEqual([[['reset']], []]);
    expect(TestBed.inject(SignedInMember).person()).toMatchObject({
      kind: 'member',
      clubKey: 'riverside',
    });
    // The login record holds the keys in an object, the stored user in a list.
    expect(storedUser()).toMatchObject({ $key: 'login', UserInfo: [memberKeys] });
  });

  // A failed read says nothing about the account, so even with the camp record gone the parent
  // must not be signed out.
  it("stays signed in as before if the login can't be read", async () => {
    allowLoggedError('A read failed');
    database.failingReads = [loginPath];
    write(campPath, null);
    page = await showPage(InitialloadingPage);
    await waitForMove();
    expect([user()?.IsHolidayCampMember, opened, toasts()]).toEqual([true, [], []]);
  });
});

// The login still points to the deleted record, so waiting brings no new place to move to and the
// sign-out follows.
it('signs the member out if their account has been deleted', async () => {
  await signInSam();
  page = await showPage(InitialloadingPage);
  write(memberPath, null);
  await waitForMove();
  expect([user(), localStorage.getItem('isLogin'), opened]).toEqual([
    undefined,
    'false',
    [['reset']],
  ]);
  expect(toasts()).toEqual([expect.stringContaining("You've been signed out")]);
});

it('keeps the sign-in of someone else in another browser tab, and follows it', async () => {
  await signInSam();
  page = await showPage(InitialloadingPage);
  const other = { ...user(), $key: 'other', UserInfo: [{ ...memberKeys, MemberKey: 'alex' }] };
  // Writing to localStorage fires no storage event in the same window, so the page finds the other
  // user when its own member's record disappears. It must then take over that sign-in instead of
  // erasing it.
  localStorage.setItem('userObj', JSON.stringify(JSON.stringify(other)));
  write('Member/pc/riverside/alex', { FirstName: 'Alex' });
  write(memberPath, null);
  await waitForMove();
  expect([user()?.$key, storedUser().$key, opened]).toEqual(['other', 'other', [['reset']]]);
});
