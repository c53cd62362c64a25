/*
 * Drives the camp page through its select, checkboxes and buttons, and checks the rows, total,
 * toasts, opened pages and stored records. Each test gets a new `club` with the same camp and
 * people, may change records, and then calls `open`. Writes after `open` stand for other phones or
 * the club's office, and need `waitUntilStable` before the page is read again.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { ListedCamp } from '../../../club/holiday-camp/listed-camp.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import {
  addPeople,
  dateRows,
  dateToBook,
  tickedDates,
  totalOfDates,
} from '../../../testing/dates-to-book.ts';
import { emailEndpoint, mockRequests } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, findAll, showPage, tap, textOf, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { HolidayCampDetails } from './holiday-camp-details.ts';

/**
 * Serves both as the list's copy and as the stored record. Each session has two places. Morning
 * and Noon share a day, Evening has a day to itself, and "Over" has ended, so it must never show.
 */
const camp = {
  $key: 'camp',
  CampName: 'Summer Fun',
  CampType: '502',
  StartDate: '2124-08-05',
  EndDate: '2124-08-09',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  FullAmountForMember: '90.00',
  FullAmountForNonMember: '99.00',
  PerDayAmountForMember: '35.00',
  PerDayAmountForNonMember: '38.00',
  IsrestrictedSquadSize: true,
  SquadSize: 2,
  Session: {
    over: dateToBook('Over', -1),
    morning: dateToBook('Morning', 3),
    noon: dateToBook('Noon', 3),
    sunset: dateToBook('Evening', 4),
  },
} as object as ListedCamp;
const mails = emailEndpoint('HolidayCampEnrollMentMailAdvanced/');
const members = 'HolidayCamp/pc/camp/Member';
/**
 * `placeIn('morning', 'noon')` gives an active place with two active sessions, which takes one
 * place in each of them.
 */
const placeIn = (...keys: string[]) => ({
  IsActive: true,
  Session: Object.fromEntries(keys.map((key) => [key, { IsActive: true }])),
});

let club: PayingFamily;
let page: ComponentFixture<HolidayCampDetails>;

const element = () => page.nativeElement as HTMLElement;

/**
 * Changes only the database. The page still gets the unchanged `camp`, so a changed value on the
 * screen must come from the live read.
 */
async function open(changes: Partial<ListedCamp> = {}): Promise<void> {
  club.database.records.merge('HolidayCamp/pc/camp', changes);
  page = await showPage(HolidayCampDetails, { CampDetails: camp, AllCamps: [camp] });
}

beforeEach(async () => {
  club = new PayingFamily();
  addPeople(club);
  // The key is the last part of the path, so the stored record goes without it.
  const { $key: _key, ...record } = camp;
  club.database.records.write('HolidayCamp/pc/camp', record);
  club.database.records.write('ParentClub/Type2/pc/ParentClubAdminEmailID', 'office@qrn.example');
  TestBed.configureTestingModule({ providers: club.providers });
  mockRequests({ [mails]: 'Success' });
  // Must come before `open`, because the booking form reads the signed-in member only once, when
  // it is created.
  await club.signIn();
});

it('shows the upcoming sessions with the places left', async () => {
  // Of two places each, Morning has 2 - 2 = 0 left, Noon 2 - 1 = 1, and Evening still has both.
  club.database.records.write(members, {
    leo: placeIn('morning'),
    ella: placeIn('morning', 'noon'),
  });
  await open();
  expect(dateRows()).toEqual([
    'Morning 09:00 - 10:00 £20.00 Camp full',
    'Noon 09:00 - 10:00 £20.00 1 available',
    'Evening 09:00 - 10:00 £20.00 2 available',
  ]);
  // Leo pays the higher price. His own booking wins over "Camp full", although both places in
  // Morning are taken.
  await enter('select', 'leo');
  expect(dateRows()).toEqual([
    'Morning 09:00 - 10:00 £23.00 Booked',
    'Noon 09:00 - 10:00 £23.00 1 available',
    'Evening 09:00 - 10:00 £23.00 2 available',
  ]);
  expect(findAll('label.row input')[0]).toMatchObject({ hidden: true, disabled: true });

  // Otto takes the last place in Noon while the page is open.
  club.database.records.write(`${members}/otto`, placeIn('noon'));
  await waitUntilStable(page);
  expect(dateRows()[1]).toContain('Camp full');
});

it('adds up the ticked sessions, and starts again for another person', async () => {
  await open();
  await enter('select', 'mia');
  await tap('Morning');
  expect(totalOfDates()).toBe('£20.00');
  // The total fits two complete days at the daily price, 2 × 35.00 = 70.00. The three row prices
  // would add up to 60.00.
  await tap('Noon', 'Evening');
  // One session is over, so that these aren't the whole camp.
  expect(totalOfDates()).toBe('£70.00');
  await tap('Noon', 'Evening', 'Morning');
  expect(totalOfDates()).toBe('£0.00');
  await tap('Morning');
  await enter('select', 'leo');
  expect([totalOfDates(), tickedDates().length]).toEqual(['£0.00', 0]);
});

it('uses the latest prices, not those from the list', async () => {
  // The list's copy still says 35.00 and 90.00.
  await open({ PerDayAmountForMember: '41.00', FullAmountForMember: '99.00' });
  expect(textOf(element().querySelector('.prices'))).toContain('£41.00 (Per Day) – £99.00');
  await enter('select', 'mia');
  // Evening is the only session of its day, so it costs the daily price and not the price in its
  // row.
  await tap('Evening');
  expect(totalOfDates()).toBe('£41.00');
  club.database.records.write('HolidayCamp/pc/camp/PerDayAmountForMember', '42.00');
  await waitUntilStable(page);
  expect(totalOfDates()).toBe('£42.00');
});

it.each([
  { what: 'hidden the camp', field: 'IsEnable', value: false },
  { what: 'removed the camp', field: '', value: null },
])('has nothing to book when the club has $what', async ({ field, value }) => {
  // The list's copy still has upcoming sessions, and the page must not offer them.
  club.database.records.write(`HolidayCamp/pc/camp/${field}`, value);
  await open();
  expect(textOf(element())).toContain('0 Sessions');
  expect(element().querySelector<HTMLButtonElement>('.footer .button')?.disabled).toBe(true);
});

it('enrols nobody if there is nobody to choose', async () => {
  club.database.records.write('Member/pc/riverside/sam', null);
  await open();
  expect(textOf(element())).toContain('Nobody to book for');
  expect(element().querySelector<HTMLButtonElement>('.footer .button')?.disabled).toBe(true);
});

it.each([
  { when: 'nobody is chosen', who: '', name: 'Evening', toast: 'Please select a member' },
  { when: 'the session is full', who: 'mia', name: 'Morning', toast: 'Session is already full' },
])('ticks nothing when $when', async ({ who, name, toast }) => {
  // Fills Morning for the second case. The first case taps Evening, which has places left, so only
  // the missing person can stop it.
  club.database.records.write(members, { leo: placeIn('morning'), ella: placeIn('morning') });
  await open();
  if (who) await enter('select', who);
  await tap(name);
  expect(toasts()).toContain(toast);
  expect([totalOfDates(), tickedDates()]).toEqual(['£0.00', []]);
});

it.each([
  { that: 'another phone has booked for the same child', booked: ['mia'], status: 'Booked' },
  { that: 'others have filled', booked: ['leo', 'ella'], status: 'Camp full' },
])('unticks a session that $that', async ({ booked, status }) => {
  await open();
  await enter('select', 'mia');
  await tap('Morning', 'Evening');
  // Morning drops out either through mia's own booking or because two others take both places.
  // Evening stays ticked and costs 35.00 as a complete day.
  for (const key of booked) club.database.records.write(`${members}/${key}`, placeIn('morning'));
  await waitUntilStable(page);
  expect(dateRows()[0]).toBe(`Morning 09:00 - 10:00 £20.00 ${status}`);
  expect([totalOfDates(), tickedDates().length]).toEqual(['£35.00', 1]);
});

it('books the ticked sessions once there are enough, and opens the basket', async () => {
  await open({ MinSessionBooking: 2 });
  const enrol = async () => {
    element().querySelector<HTMLElement>('.footer button')!.click();
    await waitUntilStable(page);
  };
  // Each attempt gets one step further: no person, then no session, then one session where two are
  // needed.
  await enrol();
  await enter('select', 'mia');
  await enrol();
  await tap('Evening');
  await enrol();
  expect(toasts().slice(-3)).toEqual([
    'Please select a member',
    'Please select a session',
    'Please select at least 2 days/sessions.',
  ]);
  // The refused attempts must not leave a place behind.
  expect(club.read(members)).toBeNull();

  await tap('Noon');
  await enrol();
  await vi.waitFor(() => expect(club.opened).toHaveLength(2));
  expect(club.opened).toMatchObject([
    ['HolidayCampBasketDashboard', { AllCamp: [{ $key: 'camp' }] }],
    ['back'],
  ]);
  // The place is stored under the camp and under the member, and both copies must agree. Noon is
  // half of its day at 20.00 and Evening a complete day at 35.00, so 55.00 is due.
  for (const place of [`${members}/mia`, 'Member/pc/riverside/mia/HolidayCamp/camp']) {
    expect(club.read(place)).toMatchObject({
      AmountDue: '55.00',
      Session: { noon: {}, sunset: {} },
    });
  }
});

it('opens the basket and a question to the coach', async () => {
  await open();
  const buttons = [...element().querySelectorAll<HTMLButtonElement>('button')];
  for (const name of ['Basket, 0 to pay', 'Ask the coach']) {
    // A button's label takes precedence over its text, so buttons with only an icon are found too.
    buttons.find((button) => (button.ariaLabel ?? button.textContent.trim()) === name)!.click();
  }
  expect(club.opened).toMatchObject([
    ['HolidayCampBasketDashboard', { AllCamp: [{ $key: 'camp' }], View: 2 }],
    [
      'HolidayCampQuery',
      {
        holidayCampDetailsObj: {
          Members: [{ MemberKey: 'sam', MemberName: 'Sam Hartley' }],
          ToEmail: 'office@qrn.example',
          Message: 'Summer Fun,5-Aug-2124 To 9-Aug-2124',
        },
      },
    ],
  ]);
});

it('shows that there is nothing left to book', async () => {
  await open({ Session: { over: dateToBook('Over', -1) } });
  expect(textOf(element())).toContain('0 Sessions');
});

it('shows that no camp was chosen, and closes its database reads', async () => {
  await open();
  // Takes the camp away after the form has opened its reads, so that `openReads` shows whether
  // they were closed.
  page.componentRef.setInput('CampDetails', undefined);
  await waitUntilStable(page);
  expect(textOf(element())).toContain('No camp chosen');
  page.destroy();
  expect(club.database.openReads).toEqual([]);
});

it('charges nothing for a session that has ended while the page was open', async () => {
  // Four days later at 08:00, Morning and Noon are over, but Evening only starts at 09:00. Without
  // a fixed time, the result would depend on the hour of the test run.
  vi.setSystemTime(`${today()}T08:00`);
  await open();
  await enter('select', 'mia');
  await tap('Morning');
  expect(totalOfDates()).toBe('£20.00');
  await comeBackAfter(4);
  expect([dateRows(), totalOfDates()]).toEqual([[expect.stringContaining('Evening')], '£0.00']);
});
