import { dateText } from '../../../services/calendar/date-text.ts';
import type { Merge } from '../../../services/cloud/merge.ts';
import { type Amount, moneyText, sumOf } from '../../money/money.ts';
import {
  mergesForAllCopies,
  mergesForCopies,
  type PlaceCopyPaths,
} from '../../place/place-copies.ts';
import type { KeyedCampSession } from '../camp-sessions.ts';
import type { ListedCamp } from '../listed-camp.ts';
import type {
  CampMember,
  CampMemberSession,
  MemberCampSession,
  MemberHolidayCamp,
} from '../member-camp.ts';
import { type CampChoice, choicePrice, chosenSessions } from './camp-choice.ts';
import type { CampParticipant } from './camp-participant.ts';

/** The two copies of a new place. */
interface NewCampPlace {
  readonly session: CampMember & CampParticipant;
  readonly member: MemberHolidayCamp;
}

/** Other programs that read the record expect these fields. */
const neverFilled = {
  MiddleName: '',
  CreatedBy: '',
  UpdatedBy: '',
  CreatedDate: 0,
  UpdatedDate: 0,
  IsHolidayCampMember: false,
};

/** An unpaid place for someone who has none in the camp yet. */
export function newCampPlace(choice: CampChoice, now: number): NewCampPlace {
  const { camp, person } = choice;
  const price = choicePrice(choice);
  const payment = {
    ...amountFields(price, moneyText(price) ?? '0.00'),
    AmountPaid: '0.00',
    // An inactive place could be neither seen nor paid.
    IsActive: true,
  };
  const sessions = chosenSessions(choice);
  return {
    session: {
      ...person,
      ...neverFilled,
      ...payment,
      Session: Object.fromEntries(sessions.map((session) => [session.Key, campEntry(session)])),
    },
    member: {
      ...campFields(camp),
      ...payment,
      Key: camp.$key,
      IsAllowCashPayment: camp.IsAllowCashPayment ?? false,
      AllowChildCare: camp.AllowChildCare ?? true,
      CreationDate: now,
      UpdatedDate: now,
      Session: Object.fromEntries(
        sessions.map((session) => [session.Key, memberEntry(session, now)]),
      ),
    },
  };
}

/**
 * Books the chosen sessions. `before` is the person's place in the camp, if they already have one.
 * Its sessions and payments stay as they are, and the new sessions are added to the amount due.
 */
export function campBookingMerges(
  paths: PlaceCopyPaths,
  choice: CampChoice,
  before: CampMember | null,
  now: number,
): Merge[] {
  if (before?.IsActive !== true) return mergesForCopies(paths, newCampPlace(choice, now));
  const price = choicePrice(choice);
  const due = moneyText(sumOf([before.AmountDue, price]));
  const total = moneyText(sumOf([before.AmountDue, before.AmountPaid, price]));
  return [
    ...mergesForAllCopies(paths, amountFields(due, total)),
    ...chosenSessions(choice).flatMap((session) =>
      mergesForCopies(
        paths,
        { session: campEntry(session), member: memberEntry(session, now) },
        `Session/${session.Key}`,
      ),
    ),
  ];
}

function amountFields(due: Amount, total: string) {
  return {
    AmountDue: due,
    AmountToShow: due,
    AmountPayStatus: 'Due',
    TotalFeesAmount: total,
  } as const;
}

function campEntry({ SessionName }: KeyedCampSession): CampMemberSession {
  return { SessionName, IsActive: true, AmountPayStatus: 'Due' };
}

function memberEntry({ Key: _, ...session }: KeyedCampSession, now: number): MemberCampSession {
  return {
    SessionName: session.SessionName,
    SessionDate: dateText(session.SessionDate, 'D-MMM-YYYY') ?? session.SessionDate,
    Day: session.Day,
    StartTime: session.StartTime,
    EndTime: session.EndTime,
    Duration: session.Duration,
    AmountForMember: session.AmountForMember,
    AmountForNonMember: session.AmountForNonMember,
    IsActive: true,
    CreatedDate: now,
    UpdatedDate: now,
    AmountPayStatus: 'Due',
  };
}

/**
 * Camp fields that are copied to the member's place. The pages about the place then don't have to
 * read the camp.
 */
const copiedFields = [
  'CampName',
  'CampType',
  'StartDate',
  'EndDate',
  'PayByDate',
  'AgeGroup',
  'Description',
  'Days',
  'DurationPerDay',
  'EarlyDropFees',
  'LatePickUpFees',
  'FullAmountForMember',
  'FullAmountForNonMember',
  'PerDayAmountForMember',
  'PerDayAmountForNonMember',
  'ImageUrl',
  'Instruction',
  'IsAllowMemberEnrollment',
  'IsAllowEarlyDropAndLatePickUp',
  'IsMultiSports',
  'IsPromotionPushFlag',
  'IsrestrictedSquadSize',
  'MemberAllowmentText',
  'Moderator',
  'ParentClubKey',
  'SquadSize',
  'ClubKey',
  'ClubName',
  'VenueKey',
  'VenueName',
  'VenueType',
  'VenueAddress',
  'VenuePostCode',
  'Activity',
  'Coach',
] as const satisfies readonly (keyof ListedCamp & keyof MemberHolidayCamp)[];

function campFields(camp: ListedCamp): Pick<MemberHolidayCamp, (typeof copiedFields)[number]> {
  return Object.fromEntries(copiedFields.map((field) => [field, camp[field]]));
}
