import { weeksSpanned } from '../../services/calendar/calendar-day.ts';
import type { PersonKeys } from '../member/person-record.ts';
import type { Amount } from '../money/money.ts';
import type { Dues } from '../payment/dues/dues.ts';
import type { PlaceOwner } from './family-places.ts';
import type { PlaceOwnerKeys } from './place-copies.ts';

/** What the pages about one place know of it, be it in a session of a venue or of a school. */
export interface BookedPlace extends PlaceOwner, Pick<Dues, 'AmountDue' | 'AmountPayStatus'> {
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  /** No value where the club no longer plays. */
  readonly ClubName?: string;
  readonly CoachKey: string;
  readonly CoachName: string;
  readonly ActivityKey: string;
  readonly ActivityCategoryKey: string;
  readonly ActivitySubCategoryKey: string;
  readonly SessionName: string;
  readonly SessionType: string;
  readonly StartDate: string;
  readonly EndDate: string;
  readonly NoOfWeeks?: number | string;
  readonly Days: string;
  readonly StartTime: string;
  readonly Duration?: number | string;
  /** Line breaks stand as "<br>". */
  readonly Comments?: string;
  readonly SessionFee?: Amount;
  readonly FullInstallmentAmount?: Amount;
  readonly PaymentOption?: number | string;
  readonly IsAllMembertoEditAmendsFees?: boolean;
  /** False once it was given up. */
  readonly IsActive?: boolean;
  /** The person's name. */
  readonly UserName: string;
}

/** Whoever has the place, their records lie beside those of the signed-in member. */
export function placeOwnerKeys(place: BookedPlace, member: PersonKeys): PlaceOwnerKeys {
  return {
    ParentClubKey: place.ParentClubKey,
    memberKey: place.MemberKey,
    memberClubKey: member.clubKey,
    memberKind: member.kind,
  };
}

/** "12 weeks" */
export function weeksText({ NoOfWeeks, StartDate, EndDate }: BookedPlace): string {
  return `${NoOfWeeks ?? weeksSpanned(StartDate, EndDate)} weeks`;
}

/** As plain text: the club's line breaks are the only mark-up that counts. */
export function commentsText(comments: string | undefined): string {
  return (comments ?? '').replace(/<br\s*\/?>/gi, '\n');
}
