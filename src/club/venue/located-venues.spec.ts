/*
 * Tests how `LocatedVenues` fills in missing positions, against an in-memory database and mocked
 * requests. Each test starts from five fresh venues, sets up the service's response and then calls
 * `follow`, which records each emitted list in `shown`. The response has to be in place first,
 * since subscribing starts the search. Many expectations wait, because the search and the saving
 * of its results run asynchronously.
 */
import { TestBed } from '@angular/core/testing';
import type { Subscription } from 'rxjs';
import { DATABASE } from '../../services/cloud/database.ts';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { mockRequests, type SentRequest } from '../../testing/mock-requests.ts';
import { LocatedVenues, type VenueSearch } from './located-venues.ts';

const at = (MapLatitude: number | null, MapLongitude: number | null) => ({
  ClubName: 'Club',
  FirstLineAddress: 'Walk 1',
  City: 'Reading',
  CountryName: 'United Kingdom',
  MapLatitude,
  MapLongitude,
});
const found = (clubKey: string, lat?: number | null, lng?: number) => ({
  clubKey,
  MapDetails: { location: { lat, lng } },
});
const endpoints = {
  location: 'POST /nest/location/getplacedetails',
  events: 'POST /nest/events/getplacedetails',
};

let database: MemoryDatabase;
let sent: readonly SentRequest[];
let shown: string[][];
let venues: Subscription;

/** Key and latitude of each venue, whenever the list changes. */
function follow(search?: VenueSearch): void {
  shown = [];
  venues = TestBed.inject(LocatedVenues)
    .live('pc', search)
    .subscribe((list) =>
      shown.push(list.map(({ $key, MapLatitude = 'nowhere' }) => `${$key} ${MapLatitude}`)),
    );
}

const latitude = (venue: string) => database.records.read(`Club/Type2/pc/${venue}/MapLatitude`);

beforeEach(() => {
  // Only `a` and `d` need a search: `a` has no position and `d` lacks its longitude. The zeros of
  // `c` are a filled position, which a check for truthy values would miss.
  const records = { a: at(null, null), b: at(1, 1), c: at(0, 0), d: at(4, null), e: at(5, 5) };
  database = new MemoryDatabase({ Club: { Type2: { pc: records } } });
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
});
afterEach(() => venues.unsubscribe());

it('shows the venues at once, then in their usual order with the positions that were found', async () => {
  sent = mockRequests({
    [endpoints.location]: { data: [found('d', 4.5, 4.5), found('a', 9, 9)] },
  });
  follow();
  const all = ['a 9', 'b 1', 'c 0', 'd 4.5', 'e 5'];
  await vi.waitFor(() => expect(shown.at(-1)).toEqual(all));
  // The first list comes before any response, with the incomplete venues moved to the end. `d`
  // still shows the 4 it has stored.
  expect(shown[0]).toEqual(['b 1', 'c 0', 'e 5', 'a nowhere', 'd 4']);
  // One write for both, so that neither is looked up again.
  expect(sent).toMatchObject([{ body: { addressList: [{ clubKey: 'a' }, { clubKey: 'd' }] } }]);
  expect(database.records.read('Club/Type2/pc/d')).toEqual(at(4.5, 4.5));
});

const place = { clubKey: 'a', clubName: 'Club', firstLineAddress: 'Walk 1' };
/**
 * Only the first result is usable: `d` comes back without coordinates, `elsewhere` wasn't asked
 * for, and the last one is null.
 */
const places = [found('a', 9, 9), found('d'), found('elsewhere', 7, 7), null];
it.each<{ search: VenueSearch; response: unknown; asks: object; located: boolean }>([
  {
    search: 'location',
    response: { data: places },
    asks: { addressList: [{ ...place, city: 'Reading', country: 'United Kingdom' }, {}] },
    located: true,
  },
  { search: 'location', response: {}, asks: { addressList: [{}, {}] }, located: false },
  { search: 'events', response: places, asks: { clubList: [place, {}] }, located: true },
  { search: 'events', response: { data: places }, asks: { clubList: [{}, {}] }, located: false },
])(
  'asks the service "$search" for $asks, and finds a position: $located',
  async ({ search, response, asks, located }) => {
    sent = mockRequests({ [endpoints[search]]: response });
    follow(search);
    await vi.waitFor(() => expect(shown[1]).toContain(located ? 'a 9' : 'a nowhere'));
    // The list doesn't wait for the save, so the record may get its position later than the page.
    await vi.waitFor(() => expect(latitude('a')).toBe(located ? 9 : null));
    expect(sent[0]).toMatchObject({ endpoint: endpoints[search], body: asks });
    // `toMatchObject` ignores extra fields, so leaving out the city needs its own check.
    if (search === 'events') expect(JSON.stringify(sent[0])).not.toContain('Reading');
    expect(database.records.read('Club/Type2/pc/elsewhere')).toBeNull();
    expect(latitude('d')).toBe(4);
  },
);

it('keeps a position that the club entered during the search', async () => {
  const asked: ((response: Response) => void)[] = [];
  globalThis.fetch = () => new Promise((resolve) => asked.push(resolve));
  follow();
  await vi.waitFor(() => expect(asked).toHaveLength(1));
  database.records.merge('Club/Type2/pc/a', { MapLatitude: 2, MapLongitude: 2 });
  // The change makes the live list emit, so a second search starts, now for `d` alone. The first
  // one's result no longer reaches the list, but is still saved.
  await vi.waitFor(() => expect(asked).toHaveLength(2));
  asked[0]!(Response.json({ data: [found('a', 9, 9), found('d', 4.5, 4.5)] }));
  await vi.waitFor(() => expect(latitude('d')).toBe(4.5));
  // Both positions would be in the same write, so once `d` has arrived, `a` would have been
  // overwritten too.
  expect(latitude('a')).toBe(2);
  await vi.waitFor(() => expect(shown.at(-1)).toEqual(['a 2', 'b 1', 'c 0', 'd 4.5', 'e 5']));
});

it('shows the venues even if the search fails', async () => {
  allowLoggedError('A read failed');
  mockRequests({ [endpoints.location]: new Error('offline') });
  follow();
  // Comparing the whole of `shown` checks that the failure adds no second list.
  await vi.waitFor(() => expect(shown).toEqual([['b 1', 'c 0', 'e 5', 'a nowhere', 'd 4']]));
});
