/*
 * Runs the whole platform and tests it from outside, through HTTP, a WebSocket and the Firebase
 * SDK. The tests cover saved records, the check of where requests come from, signing in, and
 * faults. They start platforms through `start`, which notes each in `running`, so that `afterEach`
 * can close them even if a test fails halfway.
 */
import { mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { get, type IncomingMessage } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { deleteApp, initializeApp } from 'firebase/app';
import { connectAuthEmulator, getAuth, signInAnonymously } from 'firebase/auth';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startPlatform, type PlatformOptions, type RunningPlatform } from './server.ts';

let folder: string;
let running: RunningPlatform[];

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'club-platform-'));
  running = [];
});

afterEach(async () => {
  // Closes the platforms before their folder is removed. Some tests have already closed theirs, so
  // `close` must accept a second call.
  await Promise.all(running.map((platform) => platform.close()));
  await rm(folder, { recursive: true });
});

async function start(options: Partial<PlatformOptions> = {}): Promise<RunningPlatform> {
  // Port 0 lets the operating system choose a free port, so platforms can run side by side. If
  // starting fails, nothing is added to `running`.
  const platform = await startPlatform({ port: 0, ...options });
  running.push(platform);
  return platform;
}

describe('the records', () => {
  it('survive a restart, until they are reset', async () => {
    const options = { dataFile: join(folder, 'data/club.json'), club: { Name: 'QRN' } };
    const first = await start(options);
    await send(`${first.origin}/Member.json`, 'PATCH', { mia: 1, leo: 2 });
    await send(`${first.origin}/Member/mia.json`, 'DELETE');
    await first.close();
    // Saving must leave no temporary file beside the data.
    expect(await readdir(join(folder, 'data'))).toEqual(['club.json']);

    const second = await start(options);
    // The deleted member must stay deleted, and the club's own records must still be there.
    expect(await send(`${second.origin}/.json`)).toEqual({ Name: 'QRN', Member: { leo: 2 } });
    await second.close();

    const third = await start({ ...options, fresh: true });
    expect(third.database.read('')).toEqual({ Name: 'QRN' });
    await third.close();
    // Starts again without `fresh`, to show that the reset itself was saved.
    expect((await start(options)).database.read('')).toEqual({ Name: 'QRN' });
  });

  it('are not overwritten if their file is damaged', async () => {
    const dataFile = join(folder, 'club.json');
    // JSON that breaks off in the middle, as after an interrupted write.
    await writeFile(dataFile, '{"Member": ');
    await expect(start({ dataFile })).rejects.toThrow(`Can't read the club's data in ${dataFile}`);
    expect(await readFile(dataFile, 'utf8')).toBe('{"Member": ');
  });

  it('reject an invalid key and name it', async () => {
    const { origin, database } = await start();
    const response = await fetch(`${origin}/Member.json`, { method: 'POST', body: '{"$key": 1}' });
    expect(response.status).toBe(400);
    expect(await response.text()).toContain('$key');
    // Nothing may be stored, not even the new key that a POST creates.
    expect(database.read('')).toBeNull();
  });
});

it('suggests another port if the port is in use', async () => {
  const { origin } = await start();
  // The first platform still holds this port, so the second can't listen on it.
  await expect(start({ port: Number(new URL(origin).port) })).rejects.toThrow('PORT=');
});

// Only the names in `Host` and `Origin` decide. The port may differ, as it does for the app on
// 8100. Browsers send the origin "null" for pages whose origin they keep back, and that is refused
// too. The last row has no origin, so `Host` alone must give it away.
it.each([
  { from: 'a tool', host: 'localhost', answers: true },
  { from: 'the app', host: 'localhost', origin: 'http://localhost:8100', answers: true },
  { from: 'the gateway', host: 'localhost', origin: 'http://127.0.0.1:8100', answers: true },
  { from: 'the app', host: '127.0.0.1', origin: 'http://localhost:8100', answers: true },
  { from: 'another website', host: 'localhost', origin: 'https://club.example', answers: false },
  { from: 'a similar name', host: 'localhost', origin: 'http://localhost.example', answers: false },
  { from: 'a hidden website', host: 'localhost', origin: 'null', answers: false },
  { from: 'a website with a name for this machine', host: 'club.example', answers: false },
])('answers requests from $from to $host: $answers', async ({ host, origin, answers }) => {
  const { port } = new URL((await start({ club: { Name: 'QRN' } })).origin);
  const Host = `${host}:${port}`;
  const headers = origin ? { Host, Origin: origin } : { Host };
  const response = await new Promise<IncomingMessage>((resolve) => {
    get({ host: '127.0.0.1', port, path: '/Name.json', headers }, resolve);
  });
  expect(response.statusCode).toBe(answers ? 200 : 403);
  expect((await text(response)).includes('QRN')).toBe(answers);

  // A WebSocket starts with an upgrade, which Node's server handles apart from normal requests, so
  // the same rule needs its own check.
  const socket = new WebSocket(`ws://127.0.0.1:${port}`, { headers });
  const isOpen = await new Promise((resolve) => {
    socket.on('open', () => resolve(true)).on('error', () => resolve(false));
  });
  expect(isOpen).toBe(answers);
});

it('signs the app in anonymously and refreshes its token', async () => {
  const { origin } = await start();
  const app = initializeApp({ apiKey: 'local' });
  const auth = getAuth(app);
  connectAuthEmulator(auth, origin, { disableWarnings: true });
  const { user } = await signInAnonymously(auth);
  expect(user.isAnonymous).toBe(true);
  // `true` forces a refresh. Without it, the SDK would return the token that it already has from
  // signing in.
  const { claims, expirationTime } = await user.getIdTokenResult(true);
  expect(claims.sub).toBe(user.uid);
  // An hour is 3,600,000 ms, so this leaves 10 seconds for a slow test.
  expect(Date.parse(expirationTime) - Date.now()).toBeGreaterThan(3_590_000);
  // Removes the default app, which would otherwise remain registered in the SDK.
  await deleteApp(app);
});

describe('a web service', () => {
  it('names a missing endpoint in the response and in the log', async () => {
    // Keeps the expected warning out of the test output and records it for the check below.
    const log = vi.spyOn(console, 'warn').mockReturnValue();
    const { origin } = await start();
    const response = await fetch(`${origin}/nest/session/all?of=club`);
    expect(response.status).toBe(501);
    expect(await response.json()).toMatchObject({
      message: expect.stringContaining('GET /nest/session/all'),
    });
    expect(log).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('GET /nest/session/all'));
    log.mockRestore();
  });

  it('can be made to fail, to be slow and to go offline', async () => {
    const { origin } = await start();
    const faults = `${origin}/local-platform/faults`;
    await send(faults, 'POST', { delay: 100, failing: { 'GET /mailbox/messages': 503 } });
    const startedAt = performance.now();
    expect((await fetch(`${origin}/mailbox/messages`)).status).toBe(503);
    // The delay is 100 ms. The lower limit allows for timers that fire slightly early.
    expect(performance.now() - startedAt).toBeGreaterThan(95);

    // Replaces the delay and the failing endpoint as well. The connection now breaks without any
    // status, so `fetch` rejects.
    await send(faults, 'POST', { away: true });
    await expect(fetch(`${origin}/mailbox/messages`)).rejects.toThrow();
    await send(faults, 'POST', {});
    expect((await fetch(`${origin}/mailbox/messages`)).status).toBe(200);
  });
});

/**
 * Expects JSON in each response and ignores the status. Without a body, `body &&` passes
 * undefined, and `fetch` sends none.
 */
async function send(address: string, method = 'GET', body?: object): Promise<unknown> {
  const response = await fetch(address, { method, body: body && JSON.stringify(body) });
  return response.json();
}
