import { today } from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import type { MembershipInfo } from '../../services/web/nest/nest-membership.ts';
import type {
  CurrentMembership,
  GroupMember,
  MembershipHolder,
  MemberWithMembership,
  NamedMonths,
} from './member-with-membership.ts';
import {
  hasEnded,
  isPaid,
  type MembershipAssigned,
  type MembershipMonth,
  type SubscribedMonths,
} from './membership-record.ts';

/** A membership as the platform's service returns it. */
export type ReportedMembership = MembershipAssigned & {
  readonly MembershipAssignedKey: string;
  readonly subsDetail?: { readonly subsOn?: boolean };
};

/** What the platform's service returns for one of the family's venues. */
export interface VenueMemberships {
  readonly ClubKey: string;
  readonly info: MembershipInfo<ReportedMembership>;
}

/** Adds to each member their current membership and the group that shares it. */
export function withMemberships(
  members: readonly MemberWithMembership[],
  venues: readonly VenueMemberships[],
): MemberWithMembership[] {
  const holders = members.map((member) => {
    const current = venues.flatMap(({ ClubKey, info }) => {
      const reported = Object.values(
        asRecords<ReportedMembership>(info.memberShipDetailsForMember?.[member.MemberKey]),
      ).find((membership) => !hasEnded(membership, today()));
      return reported ? { ClubKey, reported } : [];
    });
    const [latest] = current.sort((one, other) => other.reported.Validity - one.reported.Validity);
    return latest ? holderOf({ ...member, ClubKey: latest.ClubKey }, latest.reported) : member;
  });
  return holders.map((holder) => {
    if (!holder.membership) return holder;
    const groupKey = `${holder.membership.primaryMembershipKey}`;
    const primaryMembershipGroup = venues.flatMap(({ ClubKey, info }) =>
      Object.values(asRecords<GroupMember>(info.primaryMemberShipDetails?.[groupKey])).map(
        (entry) => {
          const memberDetails = holders.find(({ MemberKey }) => MemberKey === entry.memberKey);
          return { ...entry, ClubKey, memberDetails };
        },
      ),
    );
    return { ...holder, primaryMembershipGroup };
  });
}

function holderOf(member: MemberWithMembership, reported: ReportedMembership): MembershipHolder {
  const isSubsCreated = reported.subsDetail?.subsOn === true;
  const membership = currentMembership(reported, reported.MembershipAssignedKey);
  return { ...member, membership, isSubsCreated, showPending: isSubsCreated };
}

/** Formats a membership record for the pages: its dates become text. */
export function currentMembership(
  { Subscriptions, Validity, ...record }: MembershipAssigned,
  MembershipAssignedKey: string,
): CurrentMembership {
  return {
    ...record,
    MembershipAssignedKey,
    Validity: dateText(Validity, 'DD MMM YYYY'),
    ...(Subscriptions &&
      ({
        Subscriptions: { SubscriptionDetails: namedMonths(Subscriptions.SubscriptionDetails) },
      } satisfies Partial<CurrentMembership>)),
  };
}

function namedMonths(months: SubscribedMonths | undefined): NamedMonths {
  return Object.fromEntries(
    Object.entries(asRecords<MembershipMonth>(months)).map(([Key, month]) => [
      Key,
      { ...month, Key, Date: dateText(Number(Key), 'MMM-YYYY') },
    ]),
  );
}

/** The first of the members who share this member's membership. */
export function firstHolder(
  member: MemberWithMembership,
  members: readonly MemberWithMembership[],
): MemberWithMembership {
  const groupKey = member.membership?.primaryMembershipKey;
  const isShared = (other: MemberWithMembership) =>
    groupKey !== undefined && other.membership?.primaryMembershipKey === groupKey;
  return members.find(isShared) ?? member;
}

/** False if a card already pays for the membership every month. */
export function isUnpaid({ membership, isSubsCreated }: MemberWithMembership): boolean {
  return membership !== undefined && !isPaid(membership) && !isSubsCreated;
}

/**
 * Everyone in the family who shares this membership, including the holder. Each has the key of
 * their own record of it, even if they also have another membership.
 */
export function holdersInGroup(holder: MembershipHolder): MembershipHolder[] {
  const inFamily = (holder.primaryMembershipGroup ?? []).flatMap(
    ({ ClubKey, memberDetails, membershipAssignKey }) =>
      memberDetails ? { ClubKey, memberDetails, membershipAssignKey } : [],
  );
  if (!inFamily.length) return [holder];
  return inFamily.map(({ ClubKey, memberDetails, membershipAssignKey }) => {
    if (memberDetails.MemberKey === holder.MemberKey) return holder;
    const { membership } = memberDetails;
    return membership?.MembershipAssignedKey === membershipAssignKey
      ? { ...memberDetails, membership }
      : {
          ...memberDetails,
          ClubKey,
          membership: { ...holder.membership, MembershipAssignedKey: membershipAssignKey },
        };
  });
}
