import { hasAllValues } from '../../../services/cloud/without-nullish.ts';
import { asMoney } from '../../money/money.ts';
import type { ListedSession } from '../../session/listed-session.ts';
import { sessionFee } from '../../session/session-fee.ts';
import { sessionMonths } from '../../session/session-months.ts';
import { paymentKind, type Session } from '../../session/session-record.ts';
import type { InstallmentEntry, MonthEntry } from '../enrolment-record.ts';
import type { MonthlySelection } from './monthly-selection.ts';
import {
  installmentEnrolment,
  installmentEntries,
  monthEntry,
  monthlyEnrolment,
  type NewEnrolment,
  termEnrolment,
  wholeInstallmentAmount,
} from './new-enrolment.ts';
import type { SessionParticipant } from './session-participant.ts';

/** A place that the member wants to book for someone in the family. */
export interface NewPlace {
  readonly session: ListedSession;
  readonly person: SessionParticipant;
  /** Only for a monthly session. */
  readonly monthly: MonthlySelection;
}

export const NOBODY_CHOSEN = 'Please select a member';

/** Asks the member for the next missing choice. Undefined if the person can enrol. */
export function missingChoice(
  session: ListedSession,
  person: SessionParticipant | undefined,
  monthly: MonthlySelection,
): string | undefined {
  if (!person) return NOBODY_CHOSEN;
  if (paymentKind(session) !== 'monthly') return undefined;
  if (!sessionMonths(session).length) return 'This member is already enrolled in this session';
  if (!monthly.month) return 'Please select the starting joining month';
  return monthly.days ? undefined : 'Select a day';
}

/**
 * The records of a new place. `parts` are its months or installments, which are stored in each
 * copy.
 */
interface PlaceRecords extends NewEnrolment {
  readonly parts: {
    readonly MonthlySession?: Readonly<Record<string, MonthEntry>>;
    readonly Installment?: Readonly<Record<string, InstallmentEntry>>;
  };
}

/** Undefined if the session's or the person's record lacks a required value. */
export function placeRecords(place: NewPlace, now: number): PlaceRecords | undefined {
  const { session, person, monthly } = place;
  // Without this key, the path of the person's copy would be wrong.
  if (!person.ClubKey) return undefined;
  switch (paymentKind(session)) {
    case 'term': {
      const fee = sessionFee(session, person);
      const enrolment = termEnrolment(session, person, fee);
      const isComplete = [enrolment.place, enrolment.member].every(hasAllValues);
      return isComplete && asMoney(fee) ? { ...enrolment, parts: {} } : undefined;
    }
    case 'installments': {
      const Installment = installmentEntries(session, person);
      const amounts = Object.values(Installment).map(({ AmountDue }) => AmountDue);
      const hasAllAmounts = [wholeInstallmentAmount(session, person), ...amounts].every(asMoney);
      return hasAllAmounts
        ? { ...installmentEnrolment(session, person), parts: { Installment } }
        : undefined;
    }
    case 'monthly':
      if (!monthly.month || !monthly.fee) return undefined;
      return {
        ...monthlyEnrolment(session, person, monthly, now),
        parts: { MonthlySession: monthEntries(session, monthly) },
      };
    default:
      return undefined;
  }
}

/** Starts with the chosen month. */
function monthEntries(session: Session, monthly: MonthlySelection): Record<string, MonthEntry> {
  const months = sessionMonths(session);
  const first = months.findIndex(({ DBProp }) => DBProp === monthly.month?.DBProp);
  return Object.fromEntries(
    months.slice(first).map((month) => [month.DBProp, monthEntry(session, month, monthly)]),
  );
}
