import { inject, Injectable } from '@angular/core';
import type { KeyedRecords } from '../lists/keyed-records.ts';
import { SharedServices } from '../settings/shared-services.ts';
import { WebRequests } from './web-requests.ts';

/** A conversation that a member starts with the club. */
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

/** Records by their keys, as the service sends them, or a list in which each has its `Key`. */
type Children<T> = KeyedRecords<T> | readonly T[];

/** A message from the member who started the conversation. */
export interface HelpDeskRequest {
  readonly Key?: string;
  readonly ReqMsg: string;
  readonly CreatedAt: number;
  readonly Username: string;
  readonly IsActive?: boolean;
  readonly Response?: Children<HelpDeskResponse>;
}

/** A reply to a member's message. */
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
  /** Undefined for a new conversation until the service has listed it. */
  readonly Key?: string;
  readonly Request?: Children<HelpDeskRequest>;
}

/** Identifies a conversation. For a reply, it also contains the reply's text. */
export interface HelpDeskReplyInfo extends HelpDeskResponse {
  readonly ParentClubKey: string;
  readonly Userkey: string;
  readonly chatKey: string;
  readonly isAdmin: boolean;
  readonly ProfileImgUrl: string;
  /** Key of the latest request in the conversation. */
  readonly ReqKey: string;
}

/** Conversations between members and their club. The node service stores them. */
@Injectable({ providedIn: 'root' })
export class HelpDeskService {
  private readonly web = inject(WebRequests);

  async conversations(member: ChatOtherInfo): Promise<readonly HelpDeskConversation[]> {
    const response = await this.web.post<{ readonly data?: unknown } | null>(
      addressOf('listposts'),
      member,
    );
    if (!Array.isArray(response?.data)) throw new Error('The help desk sent no list');
    return response.data as HelpDeskConversation[];
  }

  startConversation(conversation: ChatOtherInfo, request: HelpDeskRequest): Promise<void> {
    const { VenueKey, VenueName } = conversation;
    return this.web.postIgnoringResponse(addressOf('send'), {
      OtherInfo: conversation,
      ChatObj: request,
      Venues: [{ VenueKey, VenueName }],
    });
  }

  /** Sends another message from the member who started the conversation. */
  addRequest(conversation: HelpDeskReplyInfo, request: HelpDeskRequest): Promise<void> {
    const body = { OtherInfo: conversation, ChatObj: request };
    return this.web.postIgnoringResponse(addressOf('sendmembermsg'), body);
  }

  reply(reply: HelpDeskReplyInfo): Promise<void> {
    return this.web.postIgnoringResponse(addressOf('reply'), reply);
  }

  close(conversation: HelpDeskReplyInfo): Promise<void> {
    return this.web.postIgnoringResponse(addressOf('statuschange'), {
      ...conversation,
      chatstatus: 'closed',
    });
  }
}

function addressOf(operation: string): string {
  return `${SharedServices.getTempNodeUrl()}/posts/chat/${operation}`;
}
