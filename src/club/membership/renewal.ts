import { type CalendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import type { Amount } from '../money/money.ts';
import { type HeldMembership, isPaid, type MembershipAssigned } from './membership-record.ts';
import { membershipEnd, membershipPrice, type MembershipSetup } from './membership-setup.ts';

/** A membership to renew, with what its type costs now. */
export interface Renewal extends HeldMembership {
  Name: string;
  OptionName?: string;
  CreatedDate?: string;
  Price?: Amount;
  absDiscount?: Amount;
  percentDiscount?: Amount;
}

interface MembershipEnds {
  /** Paid memberships that end within the time in which the venue offers a renewal. */
  readonly toRenew: Renewal[];
  /** Paid memberships whose last day is today. */
  readonly ending: HeldMembership[];
}

/** Whether its member needs no other one yet. */
export function isOngoing(
  membership: MembershipAssigned,
  setup: MembershipSetup,
  today: CalendarDay,
): boolean {
  const { toRenew } = expiringMemberships(
    [{ ...membership, MemberKey: '', Key: '' }],
    setup,
    today,
  );
  const isOver = !membership.IsActive || !(daysBetween(today, membership.Validity) > 0);
  return !isOver && !toRenew.length;
}

/** Looks at active memberships, in the order of the venue's types. */
export function expiringMemberships(
  held: readonly HeldMembership[],
  setup: MembershipSetup,
  today: CalendarDay,
): MembershipEnds {
  const [notice] = Object.values(setup.MembershipRenewal ?? {});
  const paid = Object.entries(setup.Setup ?? {})
    .filter(([, type]) => type.IsActive === true)
    .flatMap(([key, type]) =>
      held
        .filter((membership) => isPaid(membership) && membership.SetupKey === key)
        .map((membership) => ({
          membership,
          type,
          daysLeft: daysBetween(today, membership.Validity),
        })),
    );
  return {
    toRenew: paid
      .filter(
        ({ daysLeft }) => notice?.Popup === true && daysLeft > 0 && daysLeft <= notice.NoOfDays,
      )
      .filter(({ membership }) => membership.IsRenewed !== 'RenewedPaid')
      .map(({ membership, type }) => {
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
    ending: paid.filter(({ daysLeft }) => daysLeft === 0).map(({ membership }) => membership),
  };
}
