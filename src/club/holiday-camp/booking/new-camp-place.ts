import { dateText } from '../../../services/calendar/date-text.ts';
import type { Merge } from '../../../services/cloud/merge.ts';
import { type Amount, totalText } from '../../money/money.ts';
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

/** A place as its two copies hold it. */
interface NewCampPlace {
  readonly session: CampMember & CampParticipant;
  readonly member: MemberHolidayCamp;
}

/** The record's other readers expect these fields. */
const neverFilled = {
  MiddleName: '',
  CreatedBy: '',
  UpdatedBy: '',
  CreatedDate: 0,
  UpdatedDate: 0,
  IsHolidayCampMember: false,
};

/** The place of somebody who has none in the camp. It is due. */
export function newCampPlace(choice: CampChoice, now: number): NewCampPlace {
  const { camp, person } = choice;
  const price = choicePrice(choice);
  const dues = {
    ...duesOf(price, totalText([price])),
    AmountPaid: '0.00',
    // A place that isn't active could be neither seen nor paid.
    IsActive: true,
  };
  const sessions = chosenSessions(choice);
  return {
    session: {
      ...person,
      ...neverFilled,
      ...dues,
      Session: Object.fromEntries(sessions.map((session) => [session.Key, campEntry(session)])),
    },
    member: {
      ...campFields(camp),
      ...dues,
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
 * Books the choice, for somebody whose place in the camp stands as `before`, if there is one. More
 * sessions for the same place leave the earlier ones and their payments alone, and make it due again.
 */
export function campBookingMerges(
  paths: PlaceCopyPaths,
  choice: CampChoice,
  before: CampMember | null,
  now: number,
): Merge[] {
  if (before?.IsActive !== true) return mergesForCopies(paths, newCampPlace(choice, now));
  const price = choicePrice(choice);
  const due = totalText([before.AmountDue, price]);
  const total = totalText([before.AmountDue, before.AmountPaid, price]);
  return [
    ...mergesForAllCopies(paths, duesOf(due, total)),
    ...chosenSessions(choice).flatMap((session) =>
      mergesForCopies(
        paths,
        { session: campEntry(session), member: memberEntry(session, now) },
        `Session/${session.Key}`,
      ),
    ),
  ];
}

function duesOf(due: Amount, total: string) {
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

/** What a place keeps of its camp, so that the pages about it need no other record. */
const keptFields = [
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

function campFields(camp: ListedCamp): Pick<MemberHolidayCamp, (typeof keptFields)[number]> {
  return Object.fromEntries(keptFields.map((field) => [field, camp[field]]));
}
