import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { allowFailure } from '../../../testing/failures.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, showPage } from '../../../testing/screen.ts';
import { settled } from '../../../testing/settled.ts';
import { holdTournament, openPath } from '../../../testing/tournament.ts';
import { answerRequests, emailAction, type SentRequest } from '../../../testing/web-answers.ts';
import { ContactByMember } from './contact-by-member.ts';

const mailAction = emailAction('SessionQueryMail/');

let family: PayingFamily;
let page: ComponentFixture<ContactByMember>;
let sent: readonly SentRequest[];

const field = <E extends HTMLElement>(selector: string) =>
  (page.nativeElement as HTMLElement).querySelector<E>(selector)!;
const message = () => field<HTMLTextAreaElement>('textarea').value;
const send = () => field('.foot .button:last-child').click();

async function open(TournamentKey = 'open'): Promise<void> {
  page = await showPage(ContactByMember, { TournamentKey });
}

beforeEach(async () => {
  sent = answerRequests({ [mailAction]: 'Success' });
  family = new PayingFamily();
  holdTournament(family);
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
});

it('sends a question that is prepared and signed', async () => {
  await open();
  expect(message()).toMatch(
    /^Dear Riverside, \n\nI would like to know more about Junior Open, scheduled on \w{3}, \d+\w\w \w{3} at Riverside Hall, Reading\n\n\nThanks,\nSam Hartley\nPh: 07700900101\nsam@club.example$/,
  );
  await enter('input', 'Rackets');
  send();
  await vi.waitFor(() => expect(family.opened).toEqual([['back']]));
  const form = new URLSearchParams(String(sent[0]?.body));
  expect(Object.fromEntries(form)).toMatchObject({
    ToEmail: 'tennis@qrn.example',
    ToName: 'Riverside',
    Subject: 'Rackets',
    Type: 'Rackets',
    CCName: 'Rackets',
    MemberName: 'Sam Hartley',
    ActivityCategoryKey: 'juniors',
    Date: '',
  });
  expect(form.getAll('CCEmail[]')).toHaveLength(2);
});

it('follows the tournament until the member writes', async () => {
  await open();
  family.database.records.write(`${openPath}/TournamentName`, 'Spring Open');
  await settled(page);
  expect(message().match(/Spring Open|Thanks/g)).toEqual(['Spring Open', 'Thanks']);
  await enter('textarea', 'Is there lunch?');
  family.database.records.write(`${openPath}/TournamentName`, 'Summer Open');
  await settled(page);
  expect(message()).toBe('Is there lunch?');
});

it('keeps a question that could not be sent', async () => {
  allowFailure('The mail was not sent');
  answerRequests({ [mailAction]: new Response('', { status: 500 }) });
  await open();
  await enter('textarea', 'Is there lunch?');
  send();
  await vi.waitFor(() =>
    expect(document.querySelector('.toast')?.textContent).toContain('could not be sent'),
  );
  expect([message(), family.opened]).toEqual(['Is there lunch?', []]);
});

it('has nobody to write to without a tournament', async () => {
  await open('');
  expect(field('main').textContent).toContain('No tournament chosen');
});
