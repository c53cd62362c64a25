import { inject, Injectable } from '@angular/core';
import { combineLatest, defer, EMPTY, map, type Observable, of } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import {
  type MonthlyMembershipAmounts,
  NestMembership,
} from '../../services/web/nest/nest-membership.ts';
import { NodeService } from '../../services/web/node-service.ts';
import { type ReportedMembership, withMemberships } from './current-memberships.ts';
import type { MembershipHolder, MemberWithMembership } from './member-with-membership.ts';
import type { MembershipGateway } from './payment/membership-gateway.ts';
import {
  assignedMembershipsPath,
  type HeldMembership,
  type MembershipAssigned,
  type VenueKeys,
  venueOf,
} from './membership-record.ts';
import {
  type MembershipSetup,
  type MembershipSetupEntry,
  membershipSetupPath,
} from './membership-setup.ts';

export interface FamilyMemberships {
  /** The active ones, sorted by the members' keys. */
  readonly held: readonly HeldMembership[];
  readonly setup: MembershipSetup;
}

/** The memberships of a family, for all pages that need them. Who has no venue has none. */
@Injectable({ providedIn: 'root' })
export class Memberships {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestMembership);
  private readonly node = inject(NodeService);

  /** What the family holds and its venue sells, as the records change. */
  ofFamily(venue: VenueKeys, memberKeys: readonly string[]): Observable<FamilyMemberships> {
    if (!venue.parentClubKey || !venue.clubKey || !memberKeys.length) return EMPTY;
    return combineLatest({
      held: combineLatest(
        [...memberKeys].sort().map((memberKey) => this.active(venue, memberKey)),
      ).pipe(map((ofEach) => ofEach.flat())),
      setup: this.firebase
        .live<MembershipSetup>(membershipSetupPath(venue))
        .pipe(map((setup) => setup ?? {})),
    });
  }

  /**
   * The members with what the platform says that each of them holds now, asked once. It fails where
   * the platform doesn't say it: nobody may seem to hold nothing then, and choose a second one.
   */
  current(members: readonly MemberWithMembership[]): Observable<MemberWithMembership[]> {
    const [{ ParentClubKey = '', ClubKey = '' } = {}] = members;
    if (!ParentClubKey || !ClubKey) return of([...members]);
    const keys = members.map(({ MemberKey }) => MemberKey);
    return defer(async () => {
      const answer = await this.nest.info<ReportedMembership>(keys, {
        clubKey: ClubKey,
        parentClubKey: ParentClubKey,
      });
      if (!answer?.data || Number(answer.status) !== 200) {
        throw new Error(`The memberships are not known: ${answer?.message}`);
      }
      return withMemberships(members, answer.data);
    });
  }

  /** What the venue sells, asked once. */
  typesOnSale(venue: VenueKeys): Observable<readonly MembershipSetupEntry[]> {
    return defer(async () => {
      const answer = await this.node.membershipTypes<MembershipSetupEntry>(venue);
      return answer?.eachMembershipDetails ?? [];
    });
  }

  /** The type of a membership, also where it isn't sold any more; none where it is not known. */
  typeOf(venue: VenueKeys, setupKey: string): Observable<MembershipSetupEntry | undefined> {
    return defer(async () => {
      const answer = await this.node.membershipTypes<MembershipSetupEntry>(venue, setupKey);
      const type = answer?.particularMembership;
      return type && { ...type, ActivityCode: type.ActivityCode || '_blank' };
    });
  }

  /** The venue's ways to pay for memberships of an activity, or of none ("_blank"), asked once. */
  gateways(activityCode: string, venue: VenueKeys): Observable<readonly MembershipGateway[]> {
    return defer(async () => {
      const answer = await this.nest.gateways<MembershipGateway>(activityCode, venue);
      return Number(answer?.status) === 200 ? (answer?.data ?? []) : [];
    });
  }

  /** What a card would pay for a monthly membership, at once and later, asked once. */
  monthlyAmounts(holder: MembershipHolder): Observable<MonthlyMembershipAmounts | null> {
    const { clubKey, parentClubKey } = venueOf(holder);
    return defer(async () => {
      const answer = await this.nest.monthlyAmounts({
        membershipAssignedKey: holder.membership.MembershipAssignedKey,
        memberKey: holder.MemberKey,
        clubKey,
        parentClubKey,
      });
      return answer?.data ?? null;
    });
  }

  private active(venue: VenueKeys, MemberKey: string): Observable<HeldMembership[]> {
    return this.firebase
      .getAll<MembershipAssigned>(assignedMembershipsPath(venue, MemberKey))
      .pipe(
        map((records) =>
          records
            .filter(({ IsActive }) => IsActive === true)
            .map(({ $key, ...membership }) => ({ ...membership, MemberKey, Key: $key })),
        ),
      );
  }
}
