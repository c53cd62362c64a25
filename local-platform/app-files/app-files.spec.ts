/*
 * Runs `AppFiles` on a small app in a temporary folder and checks headers, compression, caching
 * and which paths it refuses. The files are written once for all tests, and later tests add or
 * change some, so a test that relies on the start page's content has to mind its place in the
 * order.
 */
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { brotliCompressSync, brotliDecompressSync, gunzipSync } from 'node:zlib';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { AppFiles } from './app-files.ts';

let folder: string;
let app: AppFiles;
/**
 * Repetitive text of 900 bytes.
 */
const script = 'let club;'.repeat(100);

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'club-app-'));
  await mkdir(join(folder, 'browser/assets'), { recursive: true });
  // Lies next to the served folder, not in it, so the last test can try to reach it.
  await writeFile(join(folder, 'secret.txt'), 'not for the web');
  await writeFile(join(folder, 'browser/index.html'), '<body></body>');
  await writeFile(join(folder, 'browser/chunk-g-Jkm84u.js'), script);
  await writeFile(join(folder, 'browser/assets/our friends.png'), 'pixels');
  await writeFile(join(folder, 'browser/assets/bring-a-friend.svg'), '<svg/>');
  // The added "Hi" shows in a response that the page went through the transformation.
  app = new AppFiles(join(folder, 'browser'), (page) => page.replace('<body>', '<body>Hi'));
});

afterAll(() => rm(folder, { recursive: true }));

function request(path: string, headers = {}): Promise<Response | undefined> {
  return app.handle(new Request(`http://localhost${path}`, { headers }));
}

// Only the name with an eight-character hash may be cached for ever; "bring-a-friend" has hyphens
// too, but its last part is too short. The last row needs its %20 decoded and its query ignored to
// find the file.
it.each([
  { path: '/', type: 'text/html; charset=utf-8', cache: 'no-cache' },
  { path: '/chunk-g-Jkm84u.js', type: 'text/javascript; charset=utf-8', cache: /immutable/ },
  { path: '/assets/bring-a-friend.svg', type: 'image/svg+xml', cache: 'no-cache' },
  { path: '/assets/our%20friends.png?v=1', type: 'image/png', cache: 'no-cache' },
])('serves $path as $type', async ({ path, type, cache }) => {
  const response = await request(path);
  expect(response?.headers.get('Content-Type')).toBe(type);
  expect(response?.headers.get('Cache-Control')).toMatch(cache);
});

// The first row accepts both formats and expects Brotli, so the server's preference decides, not
// the order in the header.
it.each([
  { accepted: 'gzip, deflate, br, zstd', encoding: 'br', decompress: brotliDecompressSync },
  { accepted: 'gzip', encoding: 'gzip', decompress: gunzipSync },
  { accepted: '', encoding: null, decompress: (content: Buffer) => content },
])(
  'sends Content-Encoding $encoding for Accept-Encoding "$accepted"',
  async ({ accepted, encoding, decompress }) => {
    const response = await request('/chunk-g-Jkm84u.js', { 'Accept-Encoding': accepted });
    expect(response?.headers.get('Content-Encoding')).toBe(encoding);
    expect(decompress(Buffer.from(await response!.arrayBuffer())).toString()).toBe(script);
  },
);

it('sends the files that the build has compressed', async () => {
  // Holds other text than the script itself, so the bytes received tell whether the server sent
  // this file or compressed the script on its own.
  const compressed = brotliCompressSync('let club;');
  await writeFile(join(folder, 'browser/chunk-packed12.js'), script);
  await writeFile(join(folder, 'browser/chunk-packed12.js.br'), compressed);
  const send = async (encoding: string) => {
    const response = await request('/chunk-packed12.js', { 'Accept-Encoding': encoding });
    return Buffer.from(await response!.arrayBuffer());
  };
  expect(await send('gzip, br')).toEqual(compressed);
  // Without Brotli, the answer comes from the plain file.
  expect(String(await send(''))).toBe(script);
});

it('sends a page again only if it has changed', async () => {
  const first = await request('/');
  expect(await first!.text()).toBe('<body>Hi</body>');
  const known = { 'If-None-Match': first!.headers.get('ETag')! };
  expect((await request('/', known))?.status).toBe(304);
  // One more character changes the file's size and so its ETag, even if both writes get the same
  // time. The old ETag then no longer matches, and the new content must not come from the cache.
  await writeFile(join(folder, 'browser/index.html'), '<body>!</body>');
  expect(await (await request('/', known))?.text()).toBe('<body>Hi!</body>');
});

// A missing file and a folder come first. `new URL` resolves `%2e%2e` itself, which leaves
// /secret.txt inside the app's folder, where there is none. It keeps `%2F`, so the other two only
// climb out once the path is decoded.
it.each([
  '/none.js',
  '/assets',
  '/..%2Fsecret.txt',
  '/%2e%2e/secret.txt',
  '/assets/..%2f..%2fsecret.txt',
])('finds nothing at %s', async (path) => expect(await request(path)).toBeUndefined());
