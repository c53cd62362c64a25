import type { Amount } from '../../money/money.ts';
import type { MembershipHolder, MemberWithMembership } from '../member-with-membership.ts';
import type { PaymentOption } from '../membership-record.ts';
import type { DescriptionSection, MembershipSetupEntry, TimePayment } from '../membership-setup.ts';

/**
 * A membership on its way to its payment: from the page that chooses it through the basket to the
 * payment page, which sends it to the platform as it is.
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
  /** One price, however many members it is for. */
  readonly Price: Amount;
  readonly PaymentOptions?: PaymentOption;
  readonly Name: string;
  readonly Description?: Readonly<Record<string, DescriptionSection>>;
  readonly TimePayments: readonly TimePayment[];
  readonly activeMembers: readonly PurchasingMember[];
}

/** Somebody whom the purchase is for, with what of their record has to do with it. */
export interface PurchasingMember extends MemberWithMembership {
  readonly $key: string;
  /** Key of the record that the payment is noted on. */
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

/**
 * What a member pays for a membership, for all who hold it together. The given records stay as they
 * are, so that a second try builds the same.
 */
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

/** Parts of a person's record that are large and have nothing to do with a payment. */
const leftOut = [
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
  const fields = Object.entries(holder).filter(([name]) => !leftOut.includes(name));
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
