/*
 * Runs `CampEnrolment` against a test database and a mocked email endpoint, from the tap on Enrol
 * to the saved place, the toast, the page changes and the email. Before each test, the club, the
 * camp's sessions and the email setup are stored; `enrol` then stores the person's place and
 * books. The failing cases check that nothing was written, opened or sent.
 */
import { TestBed } from '@angular/core/testing';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  emailEndpoint,
  mockRequests,
  parseForm,
  type SentRequest,
} from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { toasts } from '../../../testing/screen.ts';
import type { ListedCamp } from '../listed-camp.ts';
import type { CampMember } from '../member-camp.ts';
import { CampEnrolment } from './camp-enrolment.ts';
import { campParticipants } from './camp-participant.ts';

const mail = emailEndpoint('HolidayCampEnrollMentMailAdvanced/');
/**
 * Members and non-members pay the same here, so the totals don't depend on who books: two sessions
 * cost 40.00.
 */
const session = (SessionName: string, SessionDate: string) => ({
  SessionName,
  SessionDate,
  AmountForMember: '20.00',
  AmountForNonMember: '20.00',
  IsActive: true,
});
const camp = {
  $key: 'camp',
  CampName: 'Summer Fun',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  VenueName: 'Riverside',
  Activity: { tennis: { ActivityKey: 'tennis', ActivityName: 'Tennis' } },
  Session: {
    mon: session('Morning', '2019-8-5'),
    tue: session('Afternoon', '2019-8-6'),
    wed: session('Morning', '2019-8-7'),
  },
} as Partial<ListedCamp> as ListedCamp;
const [mia] = campParticipants(
  [{ key: 'mia', record: { FirstName: 'Mia', LastName: 'Hartley', PhoneNumber: '07700' } }],
  { kind: 'member', parentClubKey: 'pc', clubKey: 'riverside', memberKey: 'sam' },
);
/**
 * A place is stored twice, under the camp and under the person. Both copies have to agree after a
 * booking.
 */
const copies = ['HolidayCamp/pc/camp/Member/mia', 'Member/pc/riverside/mia/HolidayCamp/camp'];
const booked: CampMember = {
  IsActive: true,
  AmountDue: '0',
  AmountPaid: '20.00',
  AmountPayStatus: 'Paid',
  Session: { mon: { SessionName: 'Morning', IsActive: true, AmountPayStatus: 'Paid' } },
};

let family: PayingFamily;
let sent: readonly SentRequest[];

const due = () => copies.map((copy) => family.read(`${copy}/AmountDue`));

/**
 * `stored` is what the database holds and `place` is what the page shows. They are the same unless
 * a test passes both, which imitates a change from another phone. An explicit null stays null,
 * because a default only replaces undefined.
 */
async function enrol(
  sessionKeys: string[],
  stored: CampMember | null,
  place = stored,
  inCamp = camp,
) {
  for (const copy of copies) family.database.records.write(copy, stored);
  const choice = { camp: inCamp, person: mia!, sessionKeys };
  await TestBed.inject(CampEnrolment).enrol(choice, { place, AllCamps: [camp] });
}

beforeEach(async () => {
  family = new PayingFamily();
  sent = mockRequests({ [mail]: '' });
  TestBed.configureTestingModule({ providers: [...family.providers, CampEnrolment] });
  await family.signIn();
  // `book` reads the sessions from the database again and doesn't rely on those in the choice.
  // Without this record, it would refuse every session as no longer available.
  family.database.records.write('HolidayCamp/pc/camp/Session', {
    ...camp.Session,
  });
  family.database.records.merge('ParentClub/Type2/pc', { ParentClubName: 'QRN' });
  // The `tennis` in this path matches the camp's activity, which is how the email finds its
  // `ToEmail`.
  family.database.records.merge('EmailSetup/Type2/pc/riverside/ActivityEmailSetup/tennis/one', {
    HolidaycampBookingPayment: 'camps@qrn.example',
  });
});

it('adds the place to the basket and emails the club', async () => {
  await enrol(['mon', 'tue'], null);
  expect(due()).toEqual(['40.00', '40.00']);
  expect(family.opened).toEqual([['HolidayCampBasketDashboard', { AllCamp: [camp] }], ['back']]);
  expect(toasts()).toEqual(['Added Camp to the cart, you can checkout the camp from the cart.']);
  // `enrol` doesn't wait for the email, so the request may arrive after it has returned.
  await vi.waitFor(() => expect(sent).toHaveLength(1));
  expect(parseForm(sent[0])).toMatchObject({
    ToEmail: 'camps@qrn.example',
    ToName: 'Holidaycamp Enrolment',
    CCName: 'QRN',
    Subject: 'Holidaycamp Enrolment: Summer Fun',
    MemberName: 'Mia Hartley',
    PhoneNo: '07700',
    VenueName: 'Riverside - ',
    NumberOfSession: '2 Sessions Enrolled',
    Day: 'Morning: 5-Aug,Afternoon: 6-Aug',
    SessionDetails: 'Morning: 5-Aug,Afternoon: 6-Aug',
  });
});

it('emails the club about a camp without a venue', async () => {
  const { VenueName: _, ...anywhere } = camp;
  await enrol(['mon'], null, null, anywhere);
  await vi.waitFor(() => expect(sent).toHaveLength(1));
  expect(parseForm(sent[0])).toMatchObject({ VenueName: ' - ' });
});

it('adds an unpaid session to a paid place, and keeps the paid one', async () => {
  // `booked` owes 0 and has paid 20.00, so another session at 20.00 makes 20.00 due. The place as
  // a whole goes back to "Due", while Monday's own entry isn't written and stays "Paid".
  await enrol(['tue'], booked);
  for (const copy of copies) {
    expect(family.read(copy)).toMatchObject({
      AmountDue: '20.00',
      AmountPaid: '20.00',
      AmountPayStatus: 'Due',
      Session: { mon: { AmountPayStatus: 'Paid' }, tue: { AmountPayStatus: 'Due' } },
    });
  }
});

// Each pair differs in one part of the text that `placeSummary` compares: whether the place is
// active, its amounts or its booked sessions. With `held` null, for example, the page's side is
// "none", but the stored side lists amounts and "mon".
it.each<{ what: string; stored: CampMember | null; held: CampMember | null }>([
  { what: 'booked the place', stored: booked, held: null },
  { what: 'cancelled it', stored: { ...booked, IsActive: false }, held: booked },
  {
    what: 'paid for it',
    stored: booked,
    held: { ...booked, AmountDue: '20.00', AmountPaid: '0.00', AmountPayStatus: 'Due' },
  },
  {
    what: 'booked another session',
    stored: { ...booked, Session: { ...booked.Session, wed: { IsActive: true } } },
    held: booked,
  },
])('saves nothing when another phone has $what', async ({ stored, held }) => {
  await enrol(['tue'], stored, held);
  expect(copies.map((copy) => family.read(copy))).toEqual([stored, stored]);
  expect(toasts()).toEqual(['This place has changed. Please check it and enrol again.']);
  expect([family.opened, sent]).toEqual([[], []]);
});

// Without the camp, no sessions are offered at all. Without Tuesday, Monday is still offered, but
// one missing session is enough to refuse the whole choice.
it.each([
  { what: 'the camp', path: 'HolidayCamp/pc/camp' },
  { what: 'one of the sessions', path: 'HolidayCamp/pc/camp/Session/tue' },
])('saves nothing when the club has removed $what', async ({ path }) => {
  family.database.records.write(path, null);
  const before = family.read('');
  await enrol(['mon', 'tue'], null);
  expect([family.read(''), toasts()]).toEqual([before, ['This session is no longer available']]);
  expect([family.opened, sent]).toEqual([[], []]);
});

it('shows only an error if the place cannot be saved', async () => {
  allowLoggedError('A write failed');
  // Only the write to the person's copy fails, yet the camp's copy must stay empty too: a place is
  // never half saved.
  family.database.failingWrites = [copies[1]!];
  await enrol(['mon'], null);
  expect(due()).toEqual([null, null]);
  expect(toasts()).toEqual(["We couldn't save this. Please try again."]);
  expect([family.opened, sent]).toEqual([[], []]);
});
