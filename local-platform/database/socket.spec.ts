/*
 * Exercises the platform's database through the official Firebase SDK, with two signed-in apps,
 * `phone` and `office`, on a new platform for each test. Typically one app, or the test itself
 * through `platform.database`, makes a change, and the other app's live read has to show it.
 * Deliveries arrive asynchronously, so the tests poll the collected lists with `vi.waitFor` before
 * they assert how many there were. `platform.faults` makes the platform refuse, go away or respond
 * late.
 */
import { deleteApp, initializeApp, setLogLevel } from 'firebase/app';
import {
  connectAuthEmulator,
  getAuth,
  initializeAuth,
  inMemoryPersistence,
  signInAnonymously,
  signOut,
} from 'firebase/auth';
import {
  endBefore,
  equalTo,
  getDatabase,
  goOffline,
  increment,
  limitToLast,
  onDisconnect,
  onValue,
  orderByChild,
  orderByKey,
  push,
  query,
  ref,
  remove,
  set,
  startAfter,
  update,
  type Database,
  type Query,
} from 'firebase/database';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { startPlatform, type RunningPlatform } from '../server.ts';

// The SDK logs each refused request, and these tests cause some on purpose.
setLogLevel('silent');

let platform: RunningPlatform;
let phone: Database;
let office: Database;

beforeEach(async () => {
  // This has to finish before `connect` runs, because the apps take their addresses from
  // `platform.origin`.
  platform = await startPlatform({ port: 0 });
  [phone, office] = await Promise.all([connect('phone'), connect('office')]);
});

async function connect(name: string): Promise<Database> {
  // The name keeps the two apps apart. Each has its own sign-in and its own connection.
  const app = initializeApp({ apiKey: 'local', databaseURL: `${platform.origin}?ns=club` }, name);
  const auth = initializeAuth(app, { persistence: inMemoryPersistence });
  connectAuthEmulator(auth, platform.origin, { disableWarnings: true });
  // The socket refuses reads and writes until it has received a valid token, so the sign-in comes
  // before the database is used.
  await signInAnonymously(auth);
  return getDatabase(app);
}

afterEach(async () => {
  // Deleting the apps frees their names. The next test uses the same names with another platform,
  // and the SDK throws if a name is still taken by an app with other options.
  await Promise.all([deleteApp(phone.app), deleteApp(office.app)]);
  await platform.close();
});

/** Collects every list that a live read returns, as pairs of key and value. */
function lists(source: Query): unknown[][] {
  // The caller gets this array while it's still empty, and later deliveries are added to it.
  const delivered: unknown[][] = [];
  onValue(source, (list) => {
    const children: unknown[] = [];
    // `forEach` can stop early if its callback returns a value, so `void` drops the number that
    // `push` returns.
    list.forEach((record) => void children.push([record.key, record.val()]));
    delivered.push(children);
  });
  return delivered;
}

describe('a live list', () => {
  it('shows what another app adds, changes and removes', async () => {
    const members = lists(ref(phone, 'Member/club'));
    // Waiting for the empty list first makes it count as a delivery of its own. Otherwise the
    // total of four below wouldn't be certain.
    await vi.waitFor(() => expect(members).toEqual([[]]));

    const { key } = await push(ref(office, 'Member/club'), { Name: 'Mia', Age: 9 });
    await vi.waitFor(() => expect(members.at(-1)).toEqual([[key, { Name: 'Mia', Age: 9 }]]));

    // Two fields change, but they travel in one merge message, so the phone gets one new list and
    // not two.
    await update(ref(office, `Member/club/${key}`), { Age: 10, Guardian: { Name: 'Sam' } });
    await vi.waitFor(() =>
      expect(members.at(-1)).toEqual([[key, { Name: 'Mia', Age: 10, Guardian: { Name: 'Sam' } }]]),
    );

    await remove(ref(office, `Member/club/${key}`));
    await vi.waitFor(() => expect(members.at(-1)).toEqual([]));
    // Empty, added, changed and removed: no delivery was doubled.
    expect(members).toHaveLength(4);
  });

  it('contains only the children whose field has the value, also after changes', async () => {
    await set(ref(office, 'Tab'), {
      a: { IsShow: true },
      b: { IsShow: 'true' },
      c: { IsShow: false },
    });
    // `b` holds the text 'true', which isn't the boolean, so only `a` matches.
    const shown = lists(query(ref(phone, 'Tab'), orderByChild('IsShow'), equalTo(true)));
    await vi.waitFor(() => expect(shown.at(-1)).toEqual([['a', { IsShow: true }]]));

    // One write moves `c` into the list and `a` out of it. The live query reports `c` with its
    // value and `a` as null.
    await update(ref(office), { 'Tab/c/IsShow': true, 'Tab/a/IsShow': false });
    await vi.waitFor(() => expect(shown.at(-1)).toEqual([['c', { IsShow: true }]]));

    await remove(ref(office, 'Tab'));
    await vi.waitFor(() => expect(shown.at(-1)).toEqual([]));
  });

  it('can leave out one child and its changes', async () => {
    await set(ref(office, 'Camp'), { Days: 4, Member: { mia: true }, Venue: 'Riverside' });
    const camp = ref(phone, 'Camp');
    // Together the two ranges cover every key except `Member`, as both leave out the key they
    // name.
    const before = lists(query(camp, orderByKey(), endBefore('Member')));
    const after = lists(query(camp, orderByKey(), startAfter('Member')));
    await vi.waitFor(() => expect(after).toEqual([[['Venue', 'Riverside']]]));

    // `Member/leo` is in neither range. `Days` comes before `Member`, so only the first list is
    // delivered again.
    await update(ref(office, 'Camp'), { 'Member/leo': true, Days: 5 });
    await vi.waitFor(() => expect(before).toEqual([[['Days', 4]], [['Days', 5]]]));
    expect(after).toHaveLength(1);
    const keys = await fetch(`${platform.origin}/Camp.json?shallow=true`);
    expect(await keys.json()).toEqual({ Days: true, Member: true, Venue: true });
  });

  it('can be limited to the last children before a key', async () => {
    await set(ref(office, 'Talk'), { a: 'Hello', b: 'Hi', d: 'Bye' });
    const talk = ref(phone, 'Talk');
    // The keys before `d` are `a` and `b`, and both fit the limit of two.
    const last = lists(query(talk, orderByKey(), endBefore('d'), limitToLast(2)));
    await vi.waitFor(() => expect(last).toHaveLength(1));

    // `c` pushes `a` out of the last two, while `e` is beyond the end of the range.
    await update(ref(office, 'Talk'), { c: 'Well', e: 'Not in the list' });
    // Removing `b` makes room, so `a` returns although nobody wrote it again.
    await update(ref(office, 'Talk'), { b: null });
    await vi.waitFor(() => expect(last).toHaveLength(3));
    expect(last.map((list) => list.flat().join())).toEqual([
      'a,Hello,b,Hi',
      'b,Hi,c,Well',
      'a,Hello,c,Well',
    ]);
  });

  it("can be a single child that doesn't exist yet", async () => {
    const one = lists(query(ref(phone, 'Club'), orderByKey(), equalTo('park')));
    await vi.waitFor(() => expect(one).toEqual([[]]));

    // `riverside` is written too, but the query matches only the key `park`.
    await update(ref(office, 'Club'), { riverside: 1, park: 2 });
    await vi.waitFor(() => expect(one).toEqual([[], [['park', 2]]]));
  });
});

describe('a write', () => {
  it('can have any length, and so can a read', async () => {
    // These are 35,000 characters, which the SDK splits into several frames that the socket has to
    // join again.
    const notes = 'Später '.repeat(5000);
    await set(ref(office, 'Notes/notes'), notes);
    // Comparing first and expecting `true` keeps a failure from printing the whole text.
    expect(platform.database.read('Notes/notes') === notes).toBe(true);

    // Each emoji takes two UTF-16 units, so a split at the wrong place would damage one.
    const smiles = '😀'.repeat(20_000);
    platform.database.write('Notes/smiles', smiles);
    const read = lists(ref(phone, 'Notes'));
    await vi.waitFor(() => expect(read).toHaveLength(1));
    expect(Object.fromEntries(read[0] as [string, string][])['smiles'] === smiles).toBe(true);
  });

  it('is refused as a whole if the platform refuses part of it', async () => {
    platform.faults.set({ refuseWritesUnder: ['Member/club/mia'] });
    const members = lists(ref(phone, 'Member/club'));
    const refused = update(ref(phone), { 'Coach/ben/mia': 1, 'Member/club/mia/Name': 'Mia' });
    await expect(refused).rejects.toThrow('PERMISSION_DENIED');
    // The SDK can show its own write before the answer arrives, so the list has to be empty again
    // after the refusal.
    await vi.waitFor(() => expect(members.at(-1)).toEqual([]));
    const body = JSON.stringify({ 'Coach/ben/mia': 1, 'Member/club/mia/Name': 'Mia' });
    // The `auth` parameter marks this as a request of the app, so the same refusal applies over
    // HTTP.
    const request = fetch(`${platform.origin}/.json?auth=token`, { method: 'PATCH', body });
    expect((await request).status).toBe(401);

    // `miaow` starts with `mia` but is another key, so the refusal must not cover it.
    await set(ref(phone, 'Member/club/miaow'), 1);
    // The whole tree holds no `Coach`, so the permitted half of both refused updates wasn't stored
    // either.
    expect(platform.database.read('')).toEqual({ Member: { club: { miaow: 1 } } });
  });

  it('can add to a number without losing the additions of other apps', async () => {
    // The platform reads the current number and adds to it in one synchronous step, so three
    // additions give 1, 2 and 3 in whatever order they arrive.
    const counted = [phone, office, phone].map((app) => set(ref(app, 'Count/mia'), increment(1)));
    await Promise.all(counted);
    expect(platform.database.read('Count/mia')).toBe(3);
  });

  it('can wait until the connection closes', async () => {
    // The removal has to be registered before the connection closes, because the platform runs it
    // from its own list.
    await onDisconnect(ref(phone, 'Hold/slot')).remove();
    await set(ref(phone, 'Hold/slot'), true);
    goOffline(phone);
    await vi.waitFor(() => expect(platform.database.read('Hold')).toBeNull());
  });
});

it('refuses reads and writes if nobody is signed in', async () => {
  await signOut(getAuth(phone.app));
  // Both callbacks reject, so a value that arrives despite the refusal fails the test at once
  // instead of leaving it waiting.
  const read = new Promise((_, reject) => onValue(ref(phone, 'Member'), reject, reject));
  await expect(read).rejects.toThrow('permission_denied');
  await expect(set(ref(phone, 'Member/club'), 'gone')).rejects.toThrow('PERMISSION_DENIED');
});

it('ends a refused read with an error', async () => {
  platform.faults.set({ refuseReadsUnder: ['Member'] });
  const refused = new Promise((_, reject) => onValue(ref(phone, 'Member/club'), reject, reject));
  await expect(refused).rejects.toThrow('permission_denied');
});

it('reconnects and catches up when the platform is back', async () => {
  const members = lists(ref(phone, 'Member'));
  await vi.waitFor(() => expect(members).toEqual([[]]));

  platform.faults.set({ away: true });
  platform.database.write('Member/mia', 'from the office');
  // Not awaited here, since the SDK holds the write back until it's connected again.
  const written = set(ref(phone, 'Member/leo'), 'from the phone');
  await expect(fetch(`${platform.origin}/Member.json`)).rejects.toThrow();
  expect(platform.database.read('Member')).toEqual({ mia: 'from the office' });

  // The platform is back, and the SDK reconnects after a pause of its own, hence the longer time
  // limit of this test.
  platform.faults.set({});
  await written;
  await vi.waitFor(() => expect(members.at(-1)).toHaveLength(2));
}, 15_000);

it('responds late if a test asks for it', async () => {
  // This first write completes before the delay is set, so connecting isn't part of the measured
  // time.
  await set(ref(phone, 'Ready'), true);
  platform.faults.set({ delay: 100 });
  const startedAt = performance.now();
  await set(ref(phone, 'Ready'), false);
  // Slightly below 100, as a timer can fire a little early.
  expect(performance.now() - startedAt).toBeGreaterThan(95);
});
