/*
 * Takes the payment for a tournament entry in the steps of a `PaymentHandler`: check the order,
 * add a note to it at checkout, describe the invoice, and save the paid entry. Each step rebuilds
 * the entry with `entryOf` from the order's keys, so the fee and the group are those of the
 * records at that moment. Only `validate` deals with a tournament that can't be found; the other
 * steps use `!` and need an order that has passed it.
 */
import type { Person } from '../../../src/club/member/person-record.ts';
import { difference, moneyText } from '../../../src/club/money/money.ts';
import {
  isPaidOrPending,
  type PaymentFields,
} from '../../../src/club/payment/amounts/payment-fields.ts';
import { orderNumber } from '../../../src/club/payment/request/order-number.ts';
import { requestPath } from '../../../src/club/payment/request/payment-request.ts';
import type { PlaceOwnerKeys } from '../../../src/club/place/place-copies.ts';
import {
  entryMerges,
  entryPaths,
  entryToPayNow,
} from '../../../src/club/tournament/entry-record.ts';
import { isFull, isPast, playersOf } from '../../../src/club/tournament/players.ts';
import {
  isCancelled,
  readTournament,
  type Tournament,
  tournamentsPath,
} from '../../../src/club/tournament/tournament-record.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { withoutNullish } from '../../../src/services/cloud/without-nullish.ts';
import { newKey, type RecordTree } from '../../database/record-tree.ts';
import { type Fields, fieldsOf, textOf } from '../fields.ts';
import type { PaymentHandler } from '../payments/payment-handler.ts';
import { contactOf, getPerson, memberName, payerFor } from '../people.ts';
import { paidEntry } from './paid-entry.ts';

/** Tournament entries. New entries are saved when they are paid. */
export const entryPayment: PaymentHandler = {
  validate(order, { database }) {
    const entered = entryOf(order, database);
    if (!entered) return "We can't find this tournament.";
    const { tournament, entry, player } = entered;
    const paths = entryPaths(tournament.$key, entry.ActiveGroupKey ?? '', player);
    const copy = database.read<PaymentFields>(paths.member);
    const name = tournament.TournamentName;
    if (isCancelled(tournament)) return `${name} has been cancelled.`;
    // A player who already has a place can still pay after entries have closed or the tournament
    // is full. Only new players have to pass those two checks. A cancelled tournament is refused
    // above for both.
    if (playersOf(tournament).includes(player.memberKey)) {
      if (copy && isPaidOrPending(copy)) return `${name} has already been paid.`;
    } else {
      // Withdrawn on another phone. Paying would enter the player again.
      if (order['HadPlace'] === true) return `${name} is no longer booked.`;
      if (isPast(tournament.LastEnrolmentDate, today())) return `Entries for ${name} have closed.`;
      if (isFull(tournament)) return `${name} is full.`;
    }
    const fee = moneyText(entry.TotalAmount);
    if (fee === undefined) return `${name} has no entry fee yet.`;
    const shownFee = moneyText(textOf(fieldsOf(order['turnamentDetails'])['TotalAmount']));
    // With a fee of 12.00, an amount of 12.50 is enough, but 1.00 isn't. An amount of 14.00 with a
    // shown fee of 14.00 is refused too, because the member saw another price. Both fees have been
    // through `moneyText`, so they can be compared as text.
    const isEnough = difference(textOf(order['amount']), fee).gte(0);
    return isEnough && shownFee === fee ? undefined : `The entry fee for ${name} is ${fee}.`;
  },

  atCheckout(order, { database }) {
    const { tournament, player } = entryOf(order, database)!;
    // Kept in the order so that a later `validate` can tell a withdrawn player from a new one.
    // Both are missing from the list of players by then.
    return { ...order, HadPlace: playersOf(tournament).includes(player.memberKey) };
  },

  invoice(order, { database }) {
    const { tournament, entry, player } = entryOf(order, database)!;
    const { ParentClubKey, memberKey } = player;
    // The amount can be higher than the fee, and the difference becomes the charge: 12.50 for a
    // fee of 12.00 gives a charge of 0.50.
    const total = textOf(order['amount']);
    return {
      parentClub: ParentClubKey,
      payer: contactOf(database, ParentClubKey, payerFor(database, ParentClubKey, memberKey)),
      orderNumber: '',
      lines: [
        {
          description: tournament.TournamentName,
          forMember: memberName(database, ParentClubKey, memberKey),
          amount: `${entry.TotalAmount}`,
        },
      ],
      charge: moneyText(difference(total, entry.TotalAmount)),
      total,
    };
  },

  settle(order, { database }, total) {
    const { tournament, entry, player } = entryOf(order, database)!;
    // The same key names the payment request and is the entry's `TransactionNo`, which links the
    // two.
    const key = newKey();
    const paid = paidEntry(entry, {
      key,
      orderNumber: orderNumber(player.ParentClubKey, new Date()),
      total,
    });
    const request = { path: requestPath({ kind: `Tournament/${tournament.$key}`, key }) };
    for (const { path, fields } of [
      { ...request, fields: paid.PaymentGatewayInfo },
      ...entryMerges(paid, player),
    ]) {
      database.merge(path, withoutNullish(fields));
    }
  },
};

/** Builds the entry from the club's records, because the app could send wrong data. */
function entryOf(order: Fields, database: RecordTree) {
  const [ParentClubKey, memberKey] = [textOf(order['parentclubKey']), textOf(order['memberKey'])];
  const $key = textOf(fieldsOf(order['turnamentDetails'])['TournamentKey']);
  // Without a tournament key, the read is skipped, because the path would name no single
  // tournament.
  const record = $key && database.read<Tournament>(`${tournamentsPath(ParentClubKey)}/${$key}`);
  if (!record || !memberKey) return undefined;
  const tournament = readTournament({ ...record, $key });
  const person = getPerson(database, ParentClubKey, memberKey) as Person;
  // If both flags are set, the school wins over the holiday camp.
  const player: PlaceOwnerKeys = {
    ParentClubKey,
    memberKey,
    memberClubKey: textOf(order['clubKey']),
    memberKind: person.IsSchoolMember
      ? 'school member'
      : person.IsHolidayCampMember
        ? 'holiday-camp member'
        : 'member',
  };
  const entry = entryToPayNow(tournament, { key: memberKey, record: person }, today());
  return { tournament, entry, player };
}
