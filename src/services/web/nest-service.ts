import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { WebRequests } from './web-requests.ts';

/** How the nest service answers, also when it refuses. */
export interface NestResponse<T = unknown> {
  /** 200 when the request went through. */
  readonly status: number;
  /** "SUCCESS" when a payment or booking went through. */
  readonly type?: string;
  readonly data: T;
  /** For the member to read. */
  readonly message?: string;
}

/** The device that a member signed in on. */
export interface DeviceTokenRegistration {
  readonly platformType: 'ANDROID' | 'IOS' | '';
  readonly deviceToken: string;
  /** The e-mail address that the member signed in with. */
  readonly deviceDetails: string;
  readonly memberKey: string;
  readonly memberType: 'member';
  readonly parentclubKey: string;
  readonly appName: 'member';
}

/** A member's message to the club's administrators. */
export interface AdminPush {
  readonly parentClubKey: string;
  readonly memberKey: string;
  readonly messegeHeader: string;
  readonly messegeBody: string;
  readonly sentTo: 'admin';
}

/** How many sessions the club offers in an activity, and in each of its categories. */
export interface SessionCount {
  readonly ActivityKey: string;
  readonly ActivityName: string;
  readonly sessionCount: number;
  readonly category?: readonly {
    readonly ActivityCategoryKey: string;
    readonly ActivityCategoryName: string;
    readonly sessionCount: number;
  }[];
}

/** The address of a place whose position is asked for. */
export interface PlaceAddress {
  readonly clubKey: string;
  readonly clubName?: string;
  readonly firstLineAddress?: string;
  readonly postCode?: string;
  readonly state?: string;
  readonly city?: string;
  readonly country?: string;
}

/** Without a location where the address isn't known. */
export interface PlaceDetails {
  readonly clubKey: string;
  readonly MapDetails?: {
    readonly location?: { readonly lat?: number | string; readonly lng?: number | string };
  };
}

/** A mail about members, sent as a form in this order. */
export interface NotificationEmailRequest {
  readonly Members: readonly {
    readonly MemberKey?: string;
    readonly MemberName?: string;
    readonly MemberEmail?: string;
  }[];
  /** The logo that the mail shows. */
  readonly ImagePath?: string;
  readonly FromEmail: string;
  readonly FromName?: string;
  readonly ToEmail?: string;
  readonly ToName?: string;
  readonly CCName?: string;
  readonly CCEmail?: string;
  readonly Subject?: string;
  readonly Message?: string;
  readonly ReplyTo?: string;
}

/** Ends somebody's place in a monthly session, with its subscription. */
export interface MonthlyRemovalRequest {
  readonly SessionKey: string;
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  readonly CoachKey: string;
  readonly MemberKey: string;
  readonly MemberClubKey: string;
}

/** The platform's nest service. */
@Injectable({ providedIn: 'root' })
export class NestService {
  private readonly web = inject(WebRequests);
  private readonly address = clubSettings.production.nestURL;

  promotions<T>(parentClubKey: string): Promise<NestResponse<T>> {
    const query = new URLSearchParams({ parentclub: parentClubKey });
    return this.web.get(`${this.address}/superadmin/getparentclubpromotion?${query}`);
  }

  sessionCounts(parentClubKey: string): Promise<NestResponse<readonly SessionCount[] | null>> {
    const query = new URLSearchParams({ parentclub: parentClubKey });
    return this.web.get(`${this.address}/session/sessionmemberappcount?${query}`);
  }

  placeDetails(
    addressList: readonly PlaceAddress[],
  ): Promise<NestResponse<readonly PlaceDetails[] | null>> {
    return this.web.post(`${this.address}/location/getplacedetails`, { addressList });
  }

  async sendNotificationMail(mail: NotificationEmailRequest): Promise<void> {
    await this.web.postForm(`${this.address}/messeging/notificationemail`, mail);
  }

  /** A member's subscription to a monthly session; empty where the platform holds none. */
  monthlySubscription<T>(
    parentClubKey: string,
    sessionKey: string,
    memberKey: string,
  ): Promise<NestResponse<T>> {
    const query = new URLSearchParams({ parentClubKey, sessionKey, memberKey });
    return this.web.get(`${this.address}/session/getmembermonthlyses?${query}`);
  }

  /** The answer can be empty. */
  removeFromMonthlySession(request: MonthlyRemovalRequest): Promise<NestResponse | null> {
    return this.web.put(`${this.address}/session/removememberfrommonthly`, request);
  }

  /** The loyalty points that a member has. */
  loyaltyBalance(
    memberKey: string,
  ): Promise<NestResponse<{ readonly updatedBalance?: number | string } | null>> {
    return this.web.get(`${this.address}/loyalty/${memberKey}`);
  }

  registerDevice(device: DeviceTokenRegistration): Promise<NestResponse> {
    return this.web.post(`${this.address}/superadmin/device`, device);
  }

  publishPush(push: AdminPush): Promise<NestResponse> {
    return this.web.post(`${this.address}/pushnotification/publish`, push);
  }

  publishBulkPush(push: object): Promise<NestResponse> {
    return this.web.post(`${this.address}/pushnotification/publishbulkpush`, push);
  }
}
