/*
 * Works out the merges that book dates now and leave the payment for later. `WeeklyEnrolment`
 * passes the list to its writer in one call, either for the whole choice or just for the dates
 * that are already paid. The new amount due is calculated from the `Member` record in the choice,
 * so that record has to be current when this runs.
 */
import type { Merge } from '../../../services/cloud/merge.ts';
import { moneyText, sumOf } from '../../money/money.ts';
import {
  mergesForAllCopies,
  mergesForCopies,
  type PlaceCopyPaths,
} from '../../place/place-copies.ts';
import { withoutPaymentFields } from '../../place/place-snapshot.ts';
import { enrolmentPaths } from '../enrolment-record.ts';
import { type DateChoice, earlierPayStatus, totalOf, unpaidDates } from './date-choice.ts';
import { kindOf } from './weekly-participant.ts';
import { amountDueFields, bookedDate, newMemberCopy, newSessionCopy } from './weekly-place.ts';

/**
 * Books the dates, to be paid later. If the person already has a place in the session, its amount
 * due goes up. Otherwise, they get a new place. Dates that were paid for earlier stay paid.
 */
export function weeklyBookingMerges(choice: DateChoice, now: number): Merge[] {
  const paths = pathsOf(choice);
  return [
    ...placeMerges(paths, choice, now),
    ...choice.dates.flatMap((date) => {
      const booked = bookedDate(date, now);
      const isPaid = earlierPayStatus(choice, date.Key) !== undefined;
      // Without the payment fields, the merge doesn't replace what is stored about the earlier
      // payment.
      const fields = isPaid ? withoutPaymentFields(booked) : booked;
      return mergesForAllCopies(paths, fields, `WeeklySession/${date.Key}`);
    }),
  ];
}

function placeMerges(paths: PlaceCopyPaths, choice: DateChoice, now: number): Merge[] {
  const place = choice.session.Member?.[choice.person.Key];
  // `!== true` also covers an inactive place, which gets the full copies again instead of a higher
  // amount.
  if (place?.IsActive !== true) {
    const inSession = newSessionCopy(choice);
    const member = newMemberCopy(choice, now);
    return mergesForCopies(paths, { session: inSession, coach: inSession, member });
  }
  const dates = unpaidDates(choice);
  // With nothing left to pay, an active place stays untouched. `bookPaid` relies on this, as it
  // passes paid dates alone.
  if (!dates.length) return [];
  const total = totalOf(dates);
  if (place.AmountPayStatus !== 'Due') return mergesForAllCopies(paths, amountDueFields(total));
  // If 10.00 is due and the unpaid dates cost 8.50 and 10.00, the total is 18.50 and the new
  // amount 28.50. Had the place not been due, 18.50 alone would be passed on.
  const amountDue = moneyText(sumOf([place.AmountDue, total]));
  return mergesForAllCopies(paths, {
    AmountDue: amountDue,
    AmountToShow: amountDue,
    TotalFeesAmount: amountDue,
  });
}

function pathsOf({ session, person }: DateChoice): PlaceCopyPaths {
  return enrolmentPaths({
    ...session,
    sessionKey: session.Key,
    memberKey: person.Key,
    memberClubKey: person.ClubKey ?? '',
    memberKind: kindOf(person),
  });
}
