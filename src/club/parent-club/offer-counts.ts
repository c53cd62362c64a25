/*
 * Counts the entries in three responses of the web service, one request per call, with nothing
 * cached. A missing list counts as 0, while a failed request rejects and reaches the caller.
 */
import { inject, Injectable } from '@angular/core';
import { NodeService } from '../../services/web/node-service.ts';
import type { PersonKeys } from '../member/person-record.ts';

/** How many sessions and camps the parent club offers. */
@Injectable({ providedIn: 'root' })
export class OfferCounts {
  private readonly node = inject(NodeService);

  async groupSessions({ parentClubKey, memberKey }: PersonKeys): Promise<number> {
    const { clubDetails = [] } = await this.node.sessionHistory(parentClubKey, memberKey);
    // Adds up the sessions of all clubs: two clubs with 2 and 3 sessions and one without details
    // give 5.
    return clubDetails.flatMap(({ sessionDetails }) => sessionDetails?.sessions ?? []).length;
  }

  async schoolSessions({ parentClubKey, memberKey }: PersonKeys): Promise<number> {
    const { schoolSessions } = await this.node.schoolSessionHistory(parentClubKey, memberKey);
    return schoolSessions?.length ?? 0;
  }

  async holidayCamps({ parentClubKey, memberKey }: PersonKeys): Promise<number> {
    const { holidayCamps } = await this.node.holidayCampHistory(parentClubKey, memberKey);
    return holidayCamps?.length ?? 0;
  }
}
