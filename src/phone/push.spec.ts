/*
 * Takes `PhonePush` through pauses, resumes and restarts with a fake OneSignal plugin, and checks
 * when it opts the phone out and in. Each `startApp` creates a new service, so only stored values
 * carry over. `register` then subscribes and fires `deviceready`, which the service awaits before
 * it uses the plugin.
 */
import { TestBed } from '@angular/core/testing';
import { androidPhone } from '../testing/android-phone.ts';
import { PhonePush } from './push.ts';

let calls: string[];
let isAllowed: boolean;
/**
 * The service's own `permissionChange` listener, kept so that a test can report a new permission.
 */
let allow: () => void;

/** Starts the app on a phone. It keeps what an earlier start has stored. */
function startApp(): PhonePush {
  TestBed.resetTestingModule();
  return TestBed.inject(PhonePush);
}

async function register(push: PhonePush): Promise<void> {
  push.register('club').subscribe();
  // Must follow `subscribe`, which adds the listener. A plain DOM event isn't repeated for late
  // listeners.
  document.dispatchEvent(new Event('deviceready'));
  await settled();
}

/** Long enough for all calls to the plugin, also for those that shouldn't happen. */
const settled = () => new Promise((resolve) => setTimeout(resolve, 100));

beforeEach(() => {
  calls = [];
  isAllowed = true;
  vi.stubGlobal('Capacitor', androidPhone);
  vi.stubGlobal('plugins', {
    OneSignal: {
      initialize: () => {},
      Notifications: {
        requestPermission: async () => isAllowed,
        getPermissionAsync: async () => isAllowed,
        addEventListener: (event: string, listener: () => void) => {
          if (event === 'permissionChange') allow = listener;
        },
      },
      User: {
        pushSubscription: {
          addEventListener: () => {},
          getIdAsync: async () => 'player',
          getTokenAsync: async () => 'token',
          optOut: () => calls.push('out'),
          optIn: () => calls.push('in'),
        },
      },
    },
  });
});

it('stops while nobody is signed in, and resumes once', async () => {
  const push = startApp();
  await register(push);
  await push.resume();
  await push.pause();
  // `pause` returns once the flag is stored and doesn't wait for the plugin to be told.
  await settled();
  expect(calls).toEqual(['out']);
  await push.resume();
  await settled();
  // Opting in has removed the stored flag, so neither this call nor the restart below opts in
  // again.
  await push.resume();
  await register(startApp());
  expect(calls).toEqual(['out', 'in']);
});

it('stops at the next start if the member has signed out before the plugin was ready', async () => {
  // Without `register` the service has no plugin yet, so this only stores the flag.
  await startApp().pause();
  await register(startApp());
  expect(calls).toEqual(['out']);
});

it("doesn't ask a member again who has switched notifications off, but notices a change", async () => {
  isAllowed = false;
  const push = startApp();
  await register(push);
  await push.pause();
  await push.resume();
  await register(startApp());
  expect(calls).not.toContain('in');
  isAllowed = true;
  // The stored flag is still false, meaning a resume is due, so the new permission completes it.
  allow();
  await settled();
  expect(calls.at(-1)).toBe('in');
});
