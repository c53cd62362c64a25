/*
 * Checks how stored conversations become the list that pages show. The two builders make records
 * in the form of the database, with requests and replies as objects by key. `newestFirst` has to
 * turn these into lists, find the last message and sort the result.
 */
import type {
  HelpDeskConversation,
  HelpDeskRequest,
} from '../../services/web/help-desk-service.ts';
import { newestFirst } from './conversation.ts';

/**
 * Each reply comes one millisecond after the one before: a request at 10 with two replies has them
 * at 11 and 12.
 */
const request = (ReqMsg: string, CreatedAt: number, ...replies: string[]): HelpDeskRequest => ({
  ReqMsg,
  CreatedAt,
  Username: 'Sam',
  Response: Object.fromEntries(
    replies.map((ansmsg, index) => [
      `reply ${index}`,
      { ansmsg, repliedAt: CreatedAt + 1 + index, Username: 'Joan' },
    ]),
  ),
});

/**
 * The subject is also the key, so conversations in one test need different subjects.
 */
const conversation = (Subject: string, UpdatedAt: number, ...requests: HelpDeskRequest[]) =>
  ({
    Key: Subject,
    Subject,
    UpdatedAt,
    ParentClubKey: 'pc',
    Userkey: 'login',
    Username: 'Sam',
    Chat_Status: 'active',
    Request: Object.fromEntries(requests.map((one, index) => [`request ${index}`, one])),
  }) satisfies HelpDeskConversation;

it.each([
  {
    when: 'the last request has no reply',
    requests: [request('Open?', 10)],
    last: ['Sam', 'Open?', 10],
  },
  {
    when: 'the last request has two replies',
    requests: [request('Open?', 10, 'Yes.', 'From nine.')],
    last: ['Joan', 'From nine.', 12],
  },
  {
    when: 'only an earlier request has a reply',
    requests: [request('Open?', 10, 'Yes.'), request('Thanks.', 20)],
    last: ['Sam', 'Thanks.', 20],
  },
  { when: 'there are no requests', requests: [], last: [undefined, undefined, undefined] },
])('finds the last message when $when', ({ requests, last }) => {
  // Without requests the three fields aren't set at all, which reads as undefined here.
  const [listed] = newestFirst([conversation('Café', 1, ...requests)]);
  expect([listed?.lastconveruser, listed?.lastmsg, listed?.lastconversion]).toEqual(last);
});

it('sorts by the latest change, and keeps the order of equal times', () => {
  const listed = newestFirst([
    conversation('old', 1),
    conversation('new', 3),
    conversation('one', 2),
    conversation('other', 2),
  ]);
  expect(listed.map(({ Subject }) => Subject)).toEqual(['new', 'one', 'other', 'old']);
});

// The second run gets lists instead of objects by key. Adding keys to those again would replace
// "request 0" with a position in the list.
it('adds the keys of requests and replies, and keeps them if it runs again', () => {
  const once = newestFirst([conversation('Café', 1, request('Open?', 10, 'Yes.'))]);
  expect(once[0]?.Request[0]).toMatchObject({ Key: 'request 0', Response: [{ Key: 'reply 0' }] });
  expect(newestFirst(once)).toEqual(once);
});
