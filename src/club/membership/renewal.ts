import { type CalendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import type { Amount } from '../money/money.ts';
import { type HeldMembership, isPaid, type MembershipAssigned } from './membership-record.ts';
import {
  membershipEnd,
  membershipPrice,
  type MembershipSetup,
  type MembershipSetups,
} from './membership-setup.ts';

/** A membership that can be renewed, with its type's current price. */
export interface Renewal extends HeldMembership {
  Name: string;
  OptionName?: string;
  CreatedDate?: string;
  Price?: Amount;
  absDiscount?: Amount;
  percentDiscount?: Amount;
}

interface MembershipEnds {
  /**
   * Paid memberships that end soon enough to choose the next one. See `isRenewable` before you
   * offer a renewal.
   */
  readonly toRenew: Renewal[];
  /** Paid memberships whose last day is today. */
  readonly ending: HeldMembership[];
}

/**
 * A renewal lasts a year and costs one payment, which would be only a month's price for a monthly
 * membership. Its members choose a new one instead.
 */
export function isRenewable({ PaymentOptions }: Pick<MembershipAssigned, 'PaymentOptions'>) {
  return PaymentOptions !== 'Monthly';
}

/** True if the membership is active and can't be renewed yet. It can't be replaced then either. */
export function isOngoing(
  membership: MembershipAssigned,
  setup: MembershipSetup,
  today: CalendarDay,
): boolean {
  const isOver = !membership.IsActive || !(daysBetween(today, membership.Validity) > 0);
  return !isOver && !endsSoon(membership, setup, today);
}

/** True if the membership is paid and its member can already choose the next one. */
function endsSoon(
  membership: MembershipAssigned,
  { Setup, MembershipRenewal }: MembershipSetup,
  today: CalendarDay,
): boolean {
  const [notice] = Object.values(MembershipRenewal ?? {});
  const daysLeft = daysBetween(today, membership.Validity);
  return (
    isPaid(membership) &&
    membership.IsRenewed !== 'RenewedPaid' &&
    Setup?.[membership.SetupKey]?.IsActive === true &&
    notice?.Popup === true &&
    daysLeft > 0 &&
    daysLeft <= notice.NoOfDays
  );
}

/**
 * True if the member has another membership that lasts at least as long. Members choose one before
 * the old one ends, and shouldn't pay for both.
 */
export function isReplaced(
  { Key, Validity }: Pick<HeldMembership, 'Key' | 'Validity'>,
  ofMember: readonly (MembershipAssigned & Pick<HeldMembership, 'Key'>)[],
): boolean {
  return ofMember.some((other) => {
    if (other.IsActive !== true || other.IsCancelled !== undefined) return false;
    const longer = daysBetween(Validity, other.Validity);
    // If both end on the same day, only the latest one can be renewed. Keys are in order of time.
    return longer > 0 || (longer === 0 && other.Key > Key);
  });
}

/** Expects active memberships. The results are in the order of the venues' types. */
export function expiringMemberships(
  held: readonly HeldMembership[],
  setups: MembershipSetups,
  today: CalendarDay,
): MembershipEnds {
  const paid = Object.entries(setups).flatMap(([venue, setup]) =>
    Object.entries(setup.Setup ?? {})
      .filter(([, type]) => type.IsActive === true)
      .flatMap(([key, type]) =>
        held
          .filter((membership) => isPaid(membership) && membership.SetupKey === key)
          .filter(({ ClubKey }) => ClubKey === venue)
          .map((membership) => ({ membership, type, setup })),
      ),
  );
  return {
    toRenew: paid
      .filter(({ membership, setup }) => endsSoon(membership, setup, today))
      .filter(({ membership }) => !isReplaced(membership, membershipsOf(membership, held)))
      .map(({ membership, type, setup }) => {
        const price = membershipPrice(type, membership.PaymentOptions);
        return {
          ...membership,
          Name: type.Name,
          ...membershipEnd(setup),
          Price: price?.Price,
          absDiscount: price?.DiscountAbsolute,
          percentDiscount: price?.DiscountPercentage,
        };
      }),
    ending: paid
      .map(({ membership }) => membership)
      .filter(({ Validity }) => daysBetween(today, Validity) === 0),
  };
}

function membershipsOf({ MemberKey }: HeldMembership, held: readonly HeldMembership[]) {
  return held.filter((membership) => membership.MemberKey === MemberKey);
}
