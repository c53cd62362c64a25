/*
 * Tests two tasks of `DeferredStartUp`: refreshing the stored promotions and registering for push
 * notifications. Requests get canned answers from `mockRequests`, and `PhonePush` is replaced by a
 * fake, so neither the network nor a phone is needed. The tests then look at what was stored, sent
 * or registered.
 */
import { TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { of } from 'rxjs';
import { PhonePush } from '../../phone/push.ts';
import { PhoneStorage } from '../../phone/storage.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { mockRequests } from '../../testing/mock-requests.ts';
import { DeferredStartUp } from './deferred-start-up.ts';

const promotionsRequest = `GET ${clubSettings.nestURL}/superadmin/getparentclubpromotion?parentclub=club-1`;
const graphQLRequest = `POST ${clubSettings.graphqlURL}`;

const register = vi.fn(() => of({ playerId: 'player-1', token: 'token-1' }));

beforeEach(() => {
  // The fake is shared by all tests. Without this, calls from an earlier test would break the
  // `not.toHaveBeenCalled` check below.
  register.mockClear();
  TestBed.configureTestingModule({
    providers: [{ provide: PhonePush, useValue: { register } }],
  });
  // The expected requests contain `club-1`, so the key has to be set before a test runs.
  TestBed.inject(SharedServices).setParentclubKey('club-1');
});

describe('promotions', () => {
  const earlier = { promotions: [{ Title: 'Earlier' }] };
  const latest = { promotions: [{ Title: 'Latest' }] };

  it.each([
    { change: 'replaced', when: 'the club has new ones', data: latest, stored: latest },
    { change: 'removed', when: 'the club has none', data: null, stored: null },
    { change: 'kept', when: 'the request fails', data: undefined, stored: earlier },
  ])('are $change if $when', async ({ data, stored }) => {
    // `undefined` stands for a failed request, `null` for a successful answer without promotions.
    // Only the second may clear the storage.
    const response = data === undefined ? new TypeError('offline') : { status: 200, data };
    mockRequests({ [promotionsRequest]: response });
    const storage = TestBed.inject(PhoneStorage);
    await storage.set('promotions', earlier);
    // A rejection is ignored here, so that the test still gets to check the storage.
    await TestBed.inject(DeferredStartUp)
      .getPromotion()
      .catch(() => undefined);
    expect(await storage.get('promotions')).toEqual(stored);
  });
});

describe('push notifications', () => {
  const details = { AndroidAppId: 'app-for-android', IOSAppId: 'app-for-ios' };

  // The last row covers an unset platform, which gets the iOS id.
  it.each([
    { platform: 'android', appId: 'app-for-android' },
    { platform: 'ios', appId: 'app-for-ios' },
    { platform: undefined, appId: 'app-for-ios' },
  ])('are set up with $appId if the platform is $platform', async ({ platform, appId }) => {
    const sent = mockRequests({ [graphQLRequest]: { data: { getOneSignalDetails: details } } });
    const shared = TestBed.inject(SharedServices);
    shared.setPlatform(platform);
    await TestBed.inject(DeferredStartUp).getOnesignalDetails();
    expect(sent[0]?.body).toMatchObject({ variables: { parentclub: 'club-1' } });
    expect(register).toHaveBeenCalledWith(appId);
    expect([shared.getOnesignalPlayerId(), shared.getDeviceToken()]).toEqual([
      'player-1',
      'token-1',
    ]);
  });

  it("aren't set up if the club has no account for them", async () => {
    mockRequests({ [graphQLRequest]: { data: { getOneSignalDetails: null } } });
    await TestBed.inject(DeferredStartUp).getOnesignalDetails();
    expect(register).not.toHaveBeenCalled();
  });
});
