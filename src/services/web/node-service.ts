import { inject, Injectable } from '@angular/core';
import { SharedServices } from '../settings/shared-services.ts';
import { WebRequests } from './web-requests.ts';

/** The club's group sessions by venue. */
export interface SessionHistory {
  readonly clubDetails?: readonly {
    readonly sessionDetails?: { readonly sessions?: readonly unknown[] };
  }[];
}

export interface SchoolSessionHistory {
  readonly schoolSessions?: readonly unknown[];
}

export interface HolidayCampHistory {
  readonly holidayCamps?: readonly unknown[];
}

/** The platform's node service. */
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

  private history<Answer>(
    kind: string,
    parentClubKey: string,
    memberKey: string,
    filter = {},
  ): Promise<Answer> {
    return this.web.post(`${SharedServices.getTempNodeUrl()}/${kind}/history`, {
      parentCLubKey: parentClubKey, // the service spells it so
      loggedInType: 'admin',
      loggedInKey: memberKey,
      ...filter,
    });
  }
}
