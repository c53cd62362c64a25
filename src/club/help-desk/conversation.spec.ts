import type {
  HelpDeskConversation,
  HelpDeskRequest,
} from '../../services/web/help-desk-service.ts';
import { newestFirst } from './conversation.ts';

const request = (ReqMsg: string, CreatedAt: number, ...answers: string[]): HelpDeskRequest => ({
  ...{ ReqMsg, CreatedAt, Username: 'Sam' },
  Response: Object.fromEntries(
    answers.map((ansmsg, index) => [
      `answer ${index}`,
      { ansmsg, repliedAt: CreatedAt + 1 + index, Username: 'Joan' },
    ]),
  ),
});

const conversation = (Subject: string, UpdatedAt: number, ...requests: HelpDeskRequest[]) =>
  ({
    ...{ Key: Subject, Subject, UpdatedAt, ParentClubKey: 'pc', Userkey: 'login', Username: 'Sam' },
    Chat_Status: 'active',
    Request: Object.fromEntries(requests.map((one, index) => [`request ${index}`, one])),
  }) satisfies HelpDeskConversation;

it.each([
  { when: 'it has no answer', requests: [request('Open?', 10)], last: ['Sam', 'Open?', 10] },
  {
    when: 'it has two',
    requests: [request('Open?', 10, 'Yes.', 'From nine.')],
    last: ['Joan', 'From nine.', 12],
  },
  {
    when: 'only an earlier one has',
    requests: [request('Open?', 10, 'Yes.'), request('Thanks.', 20)],
    last: ['Sam', 'Thanks.', 20],
  },
  { when: 'there is none', requests: [], last: [undefined, undefined, undefined] },
])('the last message is that of the last request, when $when', ({ requests, last }) => {
  const [listed] = newestFirst([conversation('Café', 1, ...requests)]);
  expect([listed?.lastconveruser, listed?.lastmsg, listed?.lastconversion]).toEqual(last);
});

it('the newest change comes first, and the same moment keeps its order', () => {
  const listed = newestFirst([
    conversation('old', 1),
    conversation('new', 3),
    conversation('one', 2),
    conversation('other', 2),
  ]);
  expect(listed.map(({ Subject }) => Subject)).toEqual(['new', 'one', 'other', 'old']);
});

it('requests and answers have their keys, also when they are listed again', () => {
  const once = newestFirst([conversation('Café', 1, request('Open?', 10, 'Yes.'))]);
  expect(once[0]?.Request[0]).toMatchObject({ Key: 'request 0', Response: [{ Key: 'answer 0' }] });
  expect(newestFirst(once)).toEqual(once);
});
