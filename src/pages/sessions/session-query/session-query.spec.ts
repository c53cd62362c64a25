/*
 * Tests the email page from the filled-in text to the request and the log. Each test starts with a
 * new in-memory database that holds Sam as a club, school and camp member, and signs him in
 * through open. The tests then read the textarea, the toasts, the mocked requests and the logged
 * records. Since much of the work is asynchronous, they wait until the page is stable before they
 * check the outcome.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { SessionQuestion } from '../../../club/mail/session-question.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { mockRequests, parseForm } from '../../../testing/mock-requests.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { enter, showPage, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { SessionQuery } from './session-query.ts';

/**
 * Both the successful and the failing mock answer this request.
 */
const mails = 'POST /nest/messeging/notificationemail';
/**
 * The complete question. Tests remove single fields from it through the changes passed to open,
 * and the log is compared with it after sending.
 */
const question: SessionQuestion = {
  ToEmail: 'ben@qrn.example',
  ToUserEmail: 'ben@qrn.example',
  IsSendCopyToMember: false,
  ParentClubKey: 'pc',
  Message: '',
  CoachName: 'Ben Okoro',
  SessionName: 'Junior Tennis',
  SessionFee: undefined,
  Days: 'Tue,Thu',
  Time: '16:00',
  MemberName: 'Sam Hartley',
  MemberEmailId: 'sam@club.example',
  Type: 'Session Query',
};
/**
 * Follows from the question above: the name and days are joined by a comma, then the time follows
 * after a dash. The space before the first line break is part of the text.
 */
const opening = 'Dear Ben Okoro, \n\nI would like to know more about Junior Tennis,Tue,Thu - 16:00';

let database: MemoryDatabase;
let page: ComponentFixture<SessionQuery>;

/**
 * Looks the element up at each call, so a test sees the current one after the page has rendered
 * again.
 */
const textarea = (): HTMLTextAreaElement => page.nativeElement.querySelector('textarea');
/**
 * The keys of the log entries are dropped, since the tests only compare the contents. Without a
 * log, the list is empty.
 */
const log = () => Object.values(database.records.read('EmailNotification/SessionQuery/pc') ?? {});

// The phone numbers differ between the club and school records, and the camp record has none. The
// number in the signature therefore shows which record was read.
beforeEach(() => {
  const sam = { FirstName: 'Sam', LastName: 'Hartley', EmailID: 'sam@club.example' };
  database = new MemoryDatabase({
    Member: { pc: { riverside: { sam: { ...sam, PhoneNumber: '07700900101' } } } },
    SchoolMember: { pc: { sam: { ...sam, PhoneNumber: '07700900102' } } },
    HolidayCampMember: { pc: { sam } },
  });
  TestBed.configureTestingModule({
    providers: provideTestPhone(database),
  });
});

// The flags decide which kind of member signs in. Only the club member has a club key.
it.each([
  { who: 'a member', flags: {}, clubKey: 'riverside', phone: '07700900101' },
  { who: 'a school member', flags: { IsSchoolMember: true }, clubKey: '', phone: '07700900102' },
  { who: 'a camp member', flags: { IsHolidayCampMember: true }, clubKey: '', phone: '' },
])('starts the email of $who, and adds the signature once', async ({ flags, clubKey, phone }) => {
  await open(flags, clubKey);
  const signed = `${opening}\n\n\nThanks,\nSam Hartley\nPh: ${phone}\nsam@club.example`;
  expect(textarea().value).toBe(signed);
  // Changes the member after the signature was added. The text must stay as it is, without a
  // second signature or the new number.
  database.records.merge('Member/pc/riverside/sam', { PhoneNumber: '07700900199' });
  await waitUntilStable(page);
  expect(textarea().value).toBe(signed);
});

// A missing part must take its separator with it. Empty days count as missing, and without any
// details a general phrase is used.
it.each([
  { missing: 'start time', changes: { Time: undefined }, about: 'Junior Tennis,Tue,Thu' },
  { missing: 'days', changes: { Days: undefined }, about: 'Junior Tennis - 16:00' },
  {
    missing: 'details',
    changes: { SessionName: undefined, Days: '', Time: undefined },
    about: 'the session',
  },
])('starts the email if the session has no $missing', async ({ changes, about }) => {
  await open({}, 'riverside', changes);
  // The line break at the end proves that nothing follows the session's text, such as a dash left
  // over from a missing time.
  expect(textarea().value).toContain(`know more about ${about}\n`);
});

it('adds the signature below a text that was typed before the member had loaded', async () => {
  // Offline from before the page opens, so the member can't have loaded when the text is typed.
  database.online = false;
  await open();
  await enter('textarea', 'May Mia come on Tuesdays only?');
  database.online = true;
  await waitUntilStable(page);
  // The pattern is tied to the start of the text, so it also fails if the filled-in first line
  // comes back above the typed one.
  expect(textarea().value).toMatch(/^May Mia come on Tuesdays only\?\n\n\nThanks,\nSam Hartley\n/);
});

it('sends one email after two taps, and logs that the member wants a copy', async () => {
  const sent = mockRequests({ [mails]: '' });
  await open();
  // Contains characters that have a meaning in HTML. They must be escaped in the email, but logged
  // as they were typed.
  const typed = 'May Mia come if a<b & <b>soon</b>?';
  await enter('textarea', typed);
  page.nativeElement.querySelector('[type=checkbox]').click();
  // There is no wait between the two taps, so the second one comes while the first email is still
  // being sent.
  send();
  send();
  await waitUntilStable(page);
  expect(toasts()).toEqual(['Mail sent successfully']);
  expect(textarea().value).toBe(typed);
  expect(sent).toHaveLength(1);
  expect(parseForm(sent[0])).toMatchObject({
    Message: 'May Mia come if a&lt;b &amp; &lt;b&gt;soon&lt;/b&gt;?',
    'Members[0][MemberKey]': '',
    'Members[0][MemberName]': 'Sam Hartley',
    ToEmail: 'ben@qrn.example',
    ReplyTo: 'ben@qrn.example',
  });
  // The wish for a copy belongs in the log only. The request must not contain the field.
  expect(parseForm(sent[0])).not.toHaveProperty('IsSendCopyToMember');
  const { SessionFee: _, ...logged } = question;
  expect(log()).toEqual([{ ...logged, Message: typed, IsSendCopyToMember: true }]);
});

it('shows no success when the email cannot be sent, and keeps the text', async () => {
  // The failure is expected to be logged, so this test has to allow it.
  allowLoggedError('The email was not sent');
  mockRequests({ [mails]: new Response('', { status: 500 }) });
  await open();
  await enter('textarea', 'May Mia come?');
  send();
  await waitUntilStable(page);
  expect(toasts()).toEqual(["We couldn't send the email. Please try again."]);
  expect(textarea().value).toBe('May Mia come?');
});

/**
 * Signs in first, because the page needs a member for the signature. The flags are added beside
 * the user's keys, and the changes replace fields of the question.
 */
async function open(flags = {}, ClubKey = 'riverside', changes = {}): Promise<void> {
  await signInSam({
    UserInfo: [{ ParentClubKey: 'pc', ClubKey, MemberKey: 'sam' }],
    ...flags,
  });
  page = await showPage(SessionQuery, { SessionDetailsObj: { ...question, ...changes } });
}

function send(): void {
  const buttons: HTMLElement[] = [...page.nativeElement.querySelectorAll('.footer button')];
  // The send button is the last one in the footer. If there is no button, nothing is tapped and
  // the checks that follow fail.
  buttons.at(-1)?.click();
}
