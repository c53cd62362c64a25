import { type KeyedRecords, recordsWithKeys } from '../../services/lists/keyed-records.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import type {
  ChatOtherInfo,
  HelpDeskConversation,
  HelpDeskReplyInfo,
  HelpDeskRequest,
  HelpDeskResponse,
} from '../../services/web/help-desk-service.ts';
import type { StoredUser } from '../member/account/login-record.ts';

interface ListedRequest extends HelpDeskRequest {
  readonly Response: HelpDeskResponse[];
}

/** A conversation as the pages show it, with its requests and their replies in order. */
export interface ListedConversation extends HelpDeskConversation {
  readonly Request: ListedRequest[];
  /** Who wrote last, what, and when in epoch milliseconds. */
  readonly lastconveruser?: string;
  readonly lastmsg?: string;
  readonly lastconversion?: number;
}

/** Sorts by the latest change. Conversations with equal times keep their order. */
export function newestFirst(conversations: readonly HelpDeskConversation[]): ListedConversation[] {
  return safeFlatMap(conversations, toListed).sort((one, other) => other.UpdatedAt - one.UpdatedAt);
}

function toListed(conversation: HelpDeskConversation): ListedConversation {
  const Request = inOrder(conversation.Request).map((request) => ({
    ...request,
    Response: inOrder(request.Response),
  }));
  return { ...conversation, Request, ...lastMessage(Request.at(-1)) };
}

/** Children in a list already have their keys. */
function inOrder<T extends object>(children?: KeyedRecords<T> | readonly T[]): T[] {
  return Array.isArray(children) ? children : recordsWithKeys(children as KeyedRecords<T>);
}

/** The last reply to the last request, or that request if there is none. */
function lastMessage(request?: ListedRequest): Partial<ListedConversation> {
  if (!request) return {};
  const { Username, ansmsg, repliedAt } = request.Response.at(-1) ?? {
    ...request,
    ansmsg: request.ReqMsg,
    repliedAt: request.CreatedAt,
  };
  return { lastconveruser: Username, lastmsg: ansmsg, lastconversion: repliedAt };
}

export function newConversation(
  { $key, Name, UserInfo: [keys] }: StoredUser,
  Subject: string,
): ChatOtherInfo {
  const now = Date.now();
  return {
    ParentClubKey: keys?.ParentClubKey ?? '',
    VenueKey: keys?.ClubKey ?? '',
    VenueName: '',
    Userkey: $key,
    Username: Name,
    ProfileImgUrl: '',
    Subject,
    AssignedTo: '',
    Status: 'unread',
    Chat_Status: 'active',
    CreatedAt: now,
    UpdatedAt: now,
  };
}

/** Tells the help desk which conversation a message or a change belongs to. */
export function replyInfo(conversation: ListedConversation, repliedAt: number): HelpDeskReplyInfo {
  const { ParentClubKey, Userkey, Username, Key = '', Request } = conversation;
  return {
    ParentClubKey,
    Userkey,
    Username,
    chatKey: Key,
    isAdmin: false,
    ProfileImgUrl: '',
    ReqKey: Request.at(-1)?.Key ?? '',
    ansmsg: '',
    repliedAt,
  };
}
