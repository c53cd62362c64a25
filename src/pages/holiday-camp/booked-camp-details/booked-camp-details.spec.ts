/*
 * Checks what the page of a booked camp shows and requests for a place from the home screen, for a
 * place from the basket, and when no camp was chosen. `open` prepares the passcode answer, signs
 * the parent in, fills the test database and renders the page, so a test calls it before it looks
 * at anything. It leaves its results in `club`, `page` and `sent`, from which the helpers and
 * expectations read the screen, the opened pages and the requests.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import type { BookedCamp } from '../../../club/holiday-camp/booked-camp.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { findAll, showPage, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { BookedCampDetails } from './booked-camp-details.ts';

const passcodes = `POST ${clubSettings.graphqlURL}`;
/**
 * The two prices differ, so a price on the screen tells which of them was charged.
 */
const session = {
  SessionName: 'Morning',
  SessionDate: '5-Aug-2024',
  StartTime: '09:30',
  AmountForMember: '20.00',
  AmountForNonMember: '22.00',
  IsActive: true,
};
/**
 * `TransactionNo` is also the key of the payment in the discount test below. The date is in ISO
 * form here, and the card shows it as 05-Jul-2024.
 */
const payment = { PaidBy: 'Online', TransactionNo: '-Request', TransactionDate: '2024-07-05' };
/**
 * One session for each case the page has to tell apart. `left` is paid but no longer active, so it
 * may appear neither among the paid sessions nor among the due ones.
 */
const Session = {
  due: { ...session, AmountPayStatus: 'Due' },
  paid: { ...session, ...payment, SessionName: 'Paid', AmountPayStatus: 'Paid' },
  checked: { ...session, SessionName: 'Checked', AmountPayStatus: 'Pending Verification' },
  left: { ...session, AmountPayStatus: 'Paid', IsActive: false },
} as const;
/**
 * `AmountPaid` equals the paid and the checked session at the member price, 2 × £20.00, so the
 * page shows no discount unless a test changes the amount. Ben comes first among the coaches here,
 * but second in the coach records that `open` writes.
 */
const camp = {
  $key: 'camp',
  MemberKey: 'mia',
  UserName: 'Mia Hartley',
  ParentClubKey: 'pc',
  CampName: 'Summer Fun',
  CampType: '502',
  StartDate: '2024-08-05',
  EndDate: '2024-08-09',
  VenueName: 'Riverside',
  VenueAddress: '1 Riverside Walk',
  VenuePostCode: 'RV1 2AB',
  Comments: '',
  AmountPaid: '40.00',
  AmountDue: '20.00',
  IsActive: true,
  Coach: { a: { CoachKey: 'ben', CoachName: 'Ben' }, b: { CoachKey: 'ana', CoachName: 'Ana' } },
  Session,
} satisfies BookedCamp;
/**
 * A place from the home screen has its sessions as a list, with the key inside each entry. A place
 * from the basket has them as a record by key.
 */
const asList = Object.entries(Session).map(([Key, entry]) => ({ ...entry, Key }));
/**
 * The `key` of this place is expected in the request as `forFirebaseKey`. `camp` itself has no
 * `key`.
 */
const fromHome = {
  CampDetails: { ...camp, key: 'mia', Session: asList } as BookedCamp,
  Page: 'Dashboard',
};

let club: PayingFamily;
let page: ComponentFixture<BookedCampDetails>;
let sent: readonly SentRequest[];

const element = () => page.nativeElement as HTMLElement;
/** Adds a space between elements, which don't touch on the screen. */
const textOf = ({ innerHTML }: Element) =>
  innerHTML
    .replace(/<[^>]*>/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();
const texts = (selector: string) => findAll(selector).map(textOf);

/**
 * By default, the family consists of Mia as an enabled member, there are no payments, and the
 * passcode answer has no rows. A test overrides just the options it is about.
 */
async function open(
  inputs: { CampDetails?: BookedCamp; Page?: string },
  {
    family = { mia: { IsEnable: true } } as object,
    payments = {},
    user = {},
    response = [] as unknown,
  } = {},
): Promise<void> {
  club = new PayingFamily();
  const data = { data: { getAllEnrollementPasscodeHolidayCamp: response } };
  // An `Error` is handed over as it is and makes the request fail. Other values are wrapped the
  // way a GraphQL answer carries its result.
  sent = mockRequests({ [passcodes]: response instanceof Error ? response : data });
  TestBed.configureTestingModule({ providers: club.providers });
  await club.signIn();
  // Signs in with changed fields if a test passes any, for example `IsHolidayCampMember`.
  if (Object.keys(user).length) await signInSam(user);
  const records = club.database.records;
  records.merge('Member/pc/riverside/sam', { IsEnable: true, FamilyMember: family });
  records.merge('ParentClub/Type2/pc', { ParentClubName: 'QRN' });
  records.write('PaymentGatewayInfo/HolidayCamp', payments);
  records.write('Coach/Type2/pc', {
    ana: { FirstName: 'Ana', LastName: 'Ruiz', EmailID: 'ana@qrn.example' },
    ben: { FirstName: 'Ben', LastName: 'Okoro', EmailID: 'ben@qrn.example' },
  });
  // Comes last, so that the page finds the records and the signed-in member from its first read
  // on.
  page = await showPage(BookedCampDetails, inputs);
}

/**
 * The camp details in the first request, or undefined if nothing was sent.
 */
const requested = () =>
  (sent[0]?.body as { variables: { usercampdets: object } } | undefined)?.variables.usercampdets;

/**
 * Taps the button of one card, counted from 0 in the order on the screen, and returns the button's
 * new text. The same button shows and hides the passcode.
 */
async function tapPasscode(card = 0): Promise<string | undefined> {
  element().querySelectorAll<HTMLElement>('club-camp-session-card button')[card]!.click();
  await page.whenStable();
  return texts('club-camp-session-card button')[card];
}

it('shows the paid and pending sessions of a place from the home screen', async () => {
  await open(fromHome);
  expect(texts('main > .card')[0]).toMatch(
    /Summer Fun \(Multi-day Camp\) Mia Hartley 5-Aug-2024 To 9-Aug-2024 Riverside 1 Riverside Walk, RV1 2AB Amount paid £40.00 Ask the coach$/,
  );
  // The due session and the one that is no longer active are missing. The checked session has no
  // transaction, so its card has no payment line.
  expect(texts('club-camp-session-card')).toEqual([
    'Paid 5-Aug-2024 09:30 £20.00 Mia Hartley Online Ref:#-Request 05-Jul-2024 Passcode: Show Passcode',
    'Checked 5-Aug-2024 09:30 £20.00 Mia Hartley Passcode: Show Passcode',
  ]);
  // `MemberKey` is the parent who is signed in, while `forFirebaseKey` is the child who has the
  // place. The session keys are those of the two cards above.
  expect(requested()).toEqual({
    ParentClubKey: 'pc',
    MemberKey: 'sam',
    AppType: 2,
    ActionType: 0,
    forFirebaseKey: 'mia',
    holidayCampPostGresId: '',
    holidayCampFirebaseKey: 'camp',
    sessionPostGresIds: [],
    sessionFirebaseKeys: ['paid', 'checked'],
    attendance_type: 0,
  });
});

// Two sessions at £20.00 make £40.00, so £35.00 paid means a discount of £5.00. Without a paid
// amount there is nothing to compare, and one row with an empty amount remains.
it.each([
  {
    AmountPaid: '35.00',
    sum: ['Sessions', '£40.00', 'Discount', '− £5.00', 'Amount paid', '£35.00'],
  },
  { AmountPaid: undefined, sum: ['Amount paid', ''] },
])('shows what a discount has taken off if $AmountPaid was paid', async ({ AmountPaid, sum }) => {
  await open({ ...fromHome, CampDetails: { ...fromHome.CampDetails, AmountPaid } });
  expect(texts('main > .card:first-child .sum > *')).toEqual(sum);
});

// The place still says that £40.00 was paid, but its payment has a discount of £4.08, so the page
// must show £40.00 − £4.08 = £35.92. The place and the payment share the key "-Request".
it('shows what was paid after the discounts of the payment', async () => {
  const Discount = { sibling: { DiscountApplied: '4.08' } };
  const item = { CampKey: 'camp', MemberKey: 'mia', CampFee: '40.00', Discount };
  const payments = { '-Request': { IsPaid: true, CampDetails: { item } } };
  const Transaction = { '-Request': {} };
  await open({ ...fromHome, CampDetails: { ...fromHome.CampDetails, Transaction } }, { payments });
  expect(texts('main > .card:first-child dd')).toEqual(['£40.00', '− £4.08', '£35.92']);
});

// Without `Page`, the one due session shows with the amount due. The request then names no
// sessions, and it has no `forFirebaseKey` because the place has no `key`.
it('shows the unpaid sessions of a place from the basket', async () => {
  await open({ CampDetails: camp });
  expect(texts('.total')).toEqual(['Amount due', '£20.00']);
  expect(texts('club-camp-session-card')).toEqual([
    'Morning 5-Aug-2024 09:30 £20.00 Mia Hartley Passcode: Show Passcode',
  ]);
  expect(requested()).toMatchObject({ sessionFirebaseKeys: [] });
  expect(requested()).not.toHaveProperty('forFirebaseKey');
});

it('shows each passcode after a tap, or why there is none', async () => {
  // The second row for `paid` must win over the first, a row without a passcode shows its message,
  // and a row for an unknown session must not disturb the others.
  const response = [
    { sessionKey: 'paid', passcode: '1111', message: '' },
    { sessionKey: 'paid', passcode: '4711', message: '' },
    { sessionKey: 'checked', passcode: '', message: 'Not paid yet' },
    { sessionKey: 'unknown', passcode: '0815', message: '' },
  ];
  await open(fromHome, { response });
  expect(await tapPasscode(0)).toBe('4711');
  expect(texts('club-camp-session-card button')[1]).toBe('Show Passcode');
  expect(await tapPasscode(1)).toBe('Not paid yet');
  // A second tap hides the passcode again.
  expect(await tapPasscode(0)).toBe('Show Passcode');
});

it('shows an error if the passcodes cannot be read', async () => {
  allowLoggedError('A read failed');
  await open(fromHome, { response: new Error('No connection') });
  expect(toasts()).toEqual(['Passcodes fetch failed']);
  // The tap still works, but there is neither a passcode nor a message to show.
  expect(await tapPasscode()).toBe('');
});

// The place is Mia's in each case. She pays the member price if she is enabled, and also if the
// family doesn't contain her. `IsHolidayCampMember` on the parent leads to the higher price
// although Mia is enabled.
it.each([
  { who: 'a child who is a member', family: { mia: { IsEnable: true } }, price: '£20.00' },
  { who: 'a child who is not a member', family: { mia: { FirstName: 'Mia' } }, price: '£22.00' },
  { who: 'someone outside the family', family: { leo: { FirstName: 'Leo' } }, price: '£20.00' },
  {
    who: 'a camp member',
    family: { mia: { IsEnable: true } },
    user: { IsHolidayCampMember: true },
    price: '£22.00',
  },
])('shows the price $price for $who', async ({ price, ...options }) => {
  await open({ CampDetails: camp }, options);
  expect(texts('club-camp-session-card dd')[0]).toBe(price);
});

// Ben is expected because the camp names him first, whatever the order of the coach records. The
// question comes from Sam, the first of the family, although the place is Mia's.
it("opens a question to the camp's first coach", async () => {
  await open({ CampDetails: camp });
  element().querySelector<HTMLElement>('club-ask-coach button')!.click();
  expect(club.opened).toMatchObject([
    [
      'HolidayCampQuery',
      {
        holidayCampDetailsObj: {
          Members: [{ MemberKey: 'sam', MemberName: 'Sam Hartley' }],
          ToEmail: 'ben@qrn.example',
          Subject: 'Holidaycamp Query : Summer Fun',
          Message: '',
        },
      },
    ],
  ]);
});

it('shows that no camp was chosen', async () => {
  await open({});
  expect(texts('main')[0]).toContain('No camp chosen');
  expect(sent).toEqual([]);
});
