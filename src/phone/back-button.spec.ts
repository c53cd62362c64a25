/*
 * Tests the back button against the browser's real history, where the app keeps its spare entries.
 * `tap` adds entries through the click listener, and `go` moves through them. The history carries
 * over from one test to the next, so tests start from what `spareEntries` reports or fill it up to
 * its limit.
 */
import { TestBed } from '@angular/core/testing';
import { keepSpareEntries, PhoneBackButton } from './back-button.ts';

const spareEntries = () => (history.state as { spareEntries: number }).spareEntries;
const tap = (times: number) => {
  for (let taps = 0; taps < times; taps++) document.body.click();
};
/**
 * The browser moves asynchronously, so the listener is added first and the count is read after
 * `popstate`.
 */
const go = async (steps: number) => {
  const done = new Promise((resolve) => addEventListener('popstate', resolve, { once: true }));
  history.go(steps);
  await done;
  return spareEntries();
};

afterEach(() => void vi.restoreAllMocks());

it('reports each press, and leaves the app over all its entries', async () => {
  const pressed = vi.fn();
  const button = TestBed.inject(PhoneBackButton);
  button.pressed.subscribe(pressed);

  // More taps than the limit of 20, so the last ones add nothing.
  tap(25);
  expect(spareEntries()).toBe(20);
  expect(await go(-1)).toBe(19);
  expect(pressed).toHaveBeenCalledTimes(1);
  expect(await go(1)).toBe(20); // the forward button does nothing
  expect(pressed).toHaveBeenCalledTimes(1);

  await button.leave();
  await vi.waitFor(() => expect(pressed).toHaveBeenCalledTimes(2));
  expect(spareEntries()).toBe(0);
  // At 0 spare entries, leaving goes back one more step. The mock keeps the browser from leaving
  // the test page.
  const goes = vi.spyOn(history, 'go').mockReturnValue();
  await button.leave();
  expect(goes).toHaveBeenCalledExactlyOnceWith(-1);
});

it("goes back as far as possible if the browser hasn't kept the app's first entry", async () => {
  const button = TestBed.inject(PhoneBackButton);
  tap(20);
  const browserGo = history.go.bind(history);
  // Ignores steps above 6, as browsers do when the step is too large. Leaving tries 20, then 10,
  // then 5, which works: 20 - 5 = 15.
  vi.spyOn(history, 'go').mockImplementation((steps = 0) => {
    if (steps >= -6) browserGo(steps);
  });
  await button.leave();
  await vi.waitFor(() => expect(spareEntries()).toBe(15));
});

// Closing by a tap restores the full count. Back has already used up one entry, so nothing is
// added again.
it.each([
  { when: 'the member has closed it', close: async () => tap(1), used: 0 },
  { when: 'Back has closed it', close: () => go(-1), used: 1 },
])('can go back as often as before a frame opened if $when', async ({ close, used }) => {
  TestBed.inject(PhoneBackButton);
  tap(2);
  const before = spareEntries();
  const restoreSpareEntries = keepSpareEntries();
  await close();
  restoreSpareEntries();
  expect(spareEntries()).toBe(before - used);
  expect(await go(used - before)).toBe(0);
});

it('counts from the entry at which the browser has restored the app', () => {
  TestBed.inject(PhoneBackButton);
  tap(3);
  // `current` still holds the old count here, so the next tap has to count from the history's own
  // state: 0 + 1 = 1.
  history.replaceState({ spareEntries: 0, index: 0 }, ''); // without a `popstate` event
  tap(1);
  expect(spareEntries()).toBe(1);
});

it('keeps Alt+Left for going back, also after the browser has filled in a form', () => {
  TestBed.inject(PhoneBackButton);
  const keys: unknown[] = [];
  document.body.onkeydown = ({ key }) => keys.push(key);
  const press = (options: KeyboardEventInit) =>
    document.body.dispatchEvent(new KeyboardEvent('keydown', { bubbles: true, ...options }));
  document.body.dispatchEvent(new Event('keydown', { bubbles: true }));
  press({ key: 'ArrowLeft', altKey: true });
  press({ key: 'ArrowLeft' });
  // Alt+Left is stopped before it reaches the body. The event without a `key` and the plain arrow
  // get through.
  expect(keys).toEqual([undefined, 'ArrowLeft']);
  document.body.onkeydown = null;
});
