import { TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { Subject } from 'rxjs';
import type { Json } from '../../../local-platform/database/record-tree.ts';
import { AppStore } from '../../phone/app-store.ts';
import { PhoneDevice } from '../../phone/device.ts';
import { PhoneForeground } from '../../phone/foreground.ts';
import { PhoneNetwork } from '../../phone/network.ts';
import { PhoneStorage } from '../../phone/storage.ts';
import { DATABASE } from '../../services/cloud/database.ts';
import { PAGES } from '../../services/navigation/pages.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { mockRequests, type SentRequest } from '../../testing/mock-requests.ts';
import { ClubConnection } from './club-connection.ts';
import { StartUp } from './start-up.ts';

const parentClub = clubSettings.production.ParentClubKey;
const versions = `ParentClub/Type2/${parentClub}`;
const openStorePage = vi.fn(() => true);

let database: MemoryDatabase;
let connected: Subject<boolean>;
let returned: Subject<void>;
let sent: readonly SentRequest[];

/** An app of version 1.0.0 whose club has these version records. */
function start(records: Record<string, Json> = {}, platform?: 'android') {
  database.records.write(versions, { ParentClubName: 'QRN', ...records });
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: database },
      { provide: PAGES, useValue: {} },
      { provide: PhoneNetwork, useValue: { connected } },
      { provide: PhoneForeground, useValue: { returned } },
      { provide: AppStore, useValue: { openPage: openStorePage } },
      {
        provide: PhoneDevice,
        useValue: {
          platform,
          identity: async () => ({ id: 'phone-1', model: 'Nice Phone' }),
          installedVersion: async () => '1.0.0',
        },
      },
    ],
  });
  const startUp = TestBed.inject(StartUp);
  void startUp.start();
  return startUp;
}

const alert = () => document.querySelector('ion-alert:not(.overlay-hidden)');
const answers = () =>
  vi.waitUntil(() => {
    const buttons = alert()?.querySelectorAll<HTMLElement>('.alert-button-group button') ?? [];
    return buttons.length && [...buttons];
  });
const answer = async (text: string) => {
  (await answers()).find((button) => button.textContent === text)?.click();
  await vi.waitUntil(() => !alert());
};
const reaches = (startUp: StartUp, state: string) =>
  vi.waitFor(() => expect(startUp.state()).toBe(state));

beforeEach(() => {
  openStorePage.mockClear();
  database = new MemoryDatabase();
  connected = new Subject();
  returned = new Subject();
  sent = mockRequests({
    [`POST ${clubSettings.graphqlURL}`]: { data: { getOneSignalDetails: null } },
    [`GET ${clubSettings.production.nestURL}/superadmin/getparentclubpromotion?parentclub=${parentClub}`]:
      {},
  });
});

// What follows the first page is still on its way when a busy machine has ended the test.
afterEach(() => vi.dynamicImportSettled());

const optional = { VersionSwitchIOS: true, CurrentVersionIOS: '1.0.1', appURL: 'id12' };
const forced = { ...optional, IsForceUpdateIOS: true };

describe('opens the first page', () => {
  it.each<{ when: string; records: Record<string, Json>; platform?: 'android' }>([
    { when: 'the club has no version record', records: {} },
    { when: 'the check is switched off', records: { IOS: { ...forced, VersionSwitchIOS: false } } },
    { when: 'the record has no version', records: { IOS: { VersionSwitchIOS: true } } },
    { when: 'the version is current', records: { IOS: { ...forced, CurrentVersionIOS: '1.0' } } },
    {
      when: 'only the other phones have a newer one',
      records: { IOS: forced },
      platform: 'android',
    },
  ])('when $when', async ({ records, platform }) => {
    const startUp = start(records, platform);
    await reaches(startUp, 'running');
    expect(startUp.rootPage()).toBe('InitialloadingPage');
    expect(alert()).toBeNull();
  });

  it('when the club refuses to tell its version', async () => {
    allowLoggedError('The version record was refused');
    database.refusedReads = [versions];
    await reaches(start({ IOS: forced }), 'running');
  });

  it('when the member goes on without an optional update', async () => {
    const startUp = start({ IOS: optional });
    await reaches(startUp, 'update');
    expect((await answers()).map((button) => button.textContent)).toEqual(['Cancel', 'Update']);
    await answer('Cancel');
    await reaches(startUp, 'running');
  });
});

it('asks for a forced update again when the member comes back without it', async () => {
  const startUp = start({ IOS: forced });
  expect((await answers()).map((button) => button.textContent)).toEqual(['Update']);
  returned.next(); // from elsewhere, with the question still open
  await answer('Update');
  await vi.waitFor(() => expect(openStorePage).toHaveBeenCalledWith('id12'));
  expect(startUp.rootPage()).toBeUndefined();
  expect(alert()).toBeNull();
  returned.next();
  await answer('Update');
  await vi.waitFor(() => expect(openStorePage).toHaveBeenCalledTimes(2));
});

it('asks over the open pages when the club publishes an update later, and leaves them open', async () => {
  const startUp = start({ IOS: { VersionSwitchIOS: true, CurrentVersionIOS: '1.0.0' } });
  await reaches(startUp, 'running');
  database.records.write(`${versions}/IOS`, { ...forced });
  await answer('Update');
  returned.next();
  expect(startUp.state()).toBe('running');
  expect(alert()).toBeNull();
});

it.each([
  { becomes: 'withdrawn', record: { ...forced, IsForceUpdateIOS: false, VersionSwitchIOS: false } },
  { becomes: 'already installed', record: { ...forced, CurrentVersionIOS: '1.0.0' } },
])('takes the question back when the forced update is $becomes', async ({ record }) => {
  const startUp = start({ IOS: forced });
  await answers();
  database.records.write(`${versions}/IOS`, record);
  await vi.waitUntil(() => !alert());
  await reaches(startUp, 'running');
});

it('asks anew when the update has become optional', async () => {
  const startUp = start({ IOS: forced });
  await answers();
  database.records.write(`${versions}/IOS`, { ...optional });
  await vi.waitFor(async () => expect(await answers()).toHaveLength(2));
  await answer('Cancel');
  await reaches(startUp, 'running');
});

it('says so when the store has no such page, and goes on asking', async () => {
  openStorePage.mockReturnValueOnce(false);
  start({ IOS: forced });
  (await answers())[0]?.click();
  await vi.waitFor(() => expect(document.querySelector('.toast.error')).not.toBeNull());
  await answer('Update');
  expect(openStorePage).toHaveBeenCalledTimes(2);
});

describe('a club that does not answer', () => {
  it('is tried again when the connection returns', async () => {
    allowLoggedError('The sign-in to the club failed');
    database.refusesSignIn = true;
    const startUp = start();
    await reaches(startUp, 'unreachable');
    database.refusesSignIn = false;
    connected.next(true);
    await reaches(startUp, 'running');
  });

  it('is tried again when the member wishes', async () => {
    allowLoggedError('The sign-in to the club failed');
    database.refusesSignIn = true;
    const startUp = start();
    await reaches(startUp, 'unreachable');
    TestBed.inject(ClubConnection).tryAgain();
    expect(startUp.state()).toBe('connecting');
    await reaches(startUp, 'unreachable');
    database.refusesSignIn = false;
    TestBed.inject(ClubConnection).tryAgain();
    await reaches(startUp, 'running');
  });

  it('is told of after a while when the phone was let in but no record comes', async () => {
    vi.useFakeTimers();
    const letIn = vi.spyOn(database, 'signIn').mockResolvedValue();
    database.online = false;
    const startUp = start();
    await vi.advanceTimersByTimeAsync(7_000);
    expect(letIn).toHaveBeenCalledOnce();
    expect(startUp.state()).toBe('connecting');
    await vi.advanceTimersByTimeAsync(2_000);
    expect(startUp.state()).toBe('unreachable');
    database.online = true;
    await vi.advanceTimersByTimeAsync(100);
    expect(startUp.state()).toBe('running');
    // What needs no page has not waited for one.
    await vi.waitFor(() => expect(sent).toHaveLength(2));
  });
});

it('has told every page the settings and the device before the first one opens', async () => {
  await reaches(start({}, 'android'), 'running');
  const shared = TestBed.inject(SharedServices);
  expect([shared.getParentclubKey(), shared.getParentClubID()]).toEqual([parentClub, parentClub]);
  expect(shared.getNestURL()).toBe(clubSettings.production.nestURL);
  expect([shared.getDeviceId(), shared.getDeviceModel()]).toEqual(['phone-1', 'Nice Phone']);
  expect(shared.getPlatform()).toBe('android');
  const stored = await TestBed.inject(PhoneStorage).get<string>('congigInfo');
  expect(JSON.parse(stored ?? '')).toEqual({ ParentClubKey: parentClub });
});

it('reads for the first page from the start, and leaves the rest until it shows', async () => {
  const keys = { ParentClubKey: parentClub, ClubKey: 'venue-1', MemberKey: 'sam' };
  const storage = new PhoneStorage();
  await storage.set('isLogin', true);
  await storage.set('userObj', JSON.stringify({ $key: 'user-1', UserInfo: [keys] }));
  await reaches(start(), 'running');
  const [version, ...forThePage] = database.openReads;
  expect(version).toBe(versions);
  expect(forThePage).toEqual([
    `TabConfig/Member/${parentClub}`,
    `Currency/Type2/${parentClub}`,
    `ParentClub/Type2/${parentClub}`,
    `Member/${parentClub}/venue-1/sam`,
    `Club/Type2/${parentClub}`,
    `StandardCode/Wallet/LoyaltyPoint/${parentClub}/venue-1`,
  ]);
  expect(sent).toEqual([]);

  document.body.dispatchEvent(new Event('ionViewDidEnter'));
  expect(database.openReads).toEqual([versions]);
  await vi.waitFor(() => expect(sent).toHaveLength(2));
});
