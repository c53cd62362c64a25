import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import type { Merge } from '../../services/cloud/merge.ts';
import { PresentRecords } from '../../services/cloud/present-records.ts';
import { WriteOutcome } from '../../services/cloud/write-outcome.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { memberRoot, type Person } from '../member/person-record.ts';
import type { MemberWithMembership } from './member-with-membership.ts';
import { assignedMembershipsPath } from './membership-record.ts';
import type { MembershipSetupEntry, TimePayment } from './membership-setup.ts';
import { membershipValidity } from './membership-validity.ts';
import { newMembership } from './new-membership.ts';

const NOT_ADDED = 'Unable to Add Membership';

/**
 * Gives members a membership that is paid by the year or the quarter. They count as club members from
 * then on, before they have paid. Monthly memberships are given by the platform.
 */
@Injectable({ providedIn: 'root' })
export class MembershipAssignments {
  private readonly firebase = inject(FirebaseService);
  private readonly outcome = inject(WriteOutcome);
  private readonly overlays = inject(Overlays);
  private readonly present = inject(PresentRecords);

  /** Gives true once all of them have it. Otherwise nobody has, and the member has been told. */
  async assign(
    type: MembershipSetupEntry,
    option: TimePayment,
    members: readonly MemberWithMembership[],
  ): Promise<boolean> {
    const now = new Date();
    const validity = membershipValidity(type, now);
    const places = members.map((member) => ({ member, ...placeOf(member) }));
    if (!places.length || !validity || places.some(({ isKnown }) => !isKnown)) {
      return this.tellNotAdded();
    }
    const people = await this.present.read<Person>(places.map(({ own }) => own));
    if (!people) return false;
    if (people.includes(null)) return this.tellNotAdded();

    const at = now.getTime();
    const choice = { type, option, at, validity, groupKey: at + Math.random() };
    const merges = places.flatMap(({ member, own, memberships }, place): Merge[] => [
      { path: `${memberships}/${this.firebase.newKey()}`, fields: newMembership(member, choice) },
      ...(people[place]?.IsEnable === true ? [] : [{ path: own, fields: { IsEnable: true } }]),
    ]);
    return this.outcome.accepted(merges, NOT_ADDED);
  }

  private tellNotAdded(): false {
    this.overlays.toast(NOT_ADDED, { kind: 'error', duration: 4000 });
    return false;
  }
}

/** Without one of its keys, a path would name a record that belongs to somebody else. */
function placeOf({ ParentClubKey = '', ClubKey = '', MemberKey }: MemberWithMembership) {
  const keys = { parentClubKey: ParentClubKey, clubKey: ClubKey };
  return {
    isKnown: Boolean(ParentClubKey && ClubKey && MemberKey),
    own: `${memberRoot({ kind: 'member', memberKey: MemberKey, ...keys })}/${MemberKey}`,
    memberships: assignedMembershipsPath(keys, MemberKey),
  };
}
