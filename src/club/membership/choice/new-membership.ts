import { withoutNullish } from '../../../services/cloud/without-nullish.ts';
import type { MemberWithMembership } from '../member-with-membership.ts';
import type { MembershipAssigned } from '../membership-record.ts';
import type { MembershipSetupEntry, TimePayment } from '../membership-setup.ts';

/** What all members who share the membership have in common. */
interface MembershipChoice {
  readonly type: MembershipSetupEntry;
  readonly option: TimePayment;
  /** When it was chosen, in epoch milliseconds. */
  readonly at: number;
  /** When it ends, in epoch milliseconds. */
  readonly validity: number;
  /** The same for everyone who shares the membership. */
  readonly groupKey: number;
}

/** The record of a newly chosen, unpaid membership. */
export function newMembership(
  member: MemberWithMembership,
  { type, option, at, validity, groupKey }: MembershipChoice,
): MembershipAssigned {
  const isChild = member.IsChild === true;
  return {
    DisplayName: member.DisplayName,
    IsActive: true,
    IsChild: isChild,
    ParentKey: isChild ? (member.ParentKey ?? '') : '',
    Amount: option.Value,
    AdminFees: type.MembershipYear?.[0]?.AdminFees ?? 0,
    SetupKey: type.SetupKey,
    primaryMembershipKey: groupKey,
    MembershipName: type.Name,
    CreationDate: at,
    Updationdate: at,
    PaymentOptions: option.Label,
    IsPaid: false,
    IsRenewed: 'NotRenewed',
    Validity: validity,
    ...withoutNullish({
      EmailID: member.EmailID,
      DOB: member.DOB,
      Gender: member.Gender,
      PhoneNumber: member.PhoneNumber,
      SetupName: type.SetupName,
    }),
  };
}
