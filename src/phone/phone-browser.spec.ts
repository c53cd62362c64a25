/*
 * Checks which window `openPhoneBrowser` chooses for https and http addresses, using a fake plugin
 * that records how it was opened.
 */
import { openPhoneBrowser } from './phone-browser.ts';

afterEach(() => vi.unstubAllGlobals());

it.each([
  { address: 'https://club.example/', target: '_blank', isClosed: false },
  { address: 'http://club.example/', target: '_system', isClosed: true },
])('opens $address in the window $target', async ({ address, target, isClosed }) => {
  const open = vi.fn(() => ({ addEventListener: () => {} }));
  vi.stubGlobal('cordova', { InAppBrowser: { open } });
  const closed = vi.fn();
  openPhoneBrowser(address, { loaded: () => {}, posted: () => {}, closed });
  // For http, `closed` is reported in a microtask that was queued before this one, so a single
  // wait is enough.
  await Promise.resolve();
  expect(open.mock.calls[0]?.slice(0, 2)).toEqual([address, target]);
  expect(closed.mock.calls).toHaveLength(isClosed ? 1 : 0);
});
