/*
 * Runs the service on a database in memory, which `beforeEach` creates anew so that no test sees
 * the records of another. The tests call the service and then compare what it emitted with what
 * they expect, or look into the stored records directly. They cover live lists, queries, single
 * reads and writes that apply completely or not at all. The push notification goes through mocked
 * web requests instead.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { mockRequests } from '../../testing/mock-requests.ts';
import { DATABASE, type ListQuery } from './database.ts';
import { FirebaseService } from './firebase-service.ts';

let database: MemoryDatabase;
let firebase: FirebaseService;

beforeEach(() => {
  // `count` is a number among the clubs, so the lists also have to cope with a child that has no
  // fields.
  database = new MemoryDatabase({
    Club: { riverside: { ClubName: 'Riverside', City: { Name: 'York' } }, count: 2 },
  });
  // Has to come before `inject`, or the service would get the database from
  // `globalThis.cloudDatabase`.
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
  firebase = TestBed.inject(FirebaseService);
});

it('emits the whole list after each change until it is unsubscribed', async () => {
  const lists: object[] = [];
  // The surplus slashes must lead to the same node as the plain `Club` that the save uses.
  const reading = firebase.getAll('/Club//').subscribe((clubs) => lists.push(clubs));
  // Saving before the first list has arrived could put the new club into that list, and there
  // might be no second one.
  await vi.waitFor(() => expect(lists).toHaveLength(1));
  const key = firebase.save({ ClubName: 'Park Lane' }, 'Club');
  await vi.waitFor(() => expect(lists).toHaveLength(2));
  const riverside = { $key: 'riverside', ClubName: 'Riverside', City: { Name: 'York' } };
  // Lists are in key order, not in the order of saving. The new key sorts before `count`, so the
  // added club comes first.
  expect(lists).toEqual([
    [{ $key: 'count' }, riverside],
    [{ $key: key, ClubName: 'Park Lane' }, { $key: 'count' }, riverside],
  ]);
  reading.unsubscribe();
  // Unsubscribing must also end the read in the database, not just stop the delivery.
  expect(database.openReads).toEqual([]);
});

it('lists only the children that match a query', async () => {
  const path = 'Activity/pc/riverside';
  database.records.write(path, { tennis: { IsActive: true }, squash: { IsActive: false } });
  const keys = async (query: ListQuery) =>
    (await firstValueFrom(firebase.getAllWithQuery(path, query))).map(({ $key }) => $key);
  expect(await keys({ orderByKey: true, equalTo: 'tennis' })).toEqual(['tennis']);
  expect(await keys({ orderByChild: 'IsActive', equalTo: true })).toEqual(['tennis']);
  // A query without matches emits an empty list. If it emitted nothing, this would wait until the
  // test times out.
  expect(await keys({ orderByKey: true, equalTo: 'golf' })).toEqual([]);
});

it('fails if a query needs an index that the clubs are not told about', () => {
  const query = { orderByChild: 'Phone', equalTo: '1' };
  // The service only passes the query on, so the error comes from the database, at the call and
  // before anyone subscribes. That's why the call is wrapped in a function.
  expect(() => firebase.getAllWithQuery('User/Member/pc', query)).toThrow('no index');
});

it('returns null for missing values and failed reads', async () => {
  database.failingReads = ['Club/riverside/City'];
  expect(await firebase.getPropValue('Club/riverside/ClubName')).toBe('Riverside');
  expect(await firebase.getPropValue('Club/park')).toBeNull();
  // `York` is stored here, but the refused read of `City` includes everything below it. Callers
  // can't tell this null from that of a missing value.
  expect(await firebase.getPropValue('Club/riverside/City/Name')).toBeNull();
});

it('replaces the given fields completely and keeps the others', async () => {
  // `City` is replaced as a whole, so its `Name` disappears. `ClubName` isn't among the given
  // fields and stays.
  await firebase.update('riverside', 'Club', { City: { Postcode: 'YO1' } });
  expect(database.records.read('Club/riverside')).toEqual({
    ClubName: 'Riverside',
    City: { Postcode: 'YO1' },
  });
});

describe('updateTogether', () => {
  // Null removes a field: `Discount` is missing from both expected records, whether it was '5'
  // before or didn't exist.
  const dues = { AmountDue: '0', Discount: null };
  const comment = { Comments: 'On Tuesday' };
  const before = { AmountDue: '84', Discount: '5', Days: 'Tue', CommentsByUser: { first: 'Hi' } };

  beforeEach(() => database.records.write('Session', { mia: before }));

  it('merges fields of a record and entries below it', async () => {
    // The first two merges concern the same session at different depths. They are compatible
    // because `dues` doesn't contain `CommentsByUser`, so the second writes into nothing that the
    // first replaces. The earlier comment has to survive.
    await firebase.updateTogether([
      { path: 'Session//mia/', fields: dues },
      { path: 'Session/mia/CommentsByUser/second', fields: comment },
      { path: 'Coach/mia', fields: dues },
    ]);
    expect(database.records.read('Session/mia')).toEqual({
      AmountDue: '0',
      Days: 'Tue',
      CommentsByUser: { first: 'Hi', second: comment },
    });
    expect(database.records.read('Coach/mia')).toEqual({ AmountDue: '0' });
  });

  // In the first case, one merge sets `Session/mia/AmountDue` while the other writes
  // `Session/mia/AmountDue/Pounds` inside it. In each case the merge of `dues` is valid by itself,
  // so the unchanged session shows that it wasn't written alone.
  it.each([
    { when: 'a field is replaced and written into', path: 'Session/mia/AmountDue', name: 'Pounds' },
    { when: 'a field has no name', path: 'Coach/mia', name: '' },
    { when: 'a field has a bad name', path: 'Coach/mia', name: 'a.b' },
  ])('changes nothing if $when', async ({ path, name }) => {
    const written = firebase.updateTogether([
      { path: 'Session/mia', fields: dues },
      { path, fields: { [name]: 1 } },
    ]);
    // `updateTogether` is async, so invalid merges reject its promise instead of throwing at the
    // call.
    await expect(written).rejects.toThrow();
    expect(database.records.read('Session/mia')).toEqual(before);
  });
});

it('sends push notifications through the email service', async () => {
  const endpoint =
    'POST /email/umbraco/surface/CorvantisSurface/CreatePlatformEndpointAndPushNotification/';
  const sent = mockRequests({ [endpoint]: new Response('') });
  firebase.CallToApiForNotification({
    URL: '/email/',
    DeviceTokens: [{ MobileDeviceId: 'phone-1', ConsumerID: '', PlatformArn: '' }],
    Message: 'A new enrolment',
    Subject: 'Notification',
    ParentclubKey: 'Admin',
  });
  // The method returns no promise, so the test has to wait for the request to appear.
  await vi.waitFor(() => expect(sent).toHaveLength(1));
  // `%5B` and `%5D` are encoded brackets. Decoded, the first field reads
  // `MembersTokenDetails[0][MobileDeviceId]=phone-1`.
  const token = (field: string) => `MembersTokenDetails%5B0%5D%5B${field}%5D=`;
  expect(sent[0]).toEqual({
    endpoint,
    body:
      `${token('MobileDeviceId')}phone-1&${token('ConsumerID')}&${token('PlatformArn')}` +
      '&Message=A+new+enrolment&Subject=Notification&ParentclubKey=Admin',
  });
});
