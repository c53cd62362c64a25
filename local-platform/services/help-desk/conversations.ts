/*
 * Keeps the help desk's conversations under one path, each with its requests and their responses.
 * start creates a conversation, and later messages go through addMessage, which accepts them only
 * while the status is active. No timer runs for the club's reply: list adds it if it is due when
 * the member looks. The delay counts from UpdatedAt, which later messages, replies and changes of
 * status renew.
 */
import type {
  HelpDeskReplyInfo,
  HelpDeskRequest,
  HelpDeskResponse,
} from '../../../src/services/web/help-desk-service.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import type { Endpoint, Endpoints, ServiceResponse } from '../endpoint.ts';
import { type Fields, fieldsOf, textOf } from '../fields.ts';
import { clubName } from '../people.ts';

export const helpDeskPath = 'LocalPlatform/HelpDesk';

/** Milliseconds until the club replies. */
const REPLY_DELAY_MS = 5_000;

const list: Endpoint = ({ body }, { database }) => {
  const { ParentClubKey, Userkey } = fieldsOf(body);
  // A function, because the records are read twice: once to find conversations that are due a
  // reply, and again to return them with it. Key comes last, so it wins over a saved field of that
  // name.
  const own = () =>
    Object.entries(fieldsOf(database.read(helpDeskPath)))
      .map(([Key, conversation]): Fields => ({ ...fieldsOf(conversation), Key }))
      .filter((one) => one['ParentClubKey'] === ParentClubKey && one['Userkey'] === Userkey);
  for (const conversation of own()) replyAsClub(database, conversation);
  return { body: { data: own() } };
};

/** Simulates a reply from the club's office, if the member has waited long enough. */
function replyAsClub(database: RecordTree, conversation: Fields): void {
  // Only the last request can get a reply. Without requests, reqKey is undefined and nothing is
  // added.
  const [reqKey, request] = Object.entries(fieldsOf(conversation['Request'])).at(-1) ?? [];
  const repliedAt = Number(conversation['UpdatedAt']) + REPLY_DELAY_MS;
  // One response of any kind ends the wait, so calling list again doesn't add another.
  const isWaiting = conversation['Chat_Status'] === 'active' && !fieldsOf(request)['Response'];
  if (!reqKey || !isWaiting || repliedAt > Date.now()) return;
  // The reply carries the time when it was due, not the time of the call. For an UpdatedAt of
  // 10,000 that is 15,000, even if the member looks an hour later.
  const path = `${helpDeskPath}/${textOf(conversation['Key'])}`;
  const club = clubName(database, textOf(conversation['ParentClubKey']));
  database.push(`${path}/Request/${reqKey}/Response`, {
    ansmsg: "Thank you for your message. We're looking into it and will get back to you soon.",
    repliedAt,
    Username: `${club} office`,
  } satisfies HelpDeskResponse);
  database.merge(path, { UpdatedAt: repliedAt });
}

const start: Endpoint = ({ body }, { database }) => {
  const { OtherInfo, ChatObj } = fieldsOf(body);
  const { ParentClubKey, Userkey, Subject } = fieldsOf(OtherInfo);
  if (!ParentClubKey || !Userkey || !Subject)
    return failure(400, 'A member and a subject are required');
  // The conversation has to be saved first, because its new key is part of the path for the first
  // request.
  const key = database.push(helpDeskPath, fieldsOf(OtherInfo));
  database.push(`${helpDeskPath}/${key}/Request`, ChatObj as HelpDeskRequest);
  return success;
};

/** Adds a member's message or a reply, unless the conversation is closed. */
function addMessage(
  database: RecordTree,
  { chatKey }: Fields,
  list: string,
  message: HelpDeskRequest | HelpDeskResponse,
): ServiceResponse {
  const path = `${helpDeskPath}/${textOf(chatKey)}`;
  const { Chat_Status } = fieldsOf(database.read(path));
  // An unknown chatKey has no status, so it gets the same answer as a closed conversation.
  if (Chat_Status !== 'active') return failure(400, 'This conversation is closed.');
  // The list is either Request or the Response list within one request.
  database.push(`${path}/${list}`, message);
  database.merge(path, { UpdatedAt: Date.now() });
  return success;
}

const addRequest: Endpoint = ({ body }, { database }) => {
  const { OtherInfo, ChatObj } = fieldsOf(body);
  return addMessage(database, fieldsOf(OtherInfo), 'Request', ChatObj as HelpDeskRequest);
};

const addReply: Endpoint = ({ body }, { database }) => {
  const { ReqKey, ansmsg, repliedAt, Username } = body as HelpDeskReplyInfo;
  // The body also holds the keys that say where the reply belongs, so only the reply's own fields
  // are saved.
  const reply = { ansmsg, repliedAt, Username } satisfies HelpDeskResponse;
  return addMessage(database, fieldsOf(body), `Request/${ReqKey}/Response`, reply);
};

const changeStatus: Endpoint = ({ body }, { database }) => {
  const { chatKey, chatstatus } = fieldsOf(body);
  const path = `${helpDeskPath}/${textOf(chatKey)}`;
  // Without this test, the merge would write a status for a conversation that doesn't exist.
  if (!database.read(`${path}/Chat_Status`))
    return failure(404, "We can't find this conversation.");
  // Only the status active lets in new messages, so sending it for a closed conversation opens
  // that again.
  database.merge(path, { Chat_Status: textOf(chatstatus), UpdatedAt: Date.now() });
  return success;
};

const success: ServiceResponse = { body: { data: 'Success' } };

function failure(status: number, message: string): ServiceResponse {
  return { status, body: { data: null, message } };
}

export const helpDesk: Endpoints = {
  'POST /posts/chat/listposts': list,
  'POST /posts/chat/send': start,
  'POST /posts/chat/sendmembermsg': addRequest,
  'POST /posts/chat/reply': addReply,
  'POST /posts/chat/statuschange': changeStatus,
};
