import { type CalendarDay, daysBetween } from '../../../services/calendar/calendar-day.ts';
import { asRecords, asText } from '../../../services/cloud/parse-record.ts';
import { sortedByField } from '../../../services/lists/sorting.ts';
import { decimal } from '../../money/money.ts';
import type { CampDiscount, HolidayCamp } from '../camp-record.ts';
import { campSessions } from '../camp-sessions.ts';
import type { MemberCampSession } from '../member-camp.ts';
import { type FamilyCampPlace, inBasket } from './family-camp-place.ts';

/** The kinds of discount by their codes. Nobody gets one with another code. */
export const discountCodes = {
  oneOff: '3000',
  earlyPayment: '3001',
  sibling: '3002',
  allSessions: '3003',
  manySessions: '3005',
  moreSessions: '3006',
} as const;

/** What decides over the discounts of a place. */
interface DiscountCase {
  readonly place: FamilyCampPlace;
  /** All active places of the family, due or paid. */
  readonly places: readonly FamilyCampPlace[];
  /** That of the place. */
  readonly camp: Pick<HolidayCamp, 'Discounts' | 'PayByDate' | 'Session'>;
  readonly today: CalendarDay;
}

/** The discounts that a place gets, in the order in which they are taken off. */
export function campDiscounts(about: DiscountCase): CampDiscount[] {
  const discounts = withTiersInOrder(Object.values(asRecords<CampDiscount>(about.camp.Discounts)));
  return sortedByField(
    discounts.filter(
      (discount) => discount.IsEnable === true && applies(discount, about, discounts),
    ),
    'DiscountCode',
  );
}

function applies(
  discount: CampDiscount,
  about: DiscountCase,
  discounts: readonly CampDiscount[],
): boolean {
  const { place, camp, today } = about;
  const isSwitchedOn = discount.IsActive === true;
  const count = dueSessions(place).length;
  const [many, more] = tiersOf(discounts).map(sessionsFrom) as [number, number];
  switch (discount.DiscountCode) {
    case discountCodes.oneOff:
      return isSwitchedOn;
    case discountCodes.earlyPayment:
      return isSwitchedOn && daysBetween(today, camp.PayByDate ?? '') >= 0;
    case discountCodes.sibling:
      return isSwitchedOn && isForSibling(discount, about);
    case discountCodes.allSessions:
      return isSwitchedOn && count > 0 && count === Object.keys(asRecords(camp.Session)).length;
    // These two are switched on by their numbers. A missing number compares as false.
    case discountCodes.manySessions:
      return count >= many && !(count >= more);
    case discountCodes.moreSessions:
      return count >= more && !(count <= many);
    default:
      return false;
  }
}

/**
 * For the children of a family in the same camp. Once one of them has paid, the others get it;
 * before, all but the first in the basket do, or all where the club says so.
 */
function isForSibling({ IsApplyToAll }: CampDiscount, { place, places }: DiscountCase): boolean {
  if (!place.ParentMemberKey) return false;
  const children = places.filter(
    ({ $key, ParentMemberKey }) => $key === place.$key && ParentMemberKey,
  );
  const paid = children.filter(({ AmountPaid }) => decimal(AmountPaid)?.gt(0));
  const isPlace = ({ MemberKey }: FamilyCampPlace) => MemberKey === place.MemberKey;
  if (paid.length) return !paid.some(isPlace);
  return IsApplyToAll === true || inBasket(children).findIndex(isPlace) > 0;
}

/** The club may have written the two numbers of sessions the wrong way round. */
function withTiersInOrder(stored: readonly CampDiscount[]): CampDiscount[] {
  const discounts = stored.map((discount) => ({
    ...discount,
    DiscountCode: asText(discount.DiscountCode),
  }));
  const [many, more] = tiersOf(discounts);
  if (many && more && sessionsFrom(more) < sessionsFrom(many)) {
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

/** Not a number for a discount without one. */
function sessionsFrom(tier: CampDiscount | undefined): number {
  return parseInt(asText(tier?.NoofSessions));
}

/** The sessions of a place that are still to be paid. */
export function dueSessions(
  place: Pick<FamilyCampPlace, 'Session'>,
): (MemberCampSession & { readonly Key: string })[] {
  return campSessions(place).filter(({ AmountPayStatus }) => AmountPayStatus === 'Due');
}
