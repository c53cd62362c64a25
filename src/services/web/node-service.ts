import { inject, Injectable } from '@angular/core';
import { SharedServices } from '../settings/shared-services.ts';
import { WebRequests } from './web-requests.ts';

/** The club's group sessions by venue. */
interface SessionHistory {
  readonly clubDetails?: readonly {
    readonly sessionDetails?: { readonly sessions?: readonly unknown[] };
  }[];
}

interface SchoolSessionHistory {
  readonly schoolSessions?: readonly unknown[];
}

interface HolidayCampHistory {
  readonly holidayCamps?: readonly unknown[];
}

/** A paid session. A monthly one lists each month that has been paid. */
export interface PaidSession extends PaidMonth {
  readonly FirstName?: string;
  readonly LastName?: string;
  readonly ClubKey?: string;
  readonly SessionName?: string;
  readonly CoachName?: string;
  readonly Term?: string;
  readonly isMonthlySes?: boolean;
  readonly MonthsPaidFor?: readonly PaidMonth[] | null;
}

export interface PaidMonth {
  /** "2024-03-05" */
  readonly TransactionDate?: string;
  readonly PaidBy?: string;
  readonly Days?: string;
  readonly StartTime?: string;
  readonly TotalFeesAmount?: string;
  readonly AmountPaid?: string;
  readonly MonthPaidFor?: string;
  readonly MonthNeedtoPay?: string;
}

/** The platform's node service: histories and types of membership. */
@Injectable({ providedIn: 'root' })
export class NodeService {
  private readonly web = inject(WebRequests);

  sessionHistory(parentClubKey: string, memberKey: string): Promise<SessionHistory> {
    return this.history('session', parentClubKey, memberKey);
  }

  schoolSessionHistory(parentClubKey: string, memberKey: string): Promise<SchoolSessionHistory> {
    return this.history('schoolsession', parentClubKey, memberKey, { filterType: 'present' });
  }

  holidayCampHistory(parentClubKey: string, memberKey: string): Promise<HolidayCampHistory> {
    return this.history('holidaycamp', parentClubKey, memberKey, { filterType: 'present' });
  }

  /** What the member has paid for the whole family's sessions. */
  async paidSessions(ParentClubKey: string, MemberKey: string): Promise<readonly PaidSession[]> {
    const response = await this.web.post<{
      readonly data?: readonly { readonly paid?: readonly PaidSession[] }[];
    } | null>(`${SharedServices.getTempNodeUrl()}/PaymentHistory/GroupSessions`, {
      ParentClubKey,
      MemberKey,
      CoachKey: 'All',
      VenueKey: 'All',
      StartDate: '',
      SelectedMonth: '',
    });
    return response?.data?.[0]?.paid ?? [];
  }

  /** All types of membership that a venue sells, or only the one with `selectedSetupKey`. */
  membershipTypes<Type>(
    { parentClubKey, clubKey }: { readonly parentClubKey: string; readonly clubKey: string },
    selectedSetupKey = '',
  ): Promise<{
    readonly eachMembershipDetails?: readonly Type[];
    readonly particularMembership?: Type;
  } | null> {
    return this.web.post(`${SharedServices.getTempNodeUrl()}/membership/description`, {
      parentCLubKey: parentClubKey, // the service's spelling
      clubKey,
      selectedSetupKey,
      memberkey: '',
    });
  }

  private history<History>(
    kind: string,
    parentClubKey: string,
    memberKey: string,
    filter = {},
  ): Promise<History> {
    return this.web.post(`${SharedServices.getTempNodeUrl()}/${kind}/history`, {
      parentCLubKey: parentClubKey, // the service's spelling
      loggedInType: 'admin',
      loggedInKey: memberKey,
      ...filter,
    });
  }
}
