import { inject, Injectable } from '@angular/core';
import { combineLatest, defer, EMPTY, map, type Observable, switchMap, take } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import {
  type MonthlyMembershipAmounts,
  NestMembership,
} from '../../services/web/nest/nest-membership.ts';
import { NodeService } from '../../services/web/node-service.ts';
import {
  type ReportedMembership,
  type VenueMemberships,
  withMemberships,
} from './current-memberships.ts';
import type { MembershipHolder, MemberWithMembership } from './member-with-membership.ts';
import type { MembershipGateway } from './payment/membership-gateway.ts';
import {
  assignedMembershipsPath,
  familyVenues,
  type HeldMembership,
  type MembershipAssigned,
  type VenueKeys,
  venueOf,
} from './membership-record.ts';
import {
  type MembershipSetup,
  type MembershipSetupEntry,
  membershipSetupPath,
  type MembershipSetups,
} from './membership-setup.ts';

export interface FamilyMemberships {
  /** The active memberships, sorted by member key. */
  readonly held: readonly HeldMembership[];
  /** By the venue's key. */
  readonly setups: MembershipSetups;
}

@Injectable({ providedIn: 'root' })
export class Memberships {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestMembership);
  private readonly node = inject(NodeService);

  /** Emits again when a record changes. Never emits for a family without a venue. */
  ofFamily(members: readonly MemberWithMembership[]): Observable<FamilyMemberships> {
    const venues = familyVenues(members);
    if (!venues.length) return EMPTY;
    const keys = members.map(({ MemberKey }) => MemberKey).sort();
    return combineLatest({
      held: combineLatest(
        keys.flatMap((memberKey) => venues.map((venue) => this.active(venue, memberKey))),
      ).pipe(map((ofEach) => ofEach.flat())),
      setups: combineLatest(
        Object.fromEntries(venues.map((venue) => [venue.clubKey, this.setup(venue)])),
      ),
    });
  }

  /**
   * Adds each member's current membership. Emits once. Fails if the platform doesn't return the
   * memberships. Otherwise members would seem to have none, and could buy a second one.
   */
  current(members: readonly MemberWithMembership[]): Observable<MemberWithMembership[]> {
    const venues = familyVenues(members);
    const keys = members.map(({ MemberKey }) => MemberKey);
    return defer(async () =>
      withMemberships(members, await Promise.all(venues.map((venue) => this.atVenue(venue, keys)))),
    );
  }

  /** Emits once. */
  typesOnSale(venue: VenueKeys): Observable<readonly MembershipSetupEntry[]> {
    return defer(async () => {
      const response = await this.node.membershipTypes<MembershipSetupEntry>(venue);
      return response?.eachMembershipDetails ?? [];
    });
  }

  /** Emits once. Also finds types that are no longer on sale. Undefined if the type is unknown. */
  typeOf(venue: VenueKeys, setupKey: string): Observable<MembershipSetupEntry | undefined> {
    return defer(async () => {
      const response = await this.node.membershipTypes<MembershipSetupEntry>(venue, setupKey);
      const type = response?.particularMembership;
      return type && { ...type, ActivityCode: type.ActivityCode || '_blank' };
    });
  }

  /** The venue's payment methods for an activity's memberships. "_blank" means no activity. */
  gateways(activityCode: string, venue: VenueKeys): Observable<readonly MembershipGateway[]> {
    return defer(async () => {
      const response = await this.nest.gateways<MembershipGateway>(activityCode, venue);
      return Number(response?.status) === 200 ? (response?.data ?? []) : [];
    });
  }

  /**
   * What a card would pay for a monthly membership, now and each month. Emits once, and null if the
   * membership is no longer active.
   */
  monthlyAmounts(holder: MembershipHolder): Observable<MonthlyMembershipAmounts | null> {
    const { MemberKey: memberKey, membership } = holder;
    const { clubKey, parentClubKey } = venueOf(holder);
    const { MembershipAssignedKey: membershipAssignedKey } = membership;
    const path = `${assignedMembershipsPath(venueOf(holder), memberKey)}/${membershipAssignedKey}`;
    // The platform returns an error for a membership that has been removed.
    return this.firebase.live<boolean>(`${path}/IsActive`).pipe(
      take(1),
      switchMap(async (isActive) => {
        if (isActive !== true) return null;
        const keys = { membershipAssignedKey, memberKey, clubKey, parentClubKey };
        return (await this.nest.monthlyAmounts(keys))?.data ?? null;
      }),
    );
  }

  private async atVenue(venue: VenueKeys, keys: readonly string[]): Promise<VenueMemberships> {
    const response = await this.nest.info<ReportedMembership>(keys, venue);
    if (!response?.data || Number(response.status) !== 200) {
      throw new Error(`Couldn't load the memberships: ${response?.message}`);
    }
    return { ClubKey: venue.clubKey, info: response.data };
  }

  private setup(venue: VenueKeys): Observable<MembershipSetup> {
    return this.firebase
      .live<MembershipSetup>(membershipSetupPath(venue))
      .pipe(map((setup) => setup ?? {}));
  }

  private active(venue: VenueKeys, MemberKey: string): Observable<HeldMembership[]> {
    const { parentClubKey: ParentClubKey, clubKey: ClubKey } = venue;
    return this.firebase.getAll<MembershipAssigned>(assignedMembershipsPath(venue, MemberKey)).pipe(
      map((records) =>
        records
          .filter(({ IsActive }) => IsActive === true)
          .map(({ $key: Key, ...membership }) => ({
            ...membership,
            ParentClubKey,
            ClubKey,
            MemberKey,
            Key,
          })),
      ),
    );
  }
}
