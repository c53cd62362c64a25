/*
 * Words a payment of session dues for receipts, for the coaches' notices and for the payment
 * services. Receipts and notices skip dues that aren't selected and take their details from the
 * mail row that matches the due. The description uses no mail rows, only the place and the dues.
 */
import type { StaffLine } from '../../notice/staff-notices.ts';
import { dueTotals } from '../dues/due-totals.ts';
import type { MailRow } from '../dues/payment-rows.ts';
import type { SelectedDue } from '../dues/selected-dues.ts';
import type { SelectedPlace } from '../dues/selected-place.ts';

/** What receipts and notices say of a due. A due that comes without says what its own row knows. */
function mailRowOf(due: SelectedDue, rows: readonly MailRow[]): Partial<MailRow> {
  // A key that the row lacks matches any due: `(undefined ?? 'a') === 'a'`. A key that it has must
  // be equal.
  const isSame = (key: string | undefined, own: string | undefined) => (key ?? own) === own;
  // Several months or dates can belong to one session, so options 101 and 102 compare their own
  // key too. Otherwise the first row of the session would describe them all.
  const row = rows.find(
    ({ $key, MemberKey, MonthlyKey, WeeklyKey }) =>
      $key === due.SessionKey &&
      isSame(MemberKey, due.MemberKey) &&
      (due.PaymentOption !== 101 || isSame(MonthlyKey, due.MonthlySessionKey)) &&
      (due.PaymentOption !== 102 || isSame(WeeklyKey, due.WeeklySessionKey)),
  );
  const { MemberName, SessionName, CoachName } = due;
  return row ?? { UserName: MemberName, SessionName, CoachName };
}

/** "Mia Hartley: Junior Tennis - Tue,Thu - 17:05 - Ben Okoro - Riverside", for each due that is paid. */
export function receiptLines(dues: readonly SelectedDue[], rows: readonly MailRow[]): string[] {
  return dues
    .filter(({ IsSelected }) => IsSelected)
    .map((due) => {
      const row = mailRowOf(due, rows);
      const { UserName, Days, StartTime, CoachName, ClubName } = row;
      const name = row.IndividualSession ?? row.SessionName;
      const course = joined([name, Days, StartTime, CoachName, ClubName], ' - ');
      return joined([UserName, course], ': ');
    });
}

/** "Mia Hartley paid £84.00 for Junior Tennis:Tue,Thu:17:05 at Riverside", for the due's coach. */
export function staffLines(
  dues: readonly SelectedDue[],
  rows: readonly MailRow[],
  currencySymbol: string,
): StaffLine[] {
  return dues
    .filter(({ IsSelected }) => IsSelected)
    .map((due) => {
      const { UserName, SessionName, Days, StartTime, ClubName } = mailRowOf(due, rows);
      // Totals of this due alone, so a coach doesn't read the sum of the whole payment.
      const paid = `${currencySymbol}${dueTotals([due]).payable}`;
      const course = joined([SessionName, Days, StartTime], ':');
      const text = joined(
        [`${UserName ?? ''} paid ${paid} for ${course}`.trim(), ClubName],
        ' at ',
      );
      return { text, coachKey: due.CoachKey };
    });
}

/** What the payment services call the payment. */
export function paymentDescription(
  place: SelectedPlace | undefined,
  dues: readonly SelectedDue[],
): string {
  const { ClubName = '', SessionName = '', FirstName = '', LastName = '' } = place ?? {};
  // The first due decides the wording for all. An empty list gets the default.
  switch (dues[0]?.PaymentOption) {
    case 100: {
      const sessions = dues.map((due) => due.SessionName);
      // The set names a person once, however many sessions they pay: "Riverside-Group
      // Session:Tennis,Squash,Mia Hartley,".
      const people = new Set(dues.map((due) => due.MemberName));
      const names = [...sessions, ...people].map((name) => `${name},`);
      return `${ClubName}-Group Session:${names.join('')}`;
    }
    case 101:
      return `${ClubName}-Monthly Session:${SessionName}(${FirstName} ${LastName})`;
    default:
      return `${ClubName}-Group Session:`;
  }
}

function joined(texts: readonly (string | undefined)[], sign: string): string {
  // Drops undefined and empty texts, so no separator is left over.
  return texts.filter(Boolean).join(sign);
}
