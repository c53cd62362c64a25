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

/** A conversation as the pages show it: its requests and their answers in order. */
export interface ListedConversation extends HelpDeskConversation {
  readonly Request: ListedRequest[];
  /** Who has written last, what, and when. */
  readonly lastconveruser?: string;
  readonly lastmsg?: string;
  readonly lastconversion?: number;
}

/** By their last change; those of the same moment keep their order. */
export function newestFirst(conversations: readonly HelpDeskConversation[]): ListedConversation[] {
  return safeFlatMap(conversations, listed).sort((one, other) => other.UpdatedAt - one.UpdatedAt);
}

function listed(conversation: HelpDeskConversation): ListedConversation {
  const Request = inOrder(conversation.Request).map((request) => ({
    ...request,
    Response: inOrder(request.Response),
  }));
  return { ...conversation, Request, ...lastMessage(Request.at(-1)) };
}

/** Children in a list have their keys already. */
function inOrder<T extends object>(children?: KeyedRecords<T> | readonly T[]): T[] {
  return Array.isArray(children) ? children : recordsWithKeys(children as KeyedRecords<T>);
}

/** Only the last request counts, and what was answered to it. */
function lastMessage(request?: ListedRequest): Partial<ListedConversation> {
  if (!request) return {};
  const { Username, ansmsg, repliedAt } = request.Response.at(-1) ?? {
    ...request,
    ansmsg: request.ReqMsg,
    repliedAt: request.CreatedAt,
  };
  return { lastconveruser: Username, lastmsg: ansmsg, lastconversion: repliedAt };
}

/** As the member would begin it at this moment. */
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

/** What tells the club which conversation something belongs to. */
export function replyInfo(conversation: ListedConversation, repliedAt: number): HelpDeskReplyInfo {
  const { ParentClubKey, Userkey, Username, Key = '', Request } = conversation;
  return {
    ...{ ParentClubKey, Userkey, Username, chatKey: Key },
    isAdmin: false,
    ProfileImgUrl: '',
    ReqKey: Request.at(-1)?.Key ?? '',
    ansmsg: '',
    repliedAt,
  };
}
