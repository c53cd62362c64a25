/*
 * Tests the help desk over HTTP, first with a conversation from its first message until it is
 * closed, then with the club's simulated reply. One platform serves all the tests, so records last
 * from one test to the next, and the reply tests therefore write their own conversation over the
 * whole help desk before they list it.
 */
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';
import type {
  HelpDeskRequest,
  HelpDeskResponse,
} from '../../../src/services/web/help-desk-service.ts';
import { type RunningPlatform, startPlatform } from '../../server.ts';
import { helpDeskPath } from './conversations.ts';

let platform: RunningPlatform;
beforeAll(async () => {
  // Port 0 lets the system pick a free port. The club's name is needed for the simulated reply,
  // which is signed "QRN office".
  platform = await startPlatform({
    port: 0,
    club: { ParentClub: { Type2: { pc: { ParentClubName: 'QRN' } } } },
  });
});
afterAll(() => platform.close());
afterEach(() => void vi.useRealTimers());

const member = { ParentClubKey: 'pc', Userkey: 'sam', Subject: 'Café', Chat_Status: 'active' };

async function post(operation: string, body: object) {
  const response = await fetch(`${platform.origin}/node/posts/chat/${operation}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
  return { status: response.status, data: (await response.json()).data };
}

const conversations = async (Userkey = 'sam') =>
  (await post('listposts', { ...member, Userkey })).data;

it('saves messages and replies until the conversation is closed', async () => {
  const request = { ReqMsg: 'Open?', CreatedAt: 1, Username: 'Sam' };
  // With UpdatedAt set to now, the simulated reply isn't due for five seconds and doesn't mix with
  // the reply sent below.
  await post('send', { OtherInfo: { ...member, UpdatedAt: Date.now() }, ChatObj: request });
  expect(await conversations('priya')).toEqual([]);
  // The database creates the keys of the conversation and its request, so the test has to read
  // them from the list.
  const [{ Key: chatKey, Request }] = await conversations();
  const about = { ...member, chatKey, ReqKey: Object.keys(Request)[0] };

  const reply = { ansmsg: 'Yes.', repliedAt: 2, Username: 'Joan' };
  expect((await post('reply', { ...about, ...reply })).status).toBe(200);
  const thanks = { OtherInfo: about, ChatObj: { ...request, ReqMsg: 'Thanks.' } };
  expect((await post('sendmembermsg', thanks)).status).toBe(200);
  const [first, second] = Object.values((await conversations())[0].Request) as HelpDeskRequest[];
  expect(Object.values(first!.Response!)).toEqual([reply]);
  expect(second).toEqual(thanks.ChatObj);

  await post('statuschange', { ...about, chatstatus: 'closed' });
  expect(await conversations()).toMatchObject([{ Chat_Status: 'closed' }]);
  expect((await post('sendmembermsg', thanks)).status).toBe(400);
  expect((await post('statuschange', { chatKey: '', chatstatus: 'closed' })).status).toBe(404);
});

it.each([
  { does: 'replies after a few seconds', secondsAgo: 6, status: 'active', replies: ['QRN office'] },
  { does: "doesn't reply at once", secondsAgo: 1, status: 'active', replies: [] },
  { does: "doesn't reply in a closed conversation", secondsAgo: 6, status: 'closed', replies: [] },
])('the club $does', async ({ secondsAgo, status, replies }) => {
  // Only the date is faked. It stands still for the test, while the real timers remain for the
  // HTTP requests.
  vi.useFakeTimers({ toFake: ['Date'] });
  // After 6 seconds, a delay of 5 seconds ended 1 second ago and the reply is due. After 1 second,
  // it is still 4 seconds away.
  const UpdatedAt = Date.now() - secondsAgo * 1000;
  const conversation = { ...member, Userkey: 'leo', Chat_Status: status, UpdatedAt };
  platform.database.write(helpDeskPath, {
    one: { ...conversation, Request: { r: { ReqMsg: 'Open?' } } },
  });
  // Listing adds the reply, so the second call also shows that it isn't added twice.
  await conversations('leo');
  const [{ Request }] = await conversations('leo');
  const responses = Object.values(Request.r.Response ?? {}) as HelpDeskResponse[];
  expect(responses.map(({ Username }) => Username)).toEqual(replies);
});
