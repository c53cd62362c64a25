/*
 * Turns a choice of dates into database merges and writes nothing itself, so the caller has to
 * save the result. The copies' paths are worked out once and shared by both parts of the list:
 * first the person's place, then the dates under `WeeklySession/` and their key. Whether a place
 * exists is read from the session in the choice, so an outdated session leads to the wrong branch.
 */
import type { Merge } from '../../../services/cloud/merge.ts';
import { totalText } from '../../money/money.ts';
import { type CopyPaths, mergesForAllCopies, mergesForCopies } from '../../place/place-copies.ts';
import { withoutPayment } from '../../place/standing-place.ts';
import { enrolmentPaths } from '../enrolment-record.ts';
import { type DateChoice, owedDates, settledBefore, totalOf } from './date-choice.ts';
import { kindOf } from './participant.ts';
import { bookedDate, newDues, participantWithDues, sessionWithDues } from './weekly-place.ts';

/**
 * Books the dates, to be paid later. Whoever has a place in the session already owes more for it
 * then, and the others get one. A date that was paid before the club took it away stays paid.
 */
export function bookingMerges(choice: DateChoice, now: number): Merge[] {
  const paths = pathsOf(choice);
  return [
    ...placeMerges(paths, choice, now),
    ...choice.dates.flatMap((date) => {
      const booked = bookedDate(date, now);
      const isPaid = settledBefore(choice, date.Key) !== undefined;
      const fields = isPaid ? withoutPayment(booked) : booked;
      return mergesForAllCopies(paths, fields, `WeeklySession/${date.Key}`);
    }),
  ];
}

function placeMerges(paths: CopyPaths, choice: DateChoice, now: number): Merge[] {
  const place = choice.session.Member?.[choice.person.Key];
  // A missing place and an inactive one are treated alike: the full records are merged, and no
  // earlier amount is added.
  if (place?.IsActive !== true) {
    const inSession = participantWithDues(choice);
    const member = sessionWithDues(choice, now);
    return mergesForCopies(paths, { session: inSession, coach: inSession, member });
  }
  const dates = owedDates(choice);
  if (!dates.length) return [];
  const total = totalOf(dates);
  // An amount is added up only while the place is still due. If 12.00 is due and the new dates
  // cost 6.50, all three fields become 18.50.
  if (place.AmountPayStatus !== 'Due') return mergesForAllCopies(paths, newDues(total));
  const owed = totalText([place.AmountDue, total]);
  return mergesForAllCopies(paths, { AmountDue: owed, AmountToShow: owed, TotalFeesAmount: owed });
}

function pathsOf({ session, person }: DateChoice): CopyPaths {
  return enrolmentPaths({
    ...session,
    sessionKey: session.Key,
    memberKey: person.Key,
    memberClubKey: person.ClubKey ?? '',
    memberKind: kindOf(person),
  });
}
