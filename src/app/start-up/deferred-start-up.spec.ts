import { TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { of } from 'rxjs';
import { PhonePush } from '../../phone/push.ts';
import { PhoneStorage } from '../../phone/storage.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { mockRequests } from '../../testing/mock-requests.ts';
import { DeferredStartUp } from './deferred-start-up.ts';

const promotionsRequest = `GET ${clubSettings.production.nestURL}/superadmin/getparentclubpromotion?parentclub=club-1`;
const graphQLRequest = `POST ${clubSettings.graphqlURL}`;

const register = vi.fn(() => of({ playerId: 'player-1', token: 'token-1' }));

beforeEach(() => {
  register.mockClear();
  TestBed.configureTestingModule({
    providers: [{ provide: PhonePush, useValue: { register } }],
  });
  TestBed.inject(SharedServices).setParentclubKey('club-1');
});

describe('promotions', () => {
  const earlier = { promotions: [{ Title: 'Earlier' }] };
  const latest = { promotions: [{ Title: 'Latest' }] };

  it.each([
    { when: 'the club has some', answer: { status: 200, data: latest }, kept: latest },
    { when: 'the club has none', answer: { status: 200, data: null }, kept: null },
    { when: 'the request fails', answer: new TypeError('offline'), kept: earlier },
  ])('are the latest known when $when', async ({ answer, kept }) => {
    mockRequests({ [promotionsRequest]: answer });
    const storage = TestBed.inject(PhoneStorage);
    await storage.set('promotions', earlier);
    await TestBed.inject(DeferredStartUp)
      .getPromotion()
      .catch(() => undefined);
    expect(await storage.get('promotions')).toEqual(kept);
  });
});

describe('pushes', () => {
  const details = { AndroidAppId: 'app-for-android', IOSAppId: 'app-for-ios' };

  it.each([
    { platform: 'android', appId: 'app-for-android' },
    { platform: 'ios', appId: 'app-for-ios' },
    { platform: undefined, appId: 'app-for-ios' },
  ])('are set up on $platform for $appId', async ({ platform, appId }) => {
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

  it('are left alone when the club has no account for them', async () => {
    mockRequests({ [graphQLRequest]: { data: { getOneSignalDetails: null } } });
    await TestBed.inject(DeferredStartUp).getOnesignalDetails();
    expect(register).not.toHaveBeenCalled();
  });
});
