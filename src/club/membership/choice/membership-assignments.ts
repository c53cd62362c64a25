import { inject, Injectable } from '@angular/core';
import { today } from '../../../services/calendar/calendar-day.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import type { Merge } from '../../../services/cloud/merge.ts';
import { asRecords } from '../../../services/cloud/parse-record.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { familyCopyPath } from '../../member/child/child-record.ts';
import { type Person, personPath } from '../../member/person-record.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import type { MemberWithMembership } from '../member-with-membership.ts';
import {
  assignedMembershipsPath,
  familyVenues,
  type MembershipAssigned,
  type VenueKeys,
  venueOf,
} from '../membership-record.ts';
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

interface MembershipOffer {
  readonly type: MembershipSetupEntry;
  readonly option: TimePayment;
  /** The venue that sells it. All members get their record there, whichever venue is their own. */
  readonly venue: VenueKeys;
}

/**
 * Assigns yearly and quarterly memberships. The members count as club members at once, even before
 * they pay. The platform assigns monthly memberships.
 */
@Injectable({ providedIn: 'root' })
export class MembershipAssignments {
  private readonly firebase = inject(FirebaseService);
  private readonly signedIn = inject(SignedInMember).person;
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly freshRecords = inject(FreshRecords);

  /** True if all members got the membership. Otherwise none did, and a toast has said so. */
  async assign(
    { type, option, venue }: MembershipOffer,
    members: readonly MemberWithMembership[],
  ): Promise<boolean> {
    const parent = this.signedIn();
    if (!parent || !members.length || !members.every(hasAllKeys)) return this.showError(NOT_ADDED);

    const [family, people] = await Promise.all([
      this.freshRecords.read<Record<string, Person>>([`${personPath(parent)}/FamilyMember`]),
      this.freshRecords.read<Person>(members.map(memberPath)),
    ]);
    if (!family || !people) return false;
    if (people.includes(null)) return this.showError(NOT_ADDED);
    const copies = asRecords<Person>(family[0]);
    const self = { ParentClubKey: parent.parentClubKey, ClubKey: parent.clubKey };
    const children = Object.values(copies).map((child) => ({ ...self, ...child }));
    const held = await this.held(members, familyVenues([self, ...children]));
    if (!held) return false;
    // The page may list someone who has a membership: another phone may have added it, and a
    // member who wants to change a membership sees the whole family.
    const ongoing = held.find(({ membership, setup }) => isOngoing(membership, setup, today()));
    if (ongoing)
      return this.showError(`${ongoing.member.FirstName || 'Someone'} already has a membership`);

    const now = new Date();
    const existing = held.map(({ membership }) => membership);
    const validity = membershipValidity(type, membershipStart(existing, now));
    if (!validity) return this.showError(NOT_ADDED);
    const at = now.getTime();
    const choice = { type, option, at, validity, groupKey: at + Math.random() };
    const merges = members.flatMap((member, index): Merge[] => {
      const { MemberKey } = member;
      const records = [
        { path: memberPath(member), person: people[index] },
        // The prices for a child come from this copy.
        { path: familyCopyPath(parent, MemberKey), person: copies[MemberKey] },
      ];
      return [
        {
          path: `${assignedMembershipsPath(venue, MemberKey)}/${this.firebase.newKey()}`,
          fields: newMembership(member, choice),
        },
        ...records
          .filter(({ person }) => person && person.IsEnable !== true)
          .map(({ path }) => ({ path, fields: { IsEnable: true } })),
      ];
    });
    return this.writer.saveIfOnline(merges, NOT_ADDED);
  }

  /** The members' memberships at these venues. Undefined if the club can't be reached. */
  private async held(members: readonly MemberWithMembership[], venues: readonly VenueKeys[]) {
    const sources = members.flatMap((member) => venues.map((venue) => ({ member, venue })));
    const [setups, records] = await Promise.all([
      this.freshRecords.read<MembershipSetup>(venues.map(membershipSetupPath)),
      this.freshRecords.read<Record<string, MembershipAssigned>>(
        sources.map(({ member, venue }) => assignedMembershipsPath(venue, member.MemberKey)),
      ),
    ]);
    if (!setups || !records) return undefined;
    return sources.flatMap(({ member, venue }, index) => {
      const setup = setups[venues.indexOf(venue)] ?? {};
      const memberships = Object.values(records[index] ?? {});
      return memberships.map((membership) => ({ member, membership, setup }));
    });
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
