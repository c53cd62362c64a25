import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import { moneyText } from '../../money/money.ts';
import { type DiscountEntry, discountLine } from '../../payment/dues/discounts.ts';
import { isPaidOrPending, type PayStatus } from '../../payment/dues/dues.ts';
import type { CheckoutItem, SelectedInstallment } from './checkout-items.ts';

const SIBLING = '1002';
const PAY_BY_DATE = '1000';
const CLUB = '10003';

/** What may take something off a family's dues, each list in the order in which it applies. */
interface GrantedDiscounts {
  readonly activity: readonly DiscountEntry[];
  /** Of the club that the signed-in member belongs to. */
  readonly club: readonly DiscountEntry[];
  readonly forSiblings: boolean;
}

/** A place of the family, for the question whether siblings take part. */
export interface FamilyPlace {
  readonly MemberKey?: string;
  readonly ParentMemberKey?: string;
  readonly AmountPayStatus?: PayStatus;
}

/** Whether a child's place comes before one of a brother or sister that is still to be paid. */
export function hasUnpaidSiblingPlace(places: readonly FamilyPlace[]): boolean {
  return places.some(
    ({ ParentMemberKey: parent, MemberKey }, position) =>
      !!parent?.trim() &&
      places
        .slice(position + 1)
        .some(
          (later) =>
            later.ParentMemberKey === parent &&
            later.MemberKey !== MemberKey &&
            !isPaidOrPending(later),
        ),
  );
}

/**
 * The dues at what they cost after all discounts, chosen or not. Each discount goes on from what
 * the one before has left.
 */
export function discountedItems(
  items: readonly CheckoutItem[],
  { activity, club, forSiblings }: GrantedDiscounts,
  now: Date,
): readonly CheckoutItem[] {
  const ofActivity = activity.filter(({ IsActive }) => IsActive === true);
  // Only the first of the club's own discounts counts.
  const ofClub = club.slice(0, 1).filter((entry) => entry.IsActive === true && isCode(entry, CLUB));
  return items.map((item) => {
    const reduced = ofActivity.reduce((left, entry) => {
      if (isCode(entry, SIBLING)) {
        return forSiblings && item.ParentMemberKey ? lessDiscount(left, entry) : left;
      }
      return isCode(entry, PAY_BY_DATE) ? paidInTime(left, entry, now) : left;
    }, item);
    return ofClub.reduce(lessDiscount, reduced);
  });
}

function isCode({ DiscountCode }: DiscountEntry, code: string): boolean {
  return String(DiscountCode) === code;
}

function lessDiscount(item: CheckoutItem, entry: DiscountEntry): CheckoutItem {
  const line = discountLine(item.SessionFee, entry);
  return line
    ? { ...item, SessionFee: line.Fee, Discount: [...(item.Discount ?? []), line] }
    : item;
}

/** A term is in time until its pay-by date has passed; of an installment session, each part is. */
function paidInTime(item: CheckoutItem, entry: DiscountEntry, now: Date): CheckoutItem {
  switch (item.PaymentOption) {
    case 100: {
      const last = calendarDay(item.PayByDate ?? '');
      const today = calendarDay(now.getTime());
      return last && today && today <= last ? lessDiscount(item, entry) : item;
    }
    case 104:
      return {
        ...item,
        Installment: item.Installment.map((part) => partPaidInTime(part, entry, now)),
      };
    default:
      return item;
  }
}

/** Until its early-payment date begins. Such discounts don't add up: each starts from the full price. */
function partPaidInTime(
  installment: SelectedInstallment,
  entry: DiscountEntry,
  now: Date,
): SelectedInstallment {
  const end = Date.parse(calendarDay(installment.EarlyPaymentDate ?? '') ?? '');
  const line = now.getTime() <= end && discountLine(installment.TotalFeesAmount, entry);
  if (!line) return installment;
  return {
    ...installment,
    AmountDue: moneyText(line.Fee),
    Discount: [...(installment.Discount ?? []), line],
    ShowDiscountLabel: true,
  };
}
