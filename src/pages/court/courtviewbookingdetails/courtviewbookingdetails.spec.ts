/*
 * Opens the page for reviewing chosen slots and checks the prices, partners and guests that it
 * hands to the payment page. Every web request stays open until a test answers it, so tests can
 * look at the page while a price is missing and can answer out of order. Navigation is replaced by
 * a list of the parameters passed on. By default the page has two slots worth 17.50 together, and
 * the expected totals build on that.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { BookingPartner } from '../../../club/court/booking/booking-partners.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { enter, showPage, tap, texts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { CourtViewBookingDetails } from './courtviewbookingdetails.ts';

const court = { $key: 'one', ClubKey: 'riverside', ActivityKey: 'tennis', CourtName: 'Court 1' };
/**
 * `Price` takes texts as well as numbers, because the page has to add up both: '10' and 7.5 make
 * 17.5.
 */
const slot = (hour: number, Price: number | string, courtKey = 'one') => ({
  StartHour: hour,
  StartMin: '00',
  EndHour: hour + 1,
  EndMin: '00',
  Price,
  IsEnable: true,
  courtKey,
  courtName: 'Court 1',
  BlockedKey: `hold-${hour}`,
});
/**
 * Writes the same times differently from `slot`, for example '18' and 0 instead of 18 and '00'.
 * Fees must therefore be matched to slots by value and not by text.
 */
const share = (hour: number, fee: object, CourtKey = 'one') => ({
  StartHour: `${hour}`,
  StartMin: 0,
  EndHour: hour + 1,
  EndMin: '0',
  CourtKey,
  ...fee,
});
const adult = (FirstName: string, LastName: string) => ({
  FirstName,
  LastName,
  IsChild: false,
  IsActive: true,
});

interface PendingRequest {
  readonly path: string;
  readonly form: URLSearchParams;
  /**
   * `status` goes into the body of the response; the HTTP status itself stays 200.
   */
  readonly respond: (data: unknown, status?: number) => void;
}

let requests: PendingRequest[];
let opened: Record<string, unknown>[];
let page: ComponentFixture<CourtViewBookingDetails>;

/**
 * The latest request for a path. Earlier ones stay in the list, so a test that wants to answer one
 * later must keep a reference to it.
 */
const last = (path: string) => requests.findLast((one) => one.path === path)!;

/**
 * `changes` replaces whole inputs, so a test that passes `bookingInfo` gets none of the default
 * slots.
 */
async function open(changes: object = {}): Promise<void> {
  page = await showPage(CourtViewBookingDetails, {
    bookingInfo: [slot(18, '10'), slot(19, 7.5)],
    bookingConfigInfo: { ShowMemberSearch: true, IsAllowGuest: true },
    courtInfo: court,
    date: '2027-03-05',
    isMember: true,
    ...changes,
  });
}

beforeEach(async () => {
  requests = [];
  opened = [];
  // The promise is resolved only by `respond`, which leaves the order of the answers to the test.
  globalThis.fetch = (address, request) =>
    new Promise((resolve) => {
      // Tests refer to requests by the last part of the address.
      const path = String(address).split('/').pop()!;
      const respond = (data: unknown, status = 200) => resolve(Response.json({ status, data }));
      requests.push({ path, form: new URLSearchParams(String(request?.body)), respond });
    });
  // `push` on an array returns its new length, so the comparison yields true, as if the page had
  // opened.
  const push = async (_name: string, parameters: Record<string, unknown>) =>
    opened.push(parameters) > 0;
  TestBed.configureTestingModule({
    providers: [
      {
        provide: DATABASE,
        useValue: new MemoryDatabase({
          Member: {
            pc: {
              riverside: {
                jo: adult('Joanna', 'Reid'),
                mia: { ...adult('Mia', 'Hartley'), IsChild: true },
                john: adult('John', 'Marsh'),
                left: { ...adult('Jo', 'Lowe'), IsActive: false },
                sam: adult('Sam', 'Hartley'),
              },
            },
          },
        }),
      },
      { provide: Navigation, useValue: { push } },
    ],
  });
  await signInSam();
});

it('adds up slots and floodlights, and passes on the fees of each slot', async () => {
  await open();
  expect(texts('.who b')).toEqual(['18:00 - 19:00 (Fri 5 Mar)', '19:00 - 20:00 (Fri 5 Mar)']);
  // The floodlight price is still unknown, so the page doesn't offer to pay yet.
  expect(texts('.footer')).toEqual([]);
  expect(last('floodlightcost_v2').form.get('floodlightdata[1][CourtKey]')).toBe('one');
  // The second fee is for court 'two', while both slots are on court 'one'. It must not be given
  // to the slot at 19:00, although the total still includes the full 2.2.
  last('floodlightcost_v2').respond({
    floodLightFees: '2.2',
    slot: [share(18, { floodlightfees: 1.1 }), share(19, { floodlightfees: 1.1 }, 'two')],
  });
  await waitUntilStable(page);
  expect(texts('dt, dd').join(' ')).toBe('Booking Amount 17.50 Flood Light 2.20 Total 19.70');
  // 10 + 7.5 for the slots and 2.2 for the floodlights.
  await tap('Pay 19.7');
  expect(opened[0]).toMatchObject({
    totalamout: { amountOfAllSlots: 17.5, amountOfFloodLights: 2.2, guestprice: 0 },
    noofguest: 0,
    bookingInfo: [{ floodlight: 1.1, BlockedKey: 'hold-18' }, { floodlight: undefined }],
  });
  // The booker is in the set without having been added, and carries the whole total.
  const [booker, ...others] = [...(opened[0]!['splitMember'] as Set<BookingPartner>)];
  expect(booker).toMatchObject({ Key: 'sam', ParentKey: '', eachSplit: 19.7 });
  expect(others).toEqual([]);
});

it('adds other members of the club, and can remove everyone again', async () => {
  await open();
  last('floodlightcost_v2').respond({ floodLightFees: 0 });
  await enter('Invite another member', 'JO');
  // The search ignores case. Jo Lowe matches too, but is left out because the member isn't active.
  // `slice` removes the symbol in front of each name.
  expect(texts('.choice[aria-pressed]').map((text) => text.slice(2).trim())).toEqual([
    'Joanna Reid',
    'John Marsh',
  ]);
  await tap('John Marsh');
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);
  // Sam is the booker, so this shows that even the booker can be removed.
  await tap('Sam');
  await tap('Delete Partner');
  await tap('Pay 17.5');
  const partners = [...(opened[0]!['splitMember'] as Set<BookingPartner>)];
  expect(partners).toMatchObject([{ Key: 'john', ParentKey: 'john', eachSplit: 0 }]);
});

describe('guests', () => {
  beforeEach(async () => {
    await open();
    last('floodlightcost_v2').respond({ floodLightFees: 0 });
    await waitUntilStable(page);
    // Turns guests on with a count of one, which sends the first request for their price. Tapping
    // the same button again removes them, while "Add a guest" raises the count.
    await tap('Add Guest');
  });

  it('cost what the latest request returns, even if an earlier one takes longer', async () => {
    expect(texts('.footer')).toEqual([]);
    // Kept because `last` will return the request for two guests after the next tap.
    const one = last('guestcost_v3');
    await tap('Add a guest');
    last('guestcost_v3').respond({ guestfees: 10, slot: [share(18, { guestprice: 10 })] });
    // The answer for one guest arrives last and has to be ignored. Otherwise the total would be
    // 22.5 instead of 17.5 + 10.
    one.respond({ guestfees: 5, slot: [share(18, { guestprice: 5 })] });
    await waitUntilStable(page);
    await tap('Pay 27.5');
    expect(opened[0]).toMatchObject({ noofguest: 2, bookingInfo: [{ guest: 10 }, {}] });
  });

  it('cost nothing once they have been removed', async () => {
    await tap('Add a guest');
    last('guestcost_v3').respond({ guestfees: 10, slot: [share(18, { guestprice: 10 })] });
    await waitUntilStable(page);
    // Turns the guests off again, so the 10 already received must disappear from the total and
    // from the slots.
    await tap('Add Guest');
    await tap('Pay 17.5');
    expect(opened[0]).toMatchObject({
      noofguest: 0,
      totalamout: { guestprice: 0 },
      bookingInfo: [{ guest: undefined }, {}],
    });
  });

  it('are as many as the page shows if they are added again after a look at the payment', async () => {
    // Removes the guests, goes to the payment and adds them again, all on the same page instance,
    // so old counts could survive.
    await tap('Add Guest', 'Pay 17.5', 'Add Guest');
    expect([texts('output'), last('guestcost_v3').form.get('NoofGuest')]).toEqual([['1'], '1']);
    last('guestcost_v3').respond({ guestfees: 5 });
    await waitUntilStable(page);
    await tap('Pay 22.5');
    // One entry for each visit to the payment page: first without guests, then with one.
    expect(opened.map(({ noofguest }) => noofguest)).toEqual([0, 1]);
  });

  it("can't be fewer than one", async () => {
    await tap('Remove a guest');
    expect(texts('output')).toEqual(['1']);
    expect(document.querySelector('.toast')?.textContent).toBe(
      "No. of guests can't be less than 1.",
    );
  });
});

it('confirms free slots, but not those whose price is unknown', async () => {
  allowLoggedError('A read failed');
  await open({ bookingInfo: [slot(9, 0)] });
  // A status of 500 in the body makes the floodlight price unknown. That mustn't be treated as
  // free, even though the slot itself costs 0.
  last('floodlightcost_v2').respond(null, 500);
  await waitUntilStable(page);
  expect(texts('.footer')).toEqual([]);
  await open({ bookingInfo: [slot(9, 0)] });
  last('floodlightcost_v2').respond({ floodLightFees: 0 });
  await waitUntilStable(page);
  // With a total known to be 0, the button only confirms and the list of costs disappears.
  expect([texts('.footer'), texts('dl')]).toEqual([['Confirm'], []]);
});

it('can be opened without parameters', async () => {
  await open({ bookingInfo: [], courtInfo: undefined, bookingConfigInfo: undefined });
  // Without a court or slots there is nothing to ask a price for, so no request may be sent.
  expect([requests, texts('.notice b')]).toEqual([[], ['No slots chosen']]);
});
