import { inject, Injectable } from '@angular/core';
import { today } from '../../../services/calendar/calendar-day.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import type { Merge } from '../../../services/cloud/merge.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { type Person, personPath } from '../../member/person-record.ts';
import type { MemberWithMembership } from '../member-with-membership.ts';
import { assignedMembershipsPath, type MembershipAssigned, venueOf } from '../membership-record.ts';
import {
  type MembershipSetup,
  type MembershipSetupEntry,
  membershipSetupPath,
  type TimePayment,
} from '../membership-setup.ts';
import { isOngoing } from '../renewal.ts';
import { membershipStart, membershipValidity } from './membership-validity.ts';
import { newMembership } from './new-membership.ts';

const NOT_ADDED = 'Unable to Add Membership';

/**
 * Assigns yearly and quarterly memberships. The members count as club members at once, even before
 * they pay. The platform assigns monthly memberships.
 */
@Injectable({ providedIn: 'root' })
export class MembershipAssignments {
  private readonly firebase = inject(FirebaseService);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly freshRecords = inject(FreshRecords);

  /** True if all members got the membership. Otherwise none did, and a toast has said so. */
  async assign(
    type: MembershipSetupEntry,
    option: TimePayment,
    members: readonly MemberWithMembership[],
  ): Promise<boolean> {
    if (!members.length || !members.every(hasAllKeys)) return this.showError(NOT_ADDED);

    const [setups, people, held] = await Promise.all([
      this.freshRecords.read<MembershipSetup>([membershipSetupPath(venueOf(members[0]!))]),
      this.freshRecords.read<Person>(members.map(memberPath)),
      this.freshRecords.read<Record<string, MembershipAssigned>>(members.map(membershipsPath)),
    ]);
    if (!setups || !people || !held) return false;
    if (people.includes(null)) return this.showError(NOT_ADDED);
    // The page may list someone who has a membership: another phone may have added it, and a
    // member who wants to change a membership sees the whole family.
    const holder = members.find((_, index) =>
      Object.values(held[index] ?? {}).some((membership) =>
        isOngoing(membership, setups[0] ?? {}, today()),
      ),
    );
    if (holder) return this.showError(`${holder.FirstName} already has a membership`);

    const now = new Date();
    const existing = held.flatMap((memberships) => Object.values(memberships ?? {}));
    const validity = membershipValidity(type, membershipStart(existing, now));
    if (!validity) return this.showError(NOT_ADDED);
    const at = now.getTime();
    const choice = { type, option, at, validity, groupKey: at + Math.random() };
    const merges = members.flatMap((member, index): Merge[] => [
      {
        path: `${membershipsPath(member)}/${this.firebase.newKey()}`,
        fields: newMembership(member, choice),
      },
      ...(people[index]?.IsEnable === true
        ? []
        : [{ path: memberPath(member), fields: { IsEnable: true } }]),
    ]);
    return this.writer.saveIfOnline(merges, NOT_ADDED);
  }

  private showError(text: string): false {
    this.overlays.toast(text, { kind: 'error', duration: 4000 });
    return false;
  }
}

/** If a key is missing, the path points to a different record. */
function hasAllKeys({ ParentClubKey, ClubKey, MemberKey }: MemberWithMembership): boolean {
  return Boolean(ParentClubKey && ClubKey && MemberKey);
}

function memberPath(member: MemberWithMembership): string {
  return personPath({ kind: 'member', ...venueOf(member), memberKey: member.MemberKey });
}

function membershipsPath(member: MemberWithMembership): string {
  return assignedMembershipsPath(venueOf(member), member.MemberKey);
}
