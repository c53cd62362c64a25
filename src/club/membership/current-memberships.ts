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

/** Adds to each member their current membership and the group that shares it. */
export function withMemberships(
  members: readonly MemberWithMembership[],
  info: MembershipInfo<ReportedMembership>,
): MemberWithMembership[] {
  const holders = members.map((member) => {
    const reported = Object.values(
      asRecords<ReportedMembership>(info.memberShipDetailsForMember?.[member.MemberKey]),
    ).find((membership) => !hasEnded(membership, today()));
    return reported ? holderOf(member, reported) : member;
  });
  return holders.map((holder) => {
    if (!holder.membership) return holder;
    const group = info.primaryMemberShipDetails?.[`${holder.membership.primaryMembershipKey}`];
    const primaryMembershipGroup = Object.values(asRecords<GroupMember>(group)).map((entry) => {
      const memberDetails = holders.find(({ MemberKey }) => MemberKey === entry.memberKey);
      return { ...entry, memberDetails };
    });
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
    ...(Subscriptions && {
      Subscriptions: { SubscriptionDetails: namedMonths(Subscriptions.SubscriptionDetails) },
    }),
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
    ({ memberDetails, membershipAssignKey }) =>
      memberDetails ? { memberDetails, membershipAssignKey } : [],
  );
  if (!inFamily.length) return [holder];
  return inFamily.map(({ memberDetails, membershipAssignKey }) => {
    if (memberDetails.MemberKey === holder.MemberKey) return holder;
    const { membership } = memberDetails;
    return membership?.MembershipAssignedKey === membershipAssignKey
      ? { ...memberDetails, membership }
      : {
          ...memberDetails,
          membership: { ...holder.membership, MembershipAssignedKey: membershipAssignKey },
        };
  });
}
