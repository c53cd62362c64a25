/*
 * Runs the booking page against a test database and mocked web requests, from the price lookups to
 * the saved records, emails and navigation. Before each test the clock is set, the fees are mocked
 * as zero, sam is signed in and two slots are held for sam. After that, open shows the page with
 * these slots. A test with other fees calls mockFees again: before open for the first prices, or
 * after it to change them behind an open page. The tests share family, page and sent, which are
 * assigned anew for each test.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { bookingRules } from '../../../club/court/booking-setup.ts';
import type { BookingPartner } from '../../../club/court/booking/booking-partners.ts';
import { dayKey, type DayKeyTime } from '../../../club/court/day-key.ts';
import {
  bookedCourtPath,
  type BookingsByDay,
  bookingsPath,
  isTaken,
} from '../../../club/court/slots/booked-slots.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  emailEndpoint,
  mockRequests,
  parseFormsTo,
  type SentRequest,
  staffPushEndpoint,
} from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage, tap, texts, toasts } from '../../../testing/screen.ts';
import { BookcourtPage } from './bookcourt.ts';

const day = '2027-03-05';
/**
 * The text has no time zone, so this is 8:00 local time, an hour before the first slot starts.
 */
const now = Date.parse(`${day}T08:00`);
const court = {
  $key: 'one',
  CourtName: 'Court 1',
  ParentClubkey: 'pc',
  ClubKey: 'riverside',
  ClubName: 'Riverside',
  ActivityKey: 'tennis',
  ActivityName: 'Tennis',
};
/**
 * slot(9) runs from 9:00 to 10:00 and is free unless a price is given. Its BlockedKey, hold-9, is
 * also the key of the hold that beforeEach writes.
 */
const slot = (hour: number, Price: number | string = 0) => ({
  StartHour: hour,
  StartMin: '00',
  EndHour: hour + 1,
  EndMin: '00',
  Price,
  IsBooked: true,
  IsActive: true as const,
  IsEnable: true,
  BlockedKey: `hold-${hour}`,
});
/**
 * The moment decides which key the day gets. Tests for courts use noon, and the one for a table
 * uses midnight.
 */
const dayOf = (moment: DayKeyTime, CourtInfo: object = court) => ({
  Day: 'Fri',
  Date: '5 Mar',
  label: '5 Mar',
  Slots: [],
  CourtInfo,
  CreatedDate: dayKey(day, moment),
});
/**
 * The slot objects themselves are the keys of the map, and they all share one day record.
 */
const held = (slots: readonly object[], at = dayOf('noon')) =>
  new Map(slots.map((one) => [one, at]));
const holds = `CourtBooking/BlockCourt/one/${dayKey(day)}`;
/**
 * The day's bookings can lie under noon or midnight, so a test can ask for either path.
 */
const bookings = (moment: DayKeyTime = 'noon') => `${bookingsPath(court)}/${dayKey(day, moment)}`;
const adult = (FirstName: string, LastName: string) => ({
  FirstName,
  LastName,
  ClubKey: 'riverside',
  IsChild: false,
  IsActive: true,
});
/**
 * A day that has one booking by someone else. IsEnable is false, as in a saved booking, and the
 * BlockedKey belongs to none of the holds in beforeEach.
 */
const theirs = (hour: number) => ({
  Slots: { theirs: { SlotInfo: { one: { ...slot(hour), BlockedKey: 'x', IsEnable: false } } } },
});

const nest = 'POST /nest/courtbooking/';
const mail = emailEndpoint('CourtBookingMail');

let family: PayingFamily;
let page: ComponentFixture<BookcourtPage>;
let sent: readonly SentRequest[];

const element = () => page.nativeElement as HTMLElement;
/**
 * Gives an empty array if nothing has been saved, so that tests can compare with [].
 */
const booked = () =>
  Object.values(
    family.read<Record<string, { SlotInfo: object; Member: object }>>(`${bookings()}/Slots`) ?? {},
  );
/**
 * Replaces all mocked endpoints, and sent with them. The price band covers only 10:00 to 11:00 on
 * Fridays, so of the two default slots only the one at 10 can get a price from it. The other value
 * of isMember gets an empty list, so a lookup for the wrong group finds no price.
 */
const mockFees = ({ lights = 0, guests = 0, price = 0, isForMembers = true } = {}) => {
  const band = { Days: 'Fri', startTime: '10:00', endTime: '11:00', price };
  const prices =
    'GET /nest/courtbooking/pricebandlist?activityKey=tennis&courtKey=one&clubKey=riverside&parentKey=pc';
  sent = mockRequests({
    [`${prices}&isMember=${isForMembers}`]: { status: 200, data: [band] },
    [`${prices}&isMember=${!isForMembers}`]: { status: 200, data: [] },
    [`${nest}floodlightcost`]: { status: 200, data: { floodLightFees: lights } },
    [`${nest}guestcost`]: { status: 200, data: { guestfees: guests } },
    [mail]: {},
    [staffPushEndpoint]: {},
  });
};

/**
 * Types only the first two letters and then taps the full name in the results. For a partner who
 * is already chosen, the same steps remove them again.
 */
async function invite(name: string): Promise<void> {
  await enter('Invite another member', name.slice(0, 2));
  await tap(name);
}

/**
 * The changes come last and win over the defaults, so a test names only the inputs that matter to
 * it.
 */
async function open(changes: object = {}): Promise<void> {
  page = await showPage(BookcourtPage, {
    bookingInfo: held([slot(9), slot(10)]),
    bookingConfigInfo: bookingRules({ CourtDuration: 60 }),
    courtInfo: court,
    isMember: true,
    currencyDetails: { CurrencyCode: 'GBP', CurrencySymbol: '£' },
    ...changes,
  });
}

beforeEach(async () => {
  // The RxJS timer that closes the page runs on setInterval, so a test can skip its three seconds
  // by advancing the fake clock. setTimeout isn't faked, so code that waits with it goes on as
  // usual.
  vi.useFakeTimers({
    toFake: ['Date', 'setInterval', 'clearInterval'],
    now,
  });
  mockFees();
  family = new PayingFamily();
  // Has to come before the first inject, after which the TestBed no longer accepts providers.
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // Answers yes to every confirmation, so that no test waits for a dialog.
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);
  // The holds carry sam's MemberKey, because a hold by anyone else stops the booking. The address
  // under EmailSetup is the one that gets a copy of the confirmation.
  family.database.records.merge('', {
    'Member/pc/riverside': {
      jo: adult('Joanna', 'Reid'),
      max: adult('Max', 'Lowe'),
      sam: { ...adult('Sam', 'Hartley'), EmailID: 'sam@club.example' },
    },
    [holds]: {
      'hold-9': { ...slot(9), MemberKey: 'sam' },
      'hold-10': { ...slot(10), MemberKey: 'sam' },
    },
    'EmailSetup/Type2/pc/riverside/ActivityEmailSetup/tennis/one/CourtBooking':
      'courts@qrn.example',
  });
});

it("loads the club's members only for a search, and shows an error if that fails", async () => {
  // Spies before the page opens, so that the first check covers the reads made while opening.
  const read = vi.spyOn(family.database, 'list');
  const adults = ['Member/pc/riverside', expect.anything()] as const;
  await open();
  expect(texts('.footer')).toEqual(['Confirm']);
  expect(read).not.toHaveBeenCalledWith(...adults);

  allowLoggedError('A read failed');
  // Set only now, so that the page itself opens without a failure and just the search runs into
  // it.
  family.database.failingReads = ['Member'];
  await enter('Invite another member', 'jo');
  expect(read).toHaveBeenCalledWith(...adults);
  expect(texts('club-partner-picker club-list-status b')).toEqual(["We can't reach the club"]);
});

it('shows whether a search has found anyone', async () => {
  await open();
  const results = () => texts('club-partner-picker :is(.choice > span, p)');
  await enter('Invite another member', 'jo');
  expect(results()).toEqual(['1 found', 'Joanna Reid']);
  // Joanna's last name is Reid, but the search looks at first names only and finds nobody.
  await enter('Invite another member', 'Reid');
  expect(results()).toEqual(['No members with that first name.']);
});

it('makes a screen reader say who was added or removed', async () => {
  await open();
  await invite('Joanna Reid');
  // The second invitation of the same person takes her off the list again.
  await invite('Joanna Reid');
  await tap('Sam', 'Delete Partner');
  await vi.waitFor(() =>
    expect(texts('body > [role=status]')).toEqual([
      'Joanna Reid added',
      'Joanna Reid removed',
      'Sam Hartley removed',
    ]),
  );
});

describe('a free booking', () => {
  it('is saved once for all partners, even after two taps, and sends notifications', async () => {
    await open({ isMember: false });
    await invite('Joanna Reid');
    // A plain click isn't awaited, so the tap on the next line comes while the first one is still
    // being handled. If both got through, the slots would be saved twice.
    element().querySelector<HTMLElement>('.footer .button')!.click();
    await tap('Confirm');

    // One record for each slot, at 9 and 10.
    expect(booked()).toHaveLength(2);
    const [first] = booked();
    expect(first).toMatchObject({
      AmountPaystatus: 'Paid',
      IsCancel: 'false',
      BookedMemberKey: 'sam',
      BookedMemberName: 'Sam Hartley',
    });
    expect(Object.values(first!.SlotInfo)).toMatchObject([{ ...slot(9), IsEnable: false }]);
    // The booker comes first, then the partner. ClubKey is empty because the page was opened with
    // isMember false, although Joanna's own record has a club.
    expect(Object.values(first!.Member)).toMatchObject([
      { MemberKey: 'sam', ClubKey: '', ParentKey: '' },
      { MemberKey: 'jo', ClubKey: '', ParentKey: 'jo' },
    ]);
    expect(family.read('CourtBooking/ParentClub/pc/one')).toMatchObject({ CourtName: 'Court 1' });
    // Saving the booking also removes the holds, as the slots are now taken by the booking itself.
    expect(family.read(holds)).toBeNull();

    // Index 1 is the second slot, from 10:00. The email goes to sam and to the address from the
    // club's setup in one field.
    expect(parseFormsTo(sent, mail)[0]).toMatchObject({
      CUSTOMER_EMAIL: 'sam@club.example,courts@qrn.example',
      'COURT_DETAILS_FROM_ClIENT_SIDE[1][Time]': '10:00-11:00',
      'COURT_DETAILS_FROM_ClIENT_SIDE[1][Price]': 'GBP 0.00',
    });
    // Matching an array also compares its length, so two slots lead to just one notification.
    expect(
      Object.values(family.read('Notification/ParentClub/pc/Session/ComposeNotification')!),
    ).toMatchObject([{ Message: 'Sam Hartley has just booked Court 1\n\n' }]);

    // The footer disappears with its button, so a finished booking can't be confirmed again.
    expect([texts('#myModal h2'), texts('.footer')]).toEqual([['Your court is booked'], []]);
    // Shows that the page waits. Only after the three seconds below does it go back.
    expect(family.opened).toEqual([]);
    vi.advanceTimersByTime(3000);
    await vi.waitFor(() => expect(family.opened).toEqual([['back']]));
  });

  it("shows an error if it can't be saved, and can be tried again", async () => {
    allowLoggedError('A write failed');
    await open();
    // Only the write of the day's bookings fails, but the court's record and the notification must
    // be missing too.
    family.database.failingWrites = [bookings()];
    await tap('Confirm');
    expect([family.read('CourtBooking/ParentClub'), family.read('Notification')]).toEqual([
      null,
      null,
    ]);
    expect([texts('#myModal'), toasts()]).toEqual([
      [],
      ["We couldn't save this. Please try again."],
    ]);
    // Both holds outlive the failure, so the slots are still reserved for the second try.
    expect(Object.keys(family.read(holds)!)).toHaveLength(2);
    family.database.failingWrites = [];
    await tap('Confirm');
    expect(booked()).toHaveLength(2);
  });

  it('is not confirmed if the connection was lost, even if the court has had bookings', async () => {
    await open();
    // The key is already the last part of the record's path, so it isn't stored as a field.
    const { $key: _key, ...fields } = court;
    // With this record in place, the existence of the court's record says nothing about whether
    // the new booking arrived.
    family.database.records.merge(bookedCourtPath(court), fields);
    // The mock writes nothing and reports an unknown outcome once, which the page has to treat as
    // a failure.
    vi.spyOn(family.database, 'mergeIfOnline').mockResolvedValueOnce('unknown');
    await tap('Confirm');
    expect([booked(), texts('#myModal')]).toEqual([[], []]);
    expect(toasts()).toEqual(["We couldn't save this. Please try again."]);
  });

  // The two shapes differ in where the member's key stands: on the booking itself, or only in its
  // list of members. Either must be recognised as sam's.
  it.each([
    { by: 'the app', booker: { BookedMemberKey: 'sam' } },
    { by: 'the platform', booker: { Member: { one: { MemberKey: 'sam' } } } },
  ])('is not repeated if $by has already saved it for the member', async ({ booker }) => {
    await open({ bookingInfo: held([slot(9)]) });
    // Starts from someone else's booking, so that only the booker's key makes it sam's own.
    const own = { ...theirs(9).Slots.theirs, ...booker };
    family.database.records.write(`${bookings()}/Slots/own`, own);
    const choose = vi.spyOn(TestBed.inject(Overlays), 'choose');
    await tap('Confirm');
    expect(toasts()).toEqual(['Court 1, 9:00 - 10:00 (Fri 5 Mar) is already booked for you.']);
    // The page resets without a dialog, and the earlier booking is still the only one.
    expect([family.opened, booked(), choose.mock.calls]).toEqual([[['reset']], [own], []]);
  });

  // Each case blocks only the slot at 10. The one at 9 stays free, which shows that a booking is
  // saved completely or not at all.
  it.each([
    { event: 'has booked one of them', path: bookings(), record: theirs(10) },
    { event: 'has booked one under midnight', path: bookings('midnight'), record: theirs(10) },
    {
      event: 'now holds one of them',
      path: `${holds}/later`,
      record: { ...slot(10), MemberKey: 'jo', BlockedTime: now },
    },
  ])('saves none of its slots if someone else $event', async ({ path, record }) => {
    await open();
    family.database.records.write(path, record);
    // A copy, so that later writes can't change what the result is compared with.
    const before = structuredClone(family.read('CourtBooking'));
    const choose = vi.spyOn(TestBed.inject(Overlays), 'choose').mockResolvedValue(true);
    await tap('Confirm');
    // The holds lie in the same tree, so this also checks that sam's own holds are untouched.
    expect(family.read('CourtBooking')).toEqual(before);
    expect(choose.mock.lastCall![0]).toMatchObject({
      title: 'Nothing was booked',
      message: expect.stringMatching(
        /^Court 1, 10:00 - 11:00 \(Fri 5 Mar\) (has already been|is being) booked/,
      ),
    });
    // Accepting the offer of other slots leads back to the page before.
    expect([family.opened, texts('#myModal')]).toEqual([[['back']], []]);
  });

  it.each([
    { payer: 'members', isMember: true },
    { payer: 'others', isMember: false },
  ])('is not made if $payer now have to pay', async ({ isMember }) => {
    await open({ isMember });
    // The page was opened while everything was free. Changing the prices now means that the
    // booking has to look them up again instead of relying on what it showed.
    mockFees({ price: 5, isForMembers: isMember });
    const choose = vi.spyOn(TestBed.inject(Overlays), 'choose').mockResolvedValue(true);
    await tap('Confirm');
    // Names the slot at 10 because the price band covers only that hour.
    const reason = 'Court 1, 10:00 - 11:00 (Fri 5 Mar) is no longer free of charge.';
    expect(choose.mock.lastCall![0].message).toBe(reason);
    expect([booked(), family.opened]).toEqual([[], [['back']]]);
  });

  it.each([
    { which: 'the first slot', hour: 9 },
    { which: 'the second slot', hour: 10 },
  ])('is removed again if someone else booked $which just before it was written', async (taken) => {
    await open();
    const theirBooking = theirs(taken.hour);
    const choose = vi.spyOn(TestBed.inject(Overlays), 'choose').mockResolvedValue(false);
    // Keeps the real method, bound to its object, before the spy takes its place.
    const merge = family.database.merge.bind(family.database);
    // Lets the other booking arrive after the checks have passed but before the page's own write,
    // which no check beforehand can notice. Only the first call is changed, so later merges work
    // as usual.
    vi.spyOn(family.database, 'merge').mockImplementationOnce(async (values) => {
      family.database.records.write(bookings(), theirBooking);
      await merge(values);
    });
    await tap('Confirm');
    // Both of sam's slots are gone, including the one that nobody else wanted, and the other
    // booking is intact.
    expect(booked()).toEqual([theirBooking.Slots.theirs]);
    expect(choose.mock.lastCall![0].message).toBe('Someone else has just booked this slot.');
    expect([texts('#myModal'), family.read('Notification')]).toEqual([[], null]);
  });

  it('is for the member alone if everyone has been removed', async () => {
    await open();
    await tap('Sam');
    await tap('Delete Partner');
    expect(texts('li.muted')).toEqual(['No Member Added Yet']);
    await tap('Confirm');
    // One record for each slot. With nobody chosen, the booker is used instead of an empty list.
    expect(booked()).toMatchObject([{ BookedMemberKey: 'sam' }, { BookedMemberKey: 'sam' }]);
  });
});

it('stores the booking of a table under noon, as for courts, for the member alone', async () => {
  // Has the same key as the court, so its bookings can be read from the court's path.
  const table = { ...court, CourtName: 'Table 4', Capcity: 6, Floor: 'Terrace' };
  // The day comes in under midnight, and the checks below look for the booking under noon.
  await open({ isTable: true, bookingInfo: held([slot(19)], dayOf('midnight', table)) });
  expect(texts('.slots li')).toEqual(['19:00 - 20:00 (Fri 5 Mar)Capacity 6Terrace']);
  expect(element().querySelector('input[type=search]')).toBeNull();
  await tap('Confirm');
  expect(booked().map(({ Member }) => Object.keys(Member).length)).toEqual([1]);
  // Reads the booking the way courts do, so a table that was stored differently would look free
  // here.
  expect(isTaken(family.read<BookingsByDay>(bookingsPath(court)), day, slot(19))).toBe(true);
});

describe('a booking with a price', () => {
  // Takes the shares from the parameters of the latest navigation, as pairs in the order of the
  // set.
  const splitMember = () =>
    [
      ...((family.opened.at(-1)![1] as Record<string, unknown>)[
        'splitMember'
      ] as Set<BookingPartner>),
    ].map(({ Key, eachSplit }) => [Key, eachSplit]);

  it('is split between the partners at the time of the payment', async () => {
    mockFees({ lights: 2.5, guests: 4 });
    await open({ bookingInfo: held([slot(9, 7.5)]) });
    await invite('Joanna Reid');
    await invite('Max Lowe');
    await tap('Add Guest');
    // The slot costs 7.50, the floodlights 2.50 and the guest 4.00, which makes 14.
    await tap('Pay £14');
    // Without a split, the booker pays the 10 for slot and lights and the others pay 0. The
    // guest's 4 is in none of the shares.
    expect(splitMember()).toEqual([
      ['sam', 10],
      ['jo', 0],
      ['max', 0],
    ]);
    expect(family.opened[0]).toMatchObject([
      'CourtbookingpaymentPage',
      { totalamout: { amountOfAllSlots: 7.5, amountOfFloodLights: 2.5, guestprice: 4 } },
    ]);
    await tap('Split the cost');
    await tap('Pay £14');
    // 10 divided by three people, rounded to pence. Split shares are texts, while unsplit ones are
    // numbers.
    expect(splitMember()).toEqual([
      ['sam', '3.33'],
      ['jo', '3.33'],
      ['max', '3.33'],
    ]);
    // Max is already a partner, so this removes him and leaves two shares of 5.00.
    await invite('Max Lowe');
    await tap('Pay £14');
    expect(splitMember()).toEqual([
      ['sam', '5.00'],
      ['jo', '5.00'],
    ]);
    // With a price to pay, this page only opens the payment page and saves no booking itself.
    expect(booked()).toEqual([]);
  });

  it('has to be paid even if only the guests cost something', async () => {
    mockFees({ guests: 4 });
    await open();
    expect(texts('.footer')).toEqual(['Confirm']);
    // The slots stay free, but the guest raises the total from 0 to 4, which turns the button from
    // confirming to paying.
    await tap('Add Guest');
    expect(texts('.footer')).toEqual(['Pay £4.00']);
  });
});

it("shows the club's disclaimer without running scripts in it", async () => {
  const Description = 'Wear <b>clean</b> shoes\r\nand smile<img src="x" onerror="alert(1)">';
  await open({ bookingConfigInfo: bookingRules({ disclaimer: { Description } }) });
  const notice = element().querySelector('.notice-of-club')!;
  // The line break has become a br, and the onerror attribute is gone while the image and the bold
  // text remain.
  expect(notice.innerHTML).toBe('Wear <b>clean</b> shoes<br>and smile<img src="x">');
});

it('can be opened without parameters', async () => {
  await open({ bookingInfo: new Map(), courtInfo: undefined, bookingConfigInfo: undefined });
  // Without a court or slots, the page asks for no fees, so no request has been sent.
  expect([sent, texts('.footer'), texts('.notice b')]).toEqual([[], [], ['No slots chosen']]);
});
