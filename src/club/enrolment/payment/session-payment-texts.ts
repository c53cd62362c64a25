/*
 * Writes the texts that describe a session payment to the member, the staff and the payment
 * service. `receiptLines` and `staffLines` take the selected items, look up the mail row of each
 * and join the known fields, so missing ones leave no stray separators. `paymentDescription` needs
 * no rows: it works from the selected place and the items.
 */
import type { StaffLine } from '../../notification/staff-notifier.ts';
import type { CheckoutItem } from '../checkout/checkout-items.ts';
import { checkoutTotals } from '../checkout/checkout-totals.ts';
import type { MailRow } from '../checkout/payment-rows.ts';
import type { SelectedPlace } from '../checkout/selected-place.ts';

/** The mail row of an item. If it has none, the fields of the item itself. */
function mailRowOf(item: CheckoutItem, rows: readonly MailRow[]): Partial<MailRow> {
  // A key that the row lacks matches any item. For an item of 'mia', a row without a member key
  // fits, but one with 'leo' doesn't.
  const isSame = (key: string | undefined, own: string | undefined) => (key ?? own) === own;
  // The first fitting row wins. Months and dates are only compared for options 101 and 102, where
  // several rows can share session and member.
  const row = rows.find(
    ({ $key, MemberKey, MonthlyKey, WeeklyKey }) =>
      $key === item.SessionKey &&
      isSame(MemberKey, item.MemberKey) &&
      (item.PaymentOption !== 101 || isSame(MonthlyKey, item.MonthlySessionKey)) &&
      (item.PaymentOption !== 102 || isSame(WeeklyKey, item.WeeklySessionKey)),
  );
  const { MemberName, SessionName, CoachName } = item;
  return row ?? { UserName: MemberName, SessionName, CoachName };
}

/**
 * A line for each paid item: "Mia Hartley: Junior Tennis - Tue,Thu - 17:05 - Ben Okoro -
 * Riverside".
 */
export function receiptLines(items: readonly CheckoutItem[], rows: readonly MailRow[]): string[] {
  return items
    .filter(({ IsSelected }) => IsSelected)
    .map((item) => {
      const row = mailRowOf(item, rows);
      const { UserName, Days, StartTime, CoachName, ClubName } = row;
      // The name of the individual session takes precedence over the general one.
      const name = row.IndividualSession ?? row.SessionName;
      const course = joined([name, Days, StartTime, CoachName, ClubName], ' - ');
      return joined([UserName, course], ': ');
    });
}

/**
 * A line for each paid item, with its coach: "Mia Hartley paid £84.00 for Junior
 * Tennis:Tue,Thu:17:05 at Riverside".
 */
export function staffLines(
  items: readonly CheckoutItem[],
  rows: readonly MailRow[],
  currencySymbol: string,
): StaffLine[] {
  return items
    .filter(({ IsSelected }) => IsSelected)
    .map((item) => {
      const { UserName, SessionName, Days, StartTime, ClubName } = mailRowOf(item, rows);
      // Totals this item alone, so each line shows its own amount and not that of the whole
      // checkout.
      const paid = `${currencySymbol}${checkoutTotals([item]).payable}`;
      const course = joined([SessionName, Days, StartTime], ':');
      // Trimming removes the space that a missing name or course would leave at either end.
      const text = joined(
        [`${UserName ?? ''} paid ${paid} for ${course}`.trim(), ClubName],
        ' at ',
      );
      return { text, coachKey: item.CoachKey };
    });
}

/** The description of the payment at the payment service. */
export function paymentDescription(
  place: SelectedPlace | undefined,
  items: readonly CheckoutItem[],
): string {
  const { ClubName = '', SessionName = '', FirstName = '', LastName = '' } = place ?? {};
  // The first item decides the form for all of them.
  switch (items[0]?.PaymentOption) {
    case 100: {
      // Session names repeat for each item, but a member is named once: two items of Mia for
      // Tennis give "Tennis,Tennis,Mia,".
      const sessions = items.map((item) => item.SessionName);
      const people = new Set(items.map((item) => item.MemberName));
      const names = [...sessions, ...people].map((name) => `${name},`);
      return `${ClubName}-Group Session:${names.join('')}`;
    }
    case 101:
      return `${ClubName}-Monthly Session:${SessionName}(${FirstName} ${LastName})`;
    default:
      return `${ClubName}-Group Session:`;
  }
}

/**
 * Drops empty texts as well as undefined ones.
 */
function joined(texts: readonly (string | undefined)[], separator: string): string {
  return texts.filter(Boolean).join(separator);
}
