import type { CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { withDetail } from '../../../services/texts/joined-texts.ts';
import { fullName } from '../../member/full-name.ts';
import { isPaidOrPending, type PaymentFields } from '../../payment/amounts/payment-fields.ts';
import {
  alreadyPaidReason,
  closed,
  type NotPayableReason,
  type Payable,
} from '../../payment/check/payable.ts';
import type { PlaceOwnerKeys } from '../../place/place-copies.ts';
import { entryPaths, type EntryToPay, feeFor } from '../entry-record.ts';
import { isEnrolmentOver, isFull, playersOf } from '../players.ts';
import {
  isCancelled,
  readTournament,
  type Tournament,
  tournamentsPath,
} from '../tournament-record.ts';

/** The player's copy of an entry. It can be withdrawn. */
export interface EntryCopy extends PaymentFields {
  readonly IsActive?: boolean;
}

/**
 * The player's copy of the entry, which records the payment. A new entry has no copy until it's
 * paid.
 */
export function entryPayable(entry: EntryToPay, player: PlaceOwnerKeys): Payable {
  const { member: path } = entryPaths(entry.TournamentKey, entry.ActiveGroupKey ?? '', player);
  return { path, name: nameOf(entry), notPayableReason: paidEntryReason, price: 'none' };
}

/** After a withdrawal, the copy still has the old payment. It doesn't count for a new entry. */
const paidEntryReason: NotPayableReason<EntryCopy> = (fields, copy) =>
  copy?.IsActive === true ? alreadyPaidReason(fields) : undefined;

/**
 * For the check just before a new entry is paid. If another phone has paid for it and withdrawn it
 * since the page opened, the member has to enrol again. `EntryCheck` then asks about that payment.
 */
export function newEntryReason(
  initialCopy: EntryCopy | null | undefined,
): NotPayableReason<EntryCopy> {
  return (fields, copy, payable) => {
    const isWithdrawn = copy !== undefined && copy.IsActive !== true;
    const hasChanged = JSON.stringify(copy) !== JSON.stringify(initialCopy);
    return isWithdrawn && isPaidOrPending(copy) && hasChanged
      ? closed('has since been paid and withdrawn. Please enrol again')
      : paidEntryReason(fields, copy, payable);
  };
}

/** The tournament itself, which may be full by the time of the payment, or cost more. */
export function tournamentPayable(
  entry: EntryToPay,
  { ParentClubKey, memberKey }: PlaceOwnerKeys,
  { hadPlace, today }: { readonly hadPlace: boolean; readonly today: CalendarDay },
): Payable {
  const notPayableReason: NotPayableReason<Tournament> = (_dues, record) => {
    if (!record) return closed('is no longer available');
    const tournament = readTournament(record);
    if (isCancelled(tournament)) return closed('has been cancelled');
    if (!playersOf(tournament).includes(memberKey)) {
      if (hadPlace) return closed('is no longer booked');
      if (isEnrolmentOver(tournament, today)) return closed('is closed to new entries');
      if (isFull(tournament)) return closed('is full');
    }
    return undefined;
  };
  const price = {
    shown: entry.TotalAmount,
    current: (record: Tournament) => feeFor(readTournament(record), entry),
  };
  const path = `${tournamentsPath(ParentClubKey)}/${entry.TournamentKey}`;
  return { path, name: nameOf(entry), notPayableReason, price };
}

function nameOf(entry: EntryToPay): string {
  return withDetail(entry.TournamentName, fullName(entry));
}
