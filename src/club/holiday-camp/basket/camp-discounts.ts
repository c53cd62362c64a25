import { type CalendarDay, daysBetween } from '../../../services/calendar/calendar-day.ts';
import { asRecords, asText } from '../../../services/cloud/parse-record.ts';
import { sortedByField } from '../../../services/lists/sorting.ts';
import { asMoney } from '../../money/money.ts';
import type { CampDiscount, HolidayCamp } from '../camp-record.ts';
import { campSessions } from '../camp-sessions.ts';
import type { MemberCampSession } from '../member-camp.ts';
import { type FamilyCampPlace, inBasket } from './family-camp-place.ts';

/** Codes of the discounts. The app ignores any others. */
export const discountCodes = {
  oneOff: '3000',
  earlyPayment: '3001',
  sibling: '3002',
  allSessions: '3003',
  manySessions: '3005',
  moreSessions: '3006',
} as const;

/** Everything that decides which discounts a place gets. */
interface DiscountContext {
  readonly place: FamilyCampPlace;
  /** All active places of the family, due or paid. */
  readonly places: readonly FamilyCampPlace[];
  /** The camp that the place is in. */
  readonly camp: Pick<HolidayCamp, 'Discounts' | 'PayByDate' | 'Session'>;
  readonly today: CalendarDay;
}

/** The discounts for a place, in the order in which they are deducted. */
export function campDiscounts(context: DiscountContext): CampDiscount[] {
  const discounts = withTiersInOrder(
    Object.values(asRecords<CampDiscount>(context.camp.Discounts)),
  );
  return sortedByField(
    discounts.filter(
      (discount) => discount.IsEnable === true && applies(discount, context, discounts),
    ),
    'DiscountCode',
  );
}

function applies(
  discount: CampDiscount,
  context: DiscountContext,
  discounts: readonly CampDiscount[],
): boolean {
  const { place, camp, today } = context;
  const isSwitchedOn = discount.IsActive === true;
  const count = dueSessions(place).length;
  const [many, more] = tiersOf(discounts).map(minSessions) as [number, number];
  switch (discount.DiscountCode) {
    case discountCodes.oneOff:
      return isSwitchedOn;
    case discountCodes.earlyPayment:
      return isSwitchedOn && daysBetween(today, camp.PayByDate ?? '') >= 0;
    case discountCodes.sibling:
      return isSwitchedOn && isForSibling(discount, context);
    case discountCodes.allSessions:
      return isSwitchedOn && count > 0 && count === Object.keys(asRecords(camp.Session)).length;
    // These two ignore `IsActive` and only depend on their numbers of sessions. Any comparison with
    // a missing number (NaN) is false.
    case discountCodes.manySessions:
      return count >= many && !(count >= more);
    case discountCodes.moreSessions:
      return count >= more && !(count <= many);
    default:
      return false;
  }
}

/**
 * For siblings in the same camp. Once one child has paid, the others get the discount. Before that,
 * all but the first child in the basket get it, or every child if `IsApplyToAll` is set.
 */
function isForSibling({ IsApplyToAll }: CampDiscount, { place, places }: DiscountContext): boolean {
  if (!place.ParentMemberKey) return false;
  const children = places.filter(
    ({ $key, ParentMemberKey }) => $key === place.$key && ParentMemberKey,
  );
  const paid = children.filter(({ AmountPaid }) => asMoney(AmountPaid)?.gt(0));
  const isPlace = ({ MemberKey }: FamilyCampPlace) => MemberKey === place.MemberKey;
  if (paid.length) return !paid.some(isPlace);
  return IsApplyToAll === true || inBasket(children).findIndex(isPlace) > 0;
}

/** Swaps the two discounts for several sessions if the club has set them the wrong way round. */
function withTiersInOrder(stored: readonly CampDiscount[]): CampDiscount[] {
  const discounts = stored.map((discount) => ({
    ...discount,
    DiscountCode: asText(discount.DiscountCode),
  }));
  const [many, more] = tiersOf(discounts);
  if (many && more && minSessions(more) < minSessions(many)) {
    many.DiscountCode = discountCodes.moreSessions;
    more.DiscountCode = discountCodes.manySessions;
  }
  return discounts;
}

function tiersOf(discounts: readonly CampDiscount[]): (CampDiscount | undefined)[] {
  return [discountCodes.manySessions, discountCodes.moreSessions].map((code) =>
    discounts.find(({ DiscountCode }) => DiscountCode === code),
  );
}

/** NaN if the discount has no number of sessions. */
function minSessions(tier: CampDiscount | undefined): number {
  return parseInt(asText(tier?.NoofSessions));
}

/** Booked sessions that haven't been paid yet. */
export function dueSessions(
  place: Pick<FamilyCampPlace, 'Session'>,
): (MemberCampSession & { readonly Key: string })[] {
  return campSessions(place).filter(({ AmountPayStatus }) => AmountPayStatus === 'Due');
}
