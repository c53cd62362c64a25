/*
 * Checks, prices and books single dates of a weekly session for one member, reading the session,
 * the person and the place afresh from the database on each call. `validateDates` only reads and
 * explains why dates are refused, whereas `bookDates` silently skips dates that it can't book, so
 * a caller that wants to tell the member must validate first. `priceOfDates` accepts a mix of
 * booked and new dates, which lets it run before or after the booking.
 */
import { isDateCancelled } from '../../../src/club/enrolment/attendance.ts';
import type { EnrolmentKeys } from '../../../src/club/enrolment/enrolment-record.ts';
import { currentDatePrice } from '../../../src/club/enrolment/payment/current-date-price.ts';
import {
  type DateChoice,
  unavailableTexts,
} from '../../../src/club/enrolment/weekly/date-choice.ts';
import { weeklyBookingMerges } from '../../../src/club/enrolment/weekly/weekly-booking-merges.ts';
import {
  participants,
  payerOf,
  type WeeklyParticipant,
} from '../../../src/club/enrolment/weekly/weekly-participant.ts';
import type { Person } from '../../../src/club/member/person-record.ts';
import {
  type Amount,
  difference,
  moneyText,
  sumOf,
  zeroOrMore,
} from '../../../src/club/money/money.ts';
import { isPaidOrPending } from '../../../src/club/payment/amounts/payment-fields.ts';
import { placeOwnerPath } from '../../../src/club/place/place-copies.ts';
import type { ListedSession } from '../../../src/club/session/listed-session.ts';
import { pricedDates } from '../../../src/club/session/weekly/date-prices.ts';
import { offeredDates } from '../../../src/club/session/weekly/session-dates.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { type Fields, textOf } from '../fields.ts';
import { getPlace, getSession, withMemberKind } from './places.ts';
import { discountsOnDates } from './weekly-discounts.ts';

/**
 * Returns a message for the member if the dates can't be paid, whether they are booked yet or not.
 */
export function validateDates(
  database: RecordTree,
  keys: EnrolmentKeys,
  dateKeys: readonly string[],
): string | undefined {
  const session = getSession(database, keys);
  const offered = session ? offeredDates(session, keys.memberKey, new Date()) : [];
  const place = getPlace(database, keys);
  const booked = place?.WeeklySession ?? {};
  const errors = dateKeys.map((key) => {
    const date = offered.find(({ Key }) => Key === key);
    // Cancellation is checked first, so that a date which is booked and still due is refused too.
    // It can be recorded in the session's dates or in the member's place.
    if (date?.unavailableReason === 'cancelled' || isDateCancelled(place, key))
      return unavailableTexts.cancelled;
    // A booked date that is still due can be paid. This has to come before the check for `booked`
    // below, which would refuse it.
    if (booked[key]?.IsActive && booked[key].AmountPayStatus === 'Due') return undefined;
    // Even if the club has since removed the date.
    if (booked[key] && isPaidOrPending(booked[key]))
      return "There's nothing to pay for these dates.";
    if (!date || date.unavailableReason === 'booked')
      return "There's nothing to pay for these dates.";
    // An offered date without a reason gives undefined, which means that it can be paid. Other
    // reasons, such as a full date, have their own text.
    return date.unavailableReason && unavailableTexts[date.unavailableReason];
  });
  // The member sees the message for the first refused date in the order of `dateKeys`. An empty
  // list needs its own message, since `find` would return undefined and the order would pass as
  // valid.
  return dateKeys.length ? errors.find(Boolean) : "There's nothing to pay for these dates.";
}

/** Books the dates that aren't booked yet, as the app does for members who pay later. */
export function bookDates(
  database: RecordTree,
  keys: EnrolmentKeys,
  dateKeys: readonly string[],
): void {
  const choice = choiceOf(database, keys, dateKeys);
  // Nothing is left to book if the session or person is missing, or if none of the dates is
  // available.
  if (!choice?.dates.length) return;
  for (const { path, fields } of weeklyBookingMerges(choice, Date.now())) {
    database.merge(path, fields);
  }
}

/**
 * What the dates cost now, less the discount for several dates. `shown` has the app's price for each
 * date.
 */
export function priceOfDates(
  database: RecordTree,
  keys: EnrolmentKeys,
  shown: Readonly<Record<string, Amount>>,
): string {
  const session = getSession(database, keys);
  const person = participantOf(database, keys);
  if (!session || !person) return '0.00';
  const booked = getPlace(database, keys)?.WeeklySession ?? {};
  // A booked date costs what is due in the place, whatever the app showed. The shown price only
  // goes into the calculation for dates without an active booking.
  const prices = Object.entries(shown).map(([WeeklySessionKey, SessionFee]) => {
    const date = booked[WeeklySessionKey];
    return date?.IsActive
      ? date.AmountDue
      : currentDatePrice(session, { WeeklySessionKey, SessionFee, ...payerOf(person) });
  });
  // The discount depends on the number of dates, booked or not. Two dates at 8.50 with a discount
  // of 1.00 cost 17.00 − 1.00 = 16.00. `zeroOrMore` keeps a discount above the sum from making the
  // price negative.
  const { FinalDisc } = discountsOnDates(database, keys, prices.length);
  return moneyText(zeroOrMore(difference(sumOf(prices), FinalDisc)));
}

function choiceOf(
  database: RecordTree,
  keys: EnrolmentKeys,
  dateKeys: readonly string[],
): DateChoice | undefined {
  const session = getSession(database, keys);
  const person = participantOf(database, keys);
  if (!session || !person) return undefined;
  const venue = database.read<Fields>(`Club/Type2/${keys.ParentClubKey}/${keys.ClubKey}`);
  // The session record is read by its key, so the key and the venue's name are added here for the
  // listed form.
  const listed = { ...session, Key: keys.sessionKey, ClubName: textOf(venue?.['ClubName']) };
  // Filtering the offered dates keeps their order and takes each one once, even if `dateKeys`
  // repeats a key. Unavailable dates drop out here.
  const chosenDates = offeredDates(session, keys.memberKey, new Date()).filter(
    ({ Key, unavailableReason }) => dateKeys.includes(Key) && !unavailableReason,
  );
  return {
    session: listed as ListedSession,
    person,
    dates: pricedDates(session, chosenDates, payerOf(person)),
  };
}

function participantOf(database: RecordTree, keys: EnrolmentKeys): WeeklyParticipant | undefined {
  // The path to the person's record depends on the kind of member, so the kind has to be found
  // first.
  const holder = withMemberKind(database, keys);
  const record = database.read<Person>(placeOwnerPath(holder));
  if (!record) return undefined;
  const [person] = participants([{ key: keys.memberKey, record }], {
    kind: holder.memberKind ?? 'member',
    parentClubKey: keys.ParentClubKey,
    clubKey: keys.memberClubKey,
    // A child's place contains the parent's key.
    memberKey: record.ParentKey ?? keys.memberKey,
  });
  return person;
}
