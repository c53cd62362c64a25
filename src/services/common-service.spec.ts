/*
 * Checks a service of mixed helpers: lists, dates, numbers, stored values, the loader and messages
 * to the push server. The helpers for lists, dates and numbers are called directly with sample
 * values. The other tests look at the effects in storage, on the page or in mocked requests.
 */
import { TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { waitForLoggedError } from '../testing/logged-errors.ts';
import { mockRequests } from '../testing/mock-requests.ts';
import { CommonService } from './common-service.ts';
import { SharedServices } from './settings/shared-services.ts';

let common: CommonService;

beforeEach(() => {
  common = TestBed.inject(CommonService);
});

it('returns a sorted list and empties the original', () => {
  const menu = [{ TabSequenceNo: 2 }, { TabSequenceNo: 1 }];
  expect(common.sortingObjects(menu, 'TabSequenceNo')).toEqual([
    { TabSequenceNo: 1 },
    { TabSequenceNo: 2 },
  ]);
  // The items are moved out of the given list, so a caller can't use it again after sorting.
  expect(menu).toEqual([]);
});

it('lists the children of a database node, with and without their keys', () => {
  // `$key` holds the key of the node itself. It isn't a child, so neither list may contain it.
  const node = { $key: 'node', a: { Name: 'Mia' }, b: { Name: 'Leo' } } as never;
  expect(common.convertFbObjectToArray1(node)).toEqual([{ Name: 'Mia' }, { Name: 'Leo' }]);
  expect(common.convertFbObjectToArray(node)).toEqual([
    { Name: 'Mia', Key: 'a' },
    { Name: 'Leo', Key: 'b' },
  ]);
  expect(common.convertFbObjectToArray(null)).toEqual([]);
});

it('lists the fields that are null or undefined', () => {
  // 0 is a value, so a plain check for falsy fields would be wrong here.
  expect(common.findUndefinedProp({ a: undefined, b: 0, c: null })).toBe('a,c');
});

it('formats dates', () => {
  expect(common.getDateIn_DD_MMM_YYYY_Format('2021-03-05')).toBe('5-Mar-2021');
  // An unreadable date doesn't throw. Day and year become NaN, and the name of the month between
  // them is empty.
  expect(common.getDateIn_DD_MMM_YYYY_Format('soon')).toBe('NaN--NaN');
  expect(common.convertToDDMMYYY('2021-03-05')).toBe('5/3/2021');
  // Month and day are padded to two digits, unlike in the format above.
  expect(common.convertDatetoDDMMYYYYBySpliting('2021-3-5')).toBe('2021-03-05');
});

// 11, 12 and 13 take "th" although they end in 1, 2 and 3. Days can be numbers or texts.
it.each([
  { suffix: 'st', days: [1, 21, '31'] },
  { suffix: 'nd', days: [2, '22'] },
  { suffix: 'rd', days: [3, 23] },
  { suffix: 'th', days: [4, 11, 12, '13', 20, 30] },
])('uses the ordinal suffix "$suffix" for $days', ({ suffix, days }) => {
  for (const day of days) expect(common.findOrdinalForNumber(day)).toBe(suffix);
});

// Halves go up, towards positive infinity: 2.5 becomes 3, but -2.5 becomes -2. The binary number
// for 1.005 is slightly smaller than 1.005, so it gives 1 and not 1.01.
it.each([
  { value: 2.5, places: undefined, rounded: 3 },
  { value: -2.5, places: 0, rounded: -2 },
  { value: 12.346, places: 2, rounded: 12.35 },
  { value: 1.005, places: 2, rounded: 1 },
])('rounds $value to $rounded', ({ value, places, rounded }) => {
  expect(common.round(value, places)).toBe(rounded);
});

it('returns a stored value until it expires, then deletes it', async () => {
  // The clock starts at 1,000, and the value expires at 2,000. The last argument is therefore a
  // point in time: as a duration, it would last until 3,000. The value is still valid at exactly
  // 2,000.
  vi.useFakeTimers({ now: 1_000 });
  await common.setDataWithExpiry('LandingPageImageURL', 'court.jpg', 2_000);
  vi.setSystemTime(2_000);
  expect(await common.getDataWithExpiry('LandingPageImageURL')).toBe('court.jpg');
  vi.setSystemTime(2_001);
  expect(await common.getDataWithExpiry('LandingPageImageURL')).toBeNull();
  expect(localStorage).toHaveLength(0);
});

it('shows one loader at a time', () => {
  const loaders = () =>
    [...document.querySelectorAll('.loader')].map((loader) => loader.textContent);
  common.showLoader('Please wait');
  common.showLoader('Please wait...');
  expect(loaders()).toEqual(['Please wait...']);
  common.hideLoader();
  // Hiding must also work when no loader is left.
  common.hideLoader();
  expect(loaders()).toEqual([]);
});

it('returns true for the restaurant, and undefined for other activities', () => {
  expect(common.checkResturant(clubSettings.restaurantActivityKey)).toBe(true);
  // The result is undefined and not false, so a comparison with `false` would fail.
  expect(common.checkResturant('tennis')).toBeUndefined();
});

describe('the push server', () => {
  const registered = { data: { addDevice: { Device_id: 'phone-1' } } };

  it('gets what the app knows about the phone at the time', async () => {
    const sent = mockRequests({ [`POST ${clubSettings.graphqlURL}`]: registered });
    const phone = TestBed.inject(SharedServices);
    phone.setDeviceId('phone-1');
    phone.setDeviceModel('Pixel');

    common.saveDeviceDetsforNotify('mia');
    // These values are set right after the first call, in the same task. The first request must
    // still lack them, so the service has to collect its data when it's called and not when it
    // sends the request.
    phone.setPlatform('android');
    phone.setOnesignalPlayerId('player-1');
    common.saveDeviceDetsforNotify('leo');

    // The calls return before their requests are sent, so the test waits for both.
    await vi.waitFor(() => expect(sent).toHaveLength(2));
    const device = { AppType: 1, Device_id: 'phone-1', DeviceModel: 'Pixel' };
    expect(sent.map(({ body }) => (body as { variables: unknown }).variables)).toEqual([
      { deviceInput: { ...device, Firebase_id: 'mia', Platform_type: null } },
      {
        deviceInput: {
          ...device,
          Firebase_id: 'leo',
          Platform_type: 1,
          Player_id: 'player-1',
        },
      },
    ]);
  });

  it('can fail without disturbing the member', async () => {
    // GraphQL reports errors in the body of a response, so the service can't rely on the request
    // itself failing.
    mockRequests({ [`POST ${clubSettings.graphqlURL}`]: { errors: [{ message: 'No group' }] } });
    // Nothing is awaited here, so the logged error is the only sign of the failure.
    common.publishPushMessage(['mia'], 'See you at six', 'Junior Tennis', 'club');
    await waitForLoggedError('The push server failed');
  });
});
