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
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly freshRecords = inject(FreshRecords);

  /** Gives true once all of them have it. Otherwise nobody has, and the member has been told. */
  async assign(
    type: MembershipSetupEntry,
    option: TimePayment,
    members: readonly MemberWithMembership[],
  ): Promise<boolean> {
    const now = new Date();
    const validity = membershipValidity(type, now);
    if (!members.length || !members.every(hasPlace) || !validity) return this.tell(NOT_ADDED);

    const [setup, people, held] = await Promise.all([
      this.freshRecords.readOne<MembershipSetup>(membershipSetupPath(venueOf(members[0]!))),
      this.freshRecords.read<Person>(members.map(ownPath)),
      this.freshRecords.read<Record<string, MembershipAssigned>>(members.map(membershipsPath)),
    ]);
    if (setup === undefined || !people || !held) return false;
    if (people.includes(null)) return this.tell(NOT_ADDED);
    // Somebody can have chosen on another phone, and whoever changes a membership sees all members.
    const holder = members.find((_, index) =>
      Object.values(held[index] ?? {}).some((membership) =>
        isOngoing(membership, setup ?? {}, today()),
      ),
    );
    if (holder) return this.tell(`${holder.FirstName} already has a membership`);

    const at = now.getTime();
    const choice = { type, option, at, validity, groupKey: at + Math.random() };
    const merges = members.flatMap((member, index): Merge[] => [
      {
        path: `${membershipsPath(member)}/${this.firebase.newKey()}`,
        fields: newMembership(member, choice),
      },
      ...(people[index]?.IsEnable === true
        ? []
        : [{ path: ownPath(member), fields: { IsEnable: true } }]),
    ]);
    return this.writer.saveIfOnline(merges, NOT_ADDED);
  }

  private tell(text: string): false {
    this.overlays.toast(text, { kind: 'error', duration: 4000 });
    return false;
  }
}

/** Without one of its keys, a path would name a record that belongs to somebody else. */
function hasPlace({ ParentClubKey, ClubKey, MemberKey }: MemberWithMembership): boolean {
  return Boolean(ParentClubKey && ClubKey && MemberKey);
}

function ownPath(member: MemberWithMembership): string {
  return personPath({ kind: 'member', ...venueOf(member), memberKey: member.MemberKey });
}

function membershipsPath(member: MemberWithMembership): string {
  return assignedMembershipsPath(venueOf(member), member.MemberKey);
}
