/*
 * Exercises the family's session list against an in-memory database holding Sam, who has three
 * places, and his child Mia, who has two. Before each test the records are written, Sam signs in
 * and the page is rendered, in that order. Taps are checked through the shared array of opened
 * pages, and live updates by changing records or moving the time while the page stays open. Card
 * positions in the tests follow the order of the places in the records: Sam's first, football and
 * paid, then Mia's hers and tryout.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { findAll, showPage, textOf } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { EnrolledSchoolSession } from './enrolled-school-session.ts';

/**
 * Counted from today so that the places and the promotion are current whenever the tests run. The
 * last test moves ten days on, one day past this end.
 */
const EndDate = addDays(today(), 9);
const place = {
  EndDate,
  IsActive: true,
  AmountPayStatus: 'Due',
  ActivityKey: 'tennis',
  ClubKey: 'riverside',
  SessionName: 'Tennis',
  CoachName: 'Ben Okoro',
  Days: 'Mon',
  StartTime: '17:05',
  Duration: '60',
  SessionFee: '84.00',
};
const offer = 'Promotion/Type2/pc/riverside/offer';

/**
 * Replaced before each test, so changes to the records and recorded taps don't leak from one test
 * into the next.
 */
let database: MemoryDatabase;
let page: ComponentFixture<EnrolledSchoolSession>;
let opened: unknown[][];

beforeEach(async () => {
  opened = [];
  const leo = { FirstName: 'Leo', LastName: 'Hartley' };
  const mia = { FirstName: 'Mia', LastName: 'Hartley' };
  // The football place differs in activity, the paid one in status and days, and the tryout in its
  // empty status. These are the places that a payment for tennis has to leave out.
  database = new MemoryDatabase({
    Member: {
      pc: {
        riverside: {
          sam: {
            FirstName: 'Sam',
            LastName: 'Hartley',
            FamilyMember: { leo, mia },
            Session: {
              first: place,
              football: { ...place, ActivityKey: 'football' },
              paid: { ...place, AmountPayStatus: 'Paid', Days: 'Mon,Wed' },
            },
          },
          leo,
          mia: { ...mia, Session: { hers: place, tryout: { ...place, AmountPayStatus: '' } } },
        },
      },
    },
  });
  database.records.write(offer, { EndDate, Images: { first: { ImagePath: '/offer.svg' } } });
  TestBed.configureTestingModule({
    providers: provideTestPhone(database, opened),
  });
  // Must come before the page is created, because the component reads the signed-in person once,
  // during construction.
  await signInSam();
  page = await showPage(EnrolledSchoolSession);
});

const textsOf = (selector: string) =>
  findAll(selector).map(({ textContent }) => textContent.trim());

it("lists the family's sessions, and disables Pay for paid ones", () => {
  expect(textsOf('.who b')).toEqual(['Tennis', 'Tennis', 'Tennis', 'Tennis (Mia)', 'Tennis (Mia)']);
  // The third card is the paid place on 'Mon,Wed'. With several days the time comes first, so its
  // first bold text is "17:05" and not a day.
  expect(textsOf('.when b')).toEqual(['Monday', 'Monday', '17:05', 'Monday', 'Monday']);
  expect(
    findAll<HTMLButtonElement>('[aria-label^="Pay for"]').map(({ disabled }) => disabled),
  ).toEqual([false, false, true, false, false]);
});

it('leaves out what a place lacks', async () => {
  // Merging null takes a field away. The first card then loses its duration and falls back to the
  // name "Session", and Mia's cards lose the "(Mia)" suffix.
  const lacking = { Duration: null, FirstName: null, SessionName: null };
  database.records.merge('Member/pc/riverside/sam/Session/first', lacking);
  database.records.merge('Member/pc/riverside/sam/FamilyMember/mia', lacking);
  await waitUntilStable(page);
  expect(findAll('.when').map(textOf).slice(0, 2)).toEqual(['Monday17:05', 'Monday17:0560min']);
  expect(textsOf('.who b')).toEqual(['Session', 'Tennis', 'Tennis', 'Tennis', 'Tennis']);
});

// Whichever of these cards is tapped, the list to pay for is the same, and just the selected
// session differs. The tryout is selected but isn't in the list, as it has nothing due.
it.each([
  { what: "the member's own place", card: 0, tapped: 'first' },
  { what: "a child's place", card: 3, tapped: 'hers' },
  { what: 'a free place', card: 4, tapped: 'tryout' },
])('opens the payment for all places in the activity from $what', ({ card, tapped }) => {
  findAll('[aria-label^="Pay for"]')[card]?.click();
  expect(opened).toMatchObject([
    [
      'payment',
      {
        SelectedSession: { $key: tapped },
        sessionDetails: [
          { SessionKey: 'first', MemberKey: 'sam', ParentMemberKey: '', MemberName: 'Sam Hartley' },
          { SessionKey: 'hers', MemberKey: 'mia', ParentMemberKey: 'sam', PaymentOption: 100 },
        ],
      },
    ],
  ]);
});

it('opens the attendance and the team', () => {
  // Both of Mia's places are called Tennis and share this label, so index 0 picks the one stored
  // as 'hers'.
  findAll('[aria-label="Attendance for Tennis (Mia)"]')[0]?.click();
  findAll('[aria-label="Team for Tennis (Mia)"]')[0]?.click();
  const Session = { $key: 'hers' };
  expect(opened).toMatchObject([
    ['Attendance', { Session }],
    ['TeamMember', { Session }],
  ]);
});

it("shows the venue's promotions until they end", async () => {
  expect(findAll('club-promotion-slides img')[0]?.getAttribute('src')).toBe('/offer.svg');
  // Changes the stored end date under the open page, so the slides must vanish without a reload.
  database.records.write(`${offer}/EndDate`, addDays(today(), -2));
  await waitUntilStable(page);
  expect(findAll('club-promotion-slides')).toEqual([]);
});

it('removes sessions and promotions that have ended while the page was open', async () => {
  await comeBackAfter(10);
  expect([textsOf('.who b'), findAll('club-promotion-slides')]).toEqual([[], []]);
});
