/*
 * Checks that `PhoneStorage` returns what was stored, with and without Capacitor, and what it does
 * if the browser refuses to store. The tests create a new instance for most steps, so a value
 * can't survive in a field of the old one.
 */
import { androidPhone } from '../testing/android-phone.ts';
import { PhoneStorage } from './storage.ts';

describe.each([
  { where: 'on a phone', capacitor: androidPhone },
  { where: 'in a browser', capacitor: undefined },
])('$where', ({ capacitor }) => {
  beforeEach(() => {
    vi.stubGlobal('Capacitor', capacitor);
  });

  it.each([
    { kind: 'text', value: 'Riverside' },
    { kind: 'empty text', value: '' },
    { kind: 'a record as JSON text', value: '{"ParentClubKey":"club-1"}' },
    { kind: 'a record', value: { promotions: [{ Title: 'Camps' }] } },
    { kind: 'true', value: true },
    { kind: 'false', value: false },
  ])('returns $kind unchanged after a restart', async ({ value }) => {
    // The second instance stands for the restarted app.
    await new PhoneStorage().set('key', value);
    expect(await new PhoneStorage().get('key')).toEqual(value);
  });

  // `getRecord` parses twice. '"{"' passes the first parse as the text "{" and fails the second,
  // while '"5"' ends as the number 5, which isn't an object.
  it.each([
    { kind: 'a damaged value', stored: '{"ParentClubKey":' },
    { kind: 'a record with damaged text', stored: '"{"' },
    { kind: 'a number in place of a record', stored: '"5"' },
  ])('treats $kind as missing', async ({ stored }) => {
    // Capacitor's browser version of Preferences puts "CapacitorStorage." before the key.
    localStorage.setItem(capacitor ? 'CapacitorStorage.key' : 'key', stored);
    expect(await new PhoneStorage().getRecord('key')).toBeNull();
  });

  it('returns null for a removed value', async () => {
    const storage = new PhoneStorage();
    await storage.set('key', 'text');
    await storage.remove('key');
    expect(await storage.get('key')).toBeNull();
  });
});

describe('if the browser stores nothing', () => {
  // A value that couldn't be stored outlives its `PhoneStorage` instance, so it would leak into
  // the next test.
  afterEach(() => new PhoneStorage().remove('key'));

  const blocked = () =>
    vi.spyOn(globalThis, 'localStorage', 'get').mockImplementation(() => {
      throw new DOMException('Access is denied', 'SecurityError');
    });
  // Only writing fails here. Reading and removing still work, unlike in `blocked`.
  const full = () =>
    vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new DOMException('The quota has been exceeded', 'QuotaExceededError');
    });

  it.each([
    { reason: 'its storage is blocked', fail: blocked },
    { reason: 'its storage is full', fail: full },
  ])('keeps values until the app is closed, because $reason', async ({ fail }) => {
    await new PhoneStorage().set('key', 'old');
    const failure = fail();
    await new PhoneStorage().set('key', 'new');
    expect(await new PhoneStorage().get('key')).toBe('new');
    await new PhoneStorage().remove('key');
    expect(await new PhoneStorage().get('key')).toBeNull();
    failure.mockRestore();
  });

  it("doesn't return to an old value when the app starts again", async () => {
    await new PhoneStorage().set('key', 'old');
    const failure = full();
    await new PhoneStorage().set('key', 'new');
    failure.mockRestore();
    // A failed write has to remove "old" as well, or the next start would read it.
    expect(localStorage).toHaveLength(0);
  });
});
