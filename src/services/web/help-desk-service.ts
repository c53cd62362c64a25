import { inject, Injectable } from '@angular/core';
import type { KeyedRecords } from '../lists/keyed-records.ts';
import { SharedServices } from '../settings/shared-services.ts';
import { WebRequests } from './web-requests.ts';

/** A conversation as the member begins it. */
export interface ChatOtherInfo {
  readonly ParentClubKey: string;
  readonly VenueKey: string;
  readonly VenueName: string;
  /** The key of the member's login. */
  readonly Userkey: string;
  readonly Username: string;
  readonly ProfileImgUrl: string;
  readonly Subject: string;
  readonly AssignedTo: string;
  readonly Status: 'unread';
  readonly Chat_Status: 'active' | 'closed';
  readonly CreatedAt: number;
  readonly UpdatedAt: number;
}

/** By their keys, as the service lists them, or in order, each with its key. */
type Children<T> = KeyedRecords<T> | readonly T[];

/** What the member who has begun a conversation writes in it. */
export interface HelpDeskRequest {
  readonly Key?: string;
  readonly ReqMsg: string;
  readonly CreatedAt: number;
  readonly Username: string;
  readonly IsActive?: boolean;
  readonly Response?: Children<HelpDeskResponse>;
}

/** What somebody answers to a request. */
export interface HelpDeskResponse {
  readonly Key?: string;
  readonly ansmsg: string;
  readonly repliedAt: number;
  readonly Username: string;
}

export interface HelpDeskConversation extends Pick<
  ChatOtherInfo,
  'ParentClubKey' | 'Userkey' | 'Username' | 'Subject' | 'Chat_Status' | 'UpdatedAt'
> {
  /** One that was sent a moment ago has none yet. */
  readonly Key?: string;
  readonly Request?: Children<HelpDeskRequest>;
}

/** Which conversation something is about and, for an answer, the answer itself. */
export interface HelpDeskReplyInfo extends HelpDeskResponse {
  readonly ParentClubKey: string;
  readonly Userkey: string;
  readonly chatKey: string;
  readonly isAdmin: boolean;
  readonly ProfileImgUrl: string;
  /** The last request of the conversation. */
  readonly ReqKey: string;
}

/** The conversations of members with their club, which the node service keeps. */
@Injectable({ providedIn: 'root' })
export class HelpDeskService {
  private readonly web = inject(WebRequests);

  async conversations(member: ChatOtherInfo): Promise<readonly HelpDeskConversation[]> {
    const answer = await this.web.post<{ readonly data?: unknown } | null>(
      addressOf('listposts'),
      member,
    );
    if (!Array.isArray(answer?.data)) throw new Error('The help desk gave no list');
    return answer.data as HelpDeskConversation[];
  }

  /** Begins a conversation. */
  begin(conversation: ChatOtherInfo, request: HelpDeskRequest): Promise<void> {
    const { VenueKey, VenueName } = conversation;
    return this.web.tell(addressOf('send'), {
      OtherInfo: conversation,
      ChatObj: request,
      Venues: [{ VenueKey, VenueName }],
    });
  }

  /** Adds a request of the member who has begun the conversation. */
  addRequest(conversation: HelpDeskReplyInfo, request: HelpDeskRequest): Promise<void> {
    const body = { OtherInfo: conversation, ChatObj: request };
    return this.web.tell(addressOf('sendmembermsg'), body);
  }

  answer(reply: HelpDeskReplyInfo): Promise<void> {
    return this.web.tell(addressOf('reply'), reply);
  }

  close(conversation: HelpDeskReplyInfo): Promise<void> {
    return this.web.tell(addressOf('statuschange'), { ...conversation, chatstatus: 'closed' });
  }
}

function addressOf(operation: string): string {
  return `${SharedServices.getTempNodeUrl()}/posts/chat/${operation}`;
}
