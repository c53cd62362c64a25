/*
 * Drives the page for writing to a coach through its inputs and buttons, with mocked requests and
 * a family that is signed in. The tests compare the requests that were sent, the toasts, the pages
 * opened and the number of times the member was asked about a missing subject. `beforeEach` resets
 * the mocks and the count, and each test then opens the page with its own inputs.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { coachesPath } from '../../club/coach/coach-record.ts';
import { coachMail } from '../../club/mail/coach-mail.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import {
  emailEndpoint,
  mockRequests,
  parseForm,
  type SentRequest,
} from '../../testing/mock-requests.ts';
import { PayingFamily } from '../../testing/paying-family.ts';
import { enter, showPage, texts, toasts } from '../../testing/screen.ts';
import { waitUntilStable } from '../../testing/wait-until-stable.ts';
import { CoachMail } from './coach-mail.ts';

const mailAction = emailEndpoint('CoachEmail/');
const ben = { FirstName: 'Ben', LastName: 'Okoro', EmailID: 'ben@qrn.example' };
const mail = coachMail(ben, { FirstName: 'Sam' }, { ParentClubName: 'QRN' });

let family: PayingFamily;
let page: ComponentFixture<CoachMail>;
let sent: readonly SentRequest[];
/**
 * What the mocked question returns: true to send, false to go back to the email, undefined if it
 * was closed.
 */
let answer: boolean | undefined;
let questions: number;

/**
 * Searches the page that `open` showed last, so `open` has to run first.
 */
const find = <E extends HTMLElement>(selector: string) =>
  (page.nativeElement as HTMLElement).querySelector<E>(selector);
const message = () => find<HTMLTextAreaElement>('textarea')!.value;
const tapSend = () => find('.footer .button:last-child')!.click();

async function open(inputs: object = { mail, asksForSubject: true }): Promise<void> {
  page = await showPage(CoachMail, inputs);
}

// The providers must be registered before the first `inject`, because the testing module can't be
// configured after that.
beforeEach(async () => {
  sent = mockRequests({ [mailAction]: 'Success' });
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  questions = 0;
  // Counts the questions instead of showing them, so a test can also prove that none was asked.
  vi.spyOn(TestBed.inject(Overlays), 'choose').mockImplementation(async () => {
    questions++;
    return answer;
  });
});

it('sends the edited email, and only once after a double tap', async () => {
  await open();
  expect(message()).toBe('Dear Ben Okoro\n\n\nThanks,\nSam\nPh: \n');
  await enter('input', 'Rackets');
  await enter('textarea', 'Dear Ben,\n\nrent & strings?');
  tapSend();
  // The second tap comes before the first request has finished.
  tapSend();
  await waitUntilStable(page);
  expect(sent).toHaveLength(1);
  const written = { ...mail, Subject: 'Rackets', Message: 'Dear Ben,\n\nrent & strings?' };
  // Compares entries rather than objects, so the order of the form's fields counts too.
  expect(Object.entries(parseForm(sent[0]))).toEqual(Object.entries(written));
  expect([toasts(), questions]).toEqual([['Mail sent successfully.'], 0]);
  expect(family.opened).toEqual([['back']]);
});

// A row without `answer` leaves it undefined. The subject of two spaces counts as missing but is
// sent untrimmed, and the last row sends the empty subject of the original email without asking.
it.each([
  {
    when: 'the member confirms it',
    asksForSubject: true,
    answer: true,
    asked: 1,
    subjects: ['  '],
  },
  {
    when: 'the member wants to add one',
    asksForSubject: true,
    answer: false,
    asked: 1,
    subjects: [],
  },
  {
    when: 'the question is closed',
    asksForSubject: true,
    answer: undefined,
    asked: 1,
    subjects: [],
  },
  { when: 'the page has no field for it', asksForSubject: false, asked: 0, subjects: [''] },
])('number of emails sent without a subject if $when: $subjects.length', async (row) => {
  answer = row.answer;
  await open({ mail, asksForSubject: row.asksForSubject });
  if (row.asksForSubject) await enter('input', '  ');
  await enter('textarea', '');
  tapSend();
  await waitUntilStable(page);
  const subjects = sent.map((request) => parseForm(request)['Subject']);
  expect([subjects, questions]).toEqual([row.subjects, row.asked]);
  // The page goes back once for an email that was sent, and stays open otherwise.
  expect(family.opened).toHaveLength(row.subjects.length);
});

it('shows an error and keeps the text if the email was not sent', async () => {
  allowLoggedError('The email was not sent');
  // Replaces the successful answer from `beforeEach` with a server error.
  mockRequests({ [mailAction]: new Response('', { status: 500 }) });
  await open();
  await enter('input', 'Rackets');
  await enter('textarea', 'Which strings?');
  tapSend();
  await waitUntilStable(page);
  expect(toasts()).toEqual(["We couldn't send the email. Please try again."]);
  expect([message(), family.opened]).toEqual(['Which strings?', []]);
});

it('first asks which coach, and leaves out those without an email address', async () => {
  // Both coaches are active and belong to the same club, so the missing email address is the only
  // relevant difference between them.
  const works = { IsActive: true, Club: { riverside: { ClubKey: 'riverside' } } };
  const ana = { ...works, FirstName: 'Ana', LastName: 'Ruiz' };
  family.database.records.write(coachesPath('pc'), { ana, ben: { ...works, ...ben } });
  // Without `mail`, the page shows the list of coaches instead of the form.
  await open({});
  expect(texts('.card b')).toEqual(['Ben Okoro']);
  find('.card')!.click();
  await waitUntilStable(page);
  expect(family.opened).toMatchObject([
    ['Sendemail', { CoachDetails: { ToEmail: 'ben@qrn.example' } }],
  ]);
});
