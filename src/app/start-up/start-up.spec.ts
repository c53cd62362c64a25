/*
 * Runs the real `StartUp` against a database in memory and follows it through its `state`, the
 * alerts in the document and the requests it sends. Each test writes the club's version records,
 * calls `start` and then plays the member, the phone or the club: it clicks buttons, emits on the
 * subjects or changes a record. The variables below are shared by all tests and renewed before
 * each one. Tests with fake timers switch them on before `start`, so that the timers of start-up
 * are fake too.
 */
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

const parentClub = clubSettings.ParentClubKey;
const versions = `ParentClub/Type2/${parentClub}`;
/**
 * Returns true, as if the store's page had opened. A test that needs a failure overrides a single
 * call.
 */
const openStorePage = vi.fn(() => true);

let database: MemoryDatabase;
/**
 * Plain subjects don't replay, so an event reaches only what has subscribed by then. Tests emit
 * after start-up has got that far.
 */
let connected: Subject<boolean>;
let returned: Subject<void>;
let sent: readonly SentRequest[];

/** Starts version 1.0.0 of the app. `records` are the club's version records. */
function start(records: Record<string, Json> = {}, platform?: 'android') {
  // Written before `StartUp` exists, so that its first read already finds the records.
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
  // Not awaited, because the connection fails or hangs in some tests. They watch `state` instead.
  void startUp.start();
  return startUp;
}

/**
 * Ionic marks an overlay that isn't presented with `overlay-hidden`. Such an alert doesn't count
 * as open.
 */
const alert = () => document.querySelector('ion-alert:not(.overlay-hidden)');
const answerButtons = () =>
  vi.waitUntil(() => {
    // A length of 0 is falsy, so the wait goes on until there is at least one button.
    const buttons = alert()?.querySelectorAll<HTMLElement>('.alert-button-group button') ?? [];
    return buttons.length && [...buttons];
  });
const answer = async (text: string) => {
  (await answerButtons()).find((button) => button.textContent === text)?.click();
  // Waits for the alert to go, so that the next call of `answerButtons` can't pick up the buttons
  // of the answered one.
  await vi.waitUntil(() => !alert());
};
const waitForState = (startUp: StartUp, state: string) =>
  vi.waitFor(() => expect(startUp.state()).toBe(state));

beforeEach(() => {
  // The mock outlives the single test, so its recorded calls would otherwise add up. Its return
  // value stays.
  openStorePage.mockClear();
  database = new MemoryDatabase();
  connected = new Subject();
  returned = new Subject();
  // The answers to the two requests of the deferred steps, which is why tests expect `sent` to
  // have a length of 2. With `null` as details, the push step ends before it registers the phone.
  sent = mockRequests({
    [`POST ${clubSettings.graphqlURL}`]: { data: { getOneSignalDetails: null } },
    [`GET ${clubSettings.nestURL}/superadmin/getparentclubpromotion?parentclub=${parentClub}`]: {},
  });
});

// Otherwise, code that loads after the first page could arrive after the end of the test.
afterEach(() => vi.dynamicImportSettled());

/**
 * The installed version is 1.0.0, so 1.0.1 is newer at the third number: 0 < 1.
 */
const optional = { VersionSwitchIOS: true, CurrentVersionIOS: '1.0.1', appURL: 'id12' };
const forced = { ...optional, IsForceUpdateIOS: true };

describe('opens the first page', () => {
  // Without a `platform`, the phone counts as iOS. The first, second and last rows end at the
  // switch: it's off, or no record is found for the platform. The other two pass the switch but
  // aren't outdated: a missing version can't be compared, and 1.0 equals 1.0.0.
  it.each<{ when: string; records: Record<string, Json>; platform?: 'android' }>([
    { when: 'the club has no version record', records: {} },
    { when: 'the version check is off', records: { IOS: { ...forced, VersionSwitchIOS: false } } },
    { when: 'the record has no version', records: { IOS: { VersionSwitchIOS: true } } },
    { when: 'the version is current', records: { IOS: { ...forced, CurrentVersionIOS: '1.0' } } },
    {
      when: 'the new version is only for the other platform',
      records: { IOS: forced },
      platform: 'android',
    },
  ])('if $when', async ({ records, platform }) => {
    const startUp = start(records, platform);
    await waitForState(startUp, 'running');
    expect(startUp.rootPage()).toBe('InitialloadingPage');
    expect(alert()).toBeNull();
  });

  it("if the version record can't be read", async () => {
    allowLoggedError("Couldn't read the version record");
    // The record demands an update, but a failed read is replaced by an empty rule whose switch is
    // off.
    database.failingReads = [versions];
    await waitForState(start({ IOS: forced }), 'running');
  });

  it('if the member declines an optional update', async () => {
    const startUp = start({ IOS: optional });
    await waitForState(startUp, 'update');
    expect((await answerButtons()).map((button) => button.textContent)).toEqual([
      'Cancel',
      'Update',
    ]);
    await answer('Cancel');
    await waitForState(startUp, 'running');
  });
});

it('asks again if the member returns without a forced update', async () => {
  const startUp = start({ IOS: forced });
  expect((await answerButtons()).map((button) => button.textContent)).toEqual(['Update']);
  returned.next(); // not from the store: the question is still open
  await answer('Update');
  await vi.waitFor(() => expect(openStorePage).toHaveBeenCalledWith('id12'));
  // Going to the store doesn't open the app. The question is gone, but there is still no first
  // page.
  expect(startUp.rootPage()).toBeUndefined();
  expect(alert()).toBeNull();
  // Now the member does come from the store, so the same record is checked again.
  returned.next();
  await answer('Update');
  await vi.waitFor(() => expect(openStorePage).toHaveBeenCalledTimes(2));
});

it('keeps the pages open if the club requires an update later', async () => {
  const startUp = start({ IOS: { VersionSwitchIOS: true, CurrentVersionIOS: '1.0.0' } });
  await waitForState(startUp, 'running');
  // The read of the version record stays open after start-up, so this change triggers a new check.
  database.records.write(`${versions}/IOS`, { ...forced });
  await answer('Update');
  // With a page open, a visit to the store isn't remembered, so this return doesn't repeat the
  // question.
  returned.next();
  expect(startUp.state()).toBe('running');
  expect(alert()).toBeNull();
});

it.each([
  {
    change: 'is cancelled',
    record: { ...forced, IsForceUpdateIOS: false, VersionSwitchIOS: false },
  },
  { change: 'turns out to be installed', record: { ...forced, CurrentVersionIOS: '1.0.0' } },
])('closes the question if the forced update $change', async ({ record }) => {
  const startUp = start({ IOS: forced });
  await answerButtons();
  // The new record has to close the open alert itself. Checks run one after the other, so the next
  // one would otherwise wait for an answer that nobody gives.
  database.records.write(`${versions}/IOS`, record);
  await vi.waitUntil(() => !alert());
  await waitForState(startUp, 'running');
});

it('asks again if the update becomes optional', async () => {
  const startUp = start({ IOS: forced });
  await answerButtons();
  database.records.write(`${versions}/IOS`, { ...optional });
  // The old question with its single button can still be there at first, so the whole expectation
  // is retried until the one with two buttons is open.
  await vi.waitFor(async () => expect(await answerButtons()).toHaveLength(2));
  await answer('Cancel');
  await waitForState(startUp, 'running');
});

it("shows an error and asks again if the store's page can't be opened", async () => {
  openStorePage.mockReturnValueOnce(false);
  start({ IOS: forced });
  // Clicks without `answer`, because the next question follows at once and a wait for the alert to
  // disappear could miss the short gap.
  (await answerButtons())[0]?.click();
  await vi.waitFor(() => expect(document.querySelector('.toast.error')).not.toBeNull());
  await answer('Update');
  expect(openStorePage).toHaveBeenCalledTimes(2);
});

describe("a club that can't be reached", () => {
  it('is tried again when the phone is back online', async () => {
    allowLoggedError('The sign-in to the club failed');
    database.failsSignIn = true;
    const startUp = start();
    await waitForState(startUp, 'unreachable');
    database.failsSignIn = false;
    connected.next(true);
    await waitForState(startUp, 'running');
  });

  it('is tried again when the member taps Try again', async () => {
    allowLoggedError('The sign-in to the club failed');
    database.failsSignIn = true;
    const startUp = start();
    await waitForState(startUp, 'unreachable');
    TestBed.inject(ClubConnection).tryAgain();
    // Checked without waiting: the tap itself must bring the state back to 'connecting', before
    // the new attempt fails.
    expect(startUp.state()).toBe('connecting');
    await waitForState(startUp, 'unreachable');
    database.failsSignIn = false;
    TestBed.inject(ClubConnection).tryAgain();
    await waitForState(startUp, 'running');
  });

  it('gets a new connection after a tap on Try again if the first one hangs', async () => {
    vi.useFakeTimers();
    const reconnect = vi.spyOn(database, 'reconnect');
    // Only the first sign-in never settles. The next one uses the real method of the database
    // again.
    vi.spyOn(database, 'signIn').mockReturnValueOnce(new Promise(() => {}));
    const startUp = start();
    await vi.advanceTimersByTimeAsync(9_000);
    expect(startUp.state()).toBe('unreachable');
    TestBed.inject(ClubConnection).tryAgain();
    await vi.advanceTimersByTimeAsync(100);
    expect([startUp.state(), reconnect.mock.calls.length]).toEqual(['running', 1]);
    // Without a page event, `shown` emits after 6 seconds and `start` adds half a second, so 7
    // seconds cover the 6.5.
    await vi.advanceTimersByTimeAsync(7_000); // until the deferred steps
    await vi.waitFor(() => expect(sent).toHaveLength(2));
  });

  it("shows a message after a while if the sign-in worked but the reads don't", async () => {
    vi.useFakeTimers();
    // Lets the sign-in succeed although the database is offline, so that only the reads hang.
    const signIn = vi.spyOn(database, 'signIn').mockResolvedValue();
    database.online = false;
    const startUp = start();
    // The two checks, after 7 and after 9 seconds, enclose the moment at which the app gives up.
    await vi.advanceTimersByTimeAsync(7_000);
    expect(signIn).toHaveBeenCalledOnce();
    expect(startUp.state()).toBe('connecting');
    await vi.advanceTimersByTimeAsync(2_000);
    expect(startUp.state()).toBe('unreachable');
    // Nobody taps Try again here. The app has to recover by itself once the reads get their
    // answers.
    database.online = true;
    await vi.advanceTimersByTimeAsync(100);
    expect(startUp.state()).toBe('running');
    // The deferred steps run even without a page.
    await vi.waitFor(() => expect(sent).toHaveLength(2));
  });
});

it('fills the shared settings before the first page opens', async () => {
  await waitForState(start({}, 'android'), 'running');
  const shared = TestBed.inject(SharedServices);
  expect([shared.getParentclubKey(), shared.getParentClubID()]).toEqual([parentClub, parentClub]);
  expect(shared.getNestURL()).toBe(clubSettings.nestURL);
  expect([shared.getDeviceId(), shared.getDeviceModel()]).toEqual(['phone-1', 'Nice Phone']);
  expect(shared.getPlatform()).toBe('android');
  const stored = await TestBed.inject(PhoneStorage).get<string>('congigInfo');
  expect(JSON.parse(stored ?? '')).toEqual({ ParentClubKey: parentClub });
});

it("preloads the first page's records, and defers everything else until it shows", async () => {
  const keys = { ParentClubKey: parentClub, ClubKey: 'venue-1', MemberKey: 'sam' };
  // The member must be in the phone's storage before `start`, because the preloading takes the
  // keys of the home screen's records from there.
  const storage = new PhoneStorage();
  await storage.set('isLogin', true);
  await storage.set('userObj', JSON.stringify({ $key: 'user-1', UserInfo: [keys] }));
  await waitForState(start(), 'running');
  // The version read comes first, since `fetchRecords` restores the member before it opens its own
  // reads.
  const [versionRead, ...pageReads] = database.openReads;
  expect(versionRead).toBe(versions);
  // The order counts too. It follows the order in which `fetchRecords` merges its reads: the
  // club's records, then those of the member's home screen.
  expect(pageReads).toEqual([
    `TabConfig/Member/${parentClub}`,
    `Currency/Type2/${parentClub}`,
    `ParentClub/Type2/${parentClub}`,
    `Member/${parentClub}/venue-1/sam`,
    `Club/Type2/${parentClub}`,
    `StandardCode/Wallet/LoyaltyPoint/${parentClub}/venue-1`,
  ]);
  expect(sent).toEqual([]);

  // This event doesn't bubble, but the listener on `document` captures, so the event passes it on
  // its way to the body.
  document.body.dispatchEvent(new Event('ionViewDidEnter'));
  // The preloading ends in the same moment as the event. Only the version read stays open, to
  // notice later changes.
  expect(database.openReads).toEqual([versions]);
  await vi.waitFor(() => expect(sent).toHaveLength(2));
});
