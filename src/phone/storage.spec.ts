import { PhoneStorage } from './storage.ts';

/** The bridge of a phone's shell. The plug-ins behind it then work as they do without a phone. */
const phone = {
  get getPlatform() {
    return () => 'android';
  },
  set getPlatform(_: unknown) {},
};

describe.each([
  { on: 'a phone', shell: phone },
  { on: 'a browser', shell: undefined },
])('on $on', ({ shell }) => {
  beforeEach(() => {
    vi.stubGlobal('Capacitor', shell);
  });

  it.each([
    { kind: 'a text', value: 'Riverside' },
    { kind: 'an empty text', value: '' },
    { kind: 'the JSON text of a record', value: '{"ParentClubKey":"club-1"}' },
    { kind: 'a record', value: { promotions: [{ Title: 'Camps' }] } },
    { kind: 'true', value: true },
    { kind: 'false', value: false },
  ])('gives $kind back as it was stored, also after a restart', async ({ value }) => {
    await new PhoneStorage().set('key', value);
    expect(await new PhoneStorage().get('key')).toEqual(value);
  });

  it('has nothing where nothing was stored or all was removed', async () => {
    const storage = new PhoneStorage();
    await storage.set('key', 'text');
    await storage.remove('key');
    expect(await storage.get('key')).toBeNull();
  });
});
