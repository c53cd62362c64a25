import type { Amount } from '../../money/money.ts';
import type { MembershipHolder, MemberWithMembership } from '../member-with-membership.ts';
import type { PaymentOption } from '../membership-record.ts';
import type { DescriptionSection, MembershipSetupEntry, TimePayment } from '../membership-setup.ts';

/**
 * A membership to pay for. Each page passes it on to the next. The payment page sends it to the
 * platform unchanged, so it has fields that the app itself doesn't use.
 */
export interface MembershipPurchase {
  readonly ClubKey: string;
  readonly ParentClubKey: string;
  readonly SetupKey?: string;
  readonly SetupName?: string;
  readonly Validity?: string;
  readonly IsRenewed?: string;
  readonly AdminFees: Amount;
  readonly ActivityCode: string;
  readonly absDiscount?: Amount;
  readonly percentDiscount?: Amount;
  /** One price for all its members. */
  readonly Price: Amount;
  readonly PaymentOptions?: PaymentOption;
  readonly Name: string;
  readonly Description?: Readonly<Record<string, DescriptionSection>>;
  readonly TimePayments: readonly TimePayment[];
  readonly activeMembers: readonly PurchasingMember[];
}

/** One of the members who get the membership. */
export interface PurchasingMember extends MemberWithMembership {
  readonly $key: string;
  /** Key of the membership record to pay for. */
  readonly Key: string;
  readonly IsRenewed?: string;
  readonly PaymentOptions?: PaymentOption;
  readonly Validity?: string;
  readonly primaryMembershipKey?: number;
  readonly Price: Amount;
  readonly Name: string;
  readonly OptionName?: string;
  readonly SetupKey: string;
  readonly SetupName?: string;
  readonly TimePayments: readonly TimePayment[];
  readonly absDiscount?: Amount;
  readonly percentDiscount?: Amount;
}

/** One purchase for everyone who shares the membership. */
export function membershipPurchase(
  payer: MembershipHolder,
  type: MembershipSetupEntry,
  holders: readonly MembershipHolder[],
): MembershipPurchase {
  const { membership } = payer;
  return {
    ClubKey: payer.ClubKey ?? '',
    ParentClubKey: payer.ParentClubKey ?? '',
    SetupKey: membership.SetupKey,
    SetupName: membership.SetupName,
    Validity: membership.Validity,
    IsRenewed: membership.IsRenewed,
    AdminFees: membership.AdminFees ?? 0,
    ActivityCode: type.ActivityCode || '_blank',
    ...discountsFor(type, membership.PaymentOptions),
    Price: membership.Amount,
    PaymentOptions: membership.PaymentOptions,
    Name: type.Name,
    Description: type.Description,
    TimePayments: type.TimePayments,
    activeMembers: holders.map((holder) => purchasingMember(holder, type)),
  };
}

/** Fields of a member's record that a payment doesn't need. Most of them are large. */
const omittedFields = [
  'primaryMembershipGroup',
  'ChildMember',
  'HolidayCamp',
  'Description',
  'Session',
  'FamilyMember',
  'Password',
];

function purchasingMember(holder: MembershipHolder, type: MembershipSetupEntry): PurchasingMember {
  const { MemberKey, membership } = holder;
  const fields = Object.entries(holder).filter(([name]) => !omittedFields.includes(name));
  return {
    ...(Object.fromEntries(fields) as object as MembershipHolder),
    $key: MemberKey,
    key: MemberKey,
    Key: membership.MembershipAssignedKey,
    IsRenewed: membership.IsRenewed,
    PaymentOptions: membership.PaymentOptions,
    Validity: membership.Validity,
    primaryMembershipKey: membership.primaryMembershipKey,
    Price: membership.Amount,
    Name: type.Name,
    OptionName: type.OptionName,
    SetupKey: type.SetupKey,
    SetupName: type.SetupName,
    TimePayments: type.TimePayments,
    ...discountsFor(type, membership.PaymentOptions),
  };
}

function discountsFor({ TimePayments }: MembershipSetupEntry, option: PaymentOption | undefined) {
  const chosen = TimePayments.find(({ Label }) => Label === option);
  return chosen && { absDiscount: chosen.absDiscount, percentDiscount: chosen.percentDiscount };
}
