import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import { moneyText } from '../../money/money.ts';
import { type DiscountEntry, discountLine } from '../../payment/amounts/discounts.ts';
import { isPaidOrPending, type PayStatus } from '../../payment/amounts/payment-fields.ts';
import {
  atFullPrice,
  type CheckoutItem,
  fullAmountDue,
  type SelectedInstallment,
} from './checkout-items.ts';

const SIBLING = '1002';
const PAY_BY_DATE = '1000';
const CLUB = '10003';

/** The discounts that a family can get, each list in the order in which it applies. */
interface GrantedDiscounts {
  readonly activity: readonly DiscountEntry[];
  /** From the signed-in member's club. */
  readonly club: readonly DiscountEntry[];
  readonly forSiblings: boolean;
}

/** The fields of a family's place that decide on the sibling discount. */
export interface FamilyPlace {
  readonly MemberKey?: string;
  readonly ParentMemberKey?: string;
  readonly AmountPayStatus?: PayStatus;
}

/** Whether an unpaid place of a brother or sister comes after a child's place in the list. */
export function hasUnpaidSiblingPlace(places: readonly FamilyPlace[]): boolean {
  return places.some(
    ({ ParentMemberKey: parent, MemberKey }, index) =>
      !!parent?.trim() &&
      places
        .slice(index + 1)
        .some(
          (later) =>
            later.ParentMemberKey === parent &&
            later.MemberKey !== MemberKey &&
            !isPaidOrPending(later),
        ),
  );
}

/**
 * All items at their discounted prices, selected or not. Each discount is taken off what the
 * previous one has left. Earlier discounts on the items don't count.
 */
export function discountedItems(
  items: readonly CheckoutItem[],
  { activity, club, forSiblings }: GrantedDiscounts,
  now: Date,
): readonly CheckoutItem[] {
  const activityDiscounts = activity.filter(({ IsActive }) => IsActive === true);
  // Only the first of the club's discounts counts.
  const clubDiscounts = club
    .slice(0, 1)
    .filter((entry) => entry.IsActive === true && isCode(entry, CLUB));
  return items.map((item) => {
    const full = { ...atFullPrice(item), HasUnpaidSibling: forSiblings };
    const reduced = activityDiscounts.reduce<CheckoutItem>((left, entry) => {
      if (isCode(entry, SIBLING)) {
        return forSiblings && item.ParentMemberKey ? lessDiscount(left, entry) : left;
      }
      return isCode(entry, PAY_BY_DATE) ? lessOnTimeDiscount(left, entry, now) : left;
    }, full);
    return clubDiscounts.reduce(lessDiscount, reduced);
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

/**
 * A term gets the discount until the end of its pay-by date. Installments have dates of their own.
 */
function lessOnTimeDiscount(item: CheckoutItem, entry: DiscountEntry, now: Date): CheckoutItem {
  switch (item.PaymentOption) {
    case 100: {
      const last = calendarDay(item.PayByDate ?? '');
      const today = calendarDay(now.getTime());
      return last && today && today <= last ? lessDiscount(item, entry) : item;
    }
    case 104:
      return {
        ...item,
        Installment: item.Installment.map((part) => installmentLessDiscount(part, entry, now)),
      };
    default:
      return item;
  }
}

/**
 * Applies until the early payment date begins. Each discount is taken off the full price, so only
 * the last one counts.
 */
function installmentLessDiscount(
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
    FullAmountDue: fullAmountDue(installment),
    Discount: [...(installment.Discount ?? []), line],
    ShowDiscountLabel: true,
  };
}
