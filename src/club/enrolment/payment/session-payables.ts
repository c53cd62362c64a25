import { type Payable, whyNotDue, type WhyClosed } from '../../payment/look/payable.ts';
import { whyPaidByCard } from '../../session/subscribed-place.ts';
import { enrolmentPaths, type MemberSession } from '../enrolment-record.ts';
import {
  chosenInstallments,
  type SelectedDue,
  type SelectedInstallment,
  withInstallments,
} from '../dues/selected-dues.ts';
import { enrolmentOf } from './session-payment-request.ts';

/** What a due pays: a place, or one month, date or installment of it. */
export interface SessionPayable extends Payable {
  readonly due: SelectedDue;
  readonly installment?: SelectedInstallment;
}

/** Everything that a payment of the chosen dues pays. */
export function sessionPayables(dues: readonly SelectedDue[]): readonly SessionPayable[] {
  return dues.filter(({ IsSelected }) => IsSelected).flatMap(payablesOf);
}

function payablesOf(due: SelectedDue): readonly SessionPayable[] {
  const { SessionName, MemberName } = due;
  const copies = enrolmentPaths(enrolmentOf(due));
  // Members of schools and camps can book weekly dates, too. Their own copies lie elsewhere.
  const path = due.PaymentOption === 102 ? copies.session : copies.member;
  const payable = (what?: string, part?: string, installment?: SelectedInstallment) => {
    const course = [SessionName, what].filter(Boolean).join(', ');
    return {
      due,
      installment,
      path,
      part,
      name: MemberName ? `${course} (${MemberName})` : course,
    };
  };
  switch (due.PaymentOption) {
    case 101:
      return [
        {
          ...payable(due.MonthlySessionKey, `MonthlySession/${due.MonthlySessionKey}`),
          whyClosed: whyMonthClosed,
        },
      ];
    case 102:
      return [payable(due.IndividualSession, `WeeklySession/${due.WeeklySessionKey}`)];
    case 104:
      return chosenInstallments(due).map((installment) =>
        payable(installment.InstallmentName, `Installment/${installment.Key}`, installment),
      );
    default:
      return [payable()];
  }
}

const whyMonthClosed: WhyClosed<MemberSession> = (month, place, payable) =>
  whyPaidByCard(place) ?? whyNotDue(month, place, payable);

/** For a place that is given together with the payment. */
export const whyNotFree: WhyClosed<MemberSession> = (_, place) =>
  place?.IsActive === true ? 'is booked already' : undefined;

/** The dues without what is closed. What is left costs what it costs by itself. */
export function duesWithout(
  dues: readonly SelectedDue[],
  closed: readonly SessionPayable[],
): readonly SelectedDue[] {
  return dues.flatMap((due) => {
    const ofDue = closed.filter((payable) => payable.due === due);
    if (!ofDue.length) return [due];
    if (due.PaymentOption !== 104) return [];
    const Installment = due.Installment.map((installment) =>
      ofDue.some((payable) => payable.installment === installment)
        ? { ...installment, AmountPayStatus: 'Paid' as const }
        : installment,
    );
    return [withInstallments({ ...due, Installment }, ({ IsSelected }) => IsSelected === true)];
  });
}
