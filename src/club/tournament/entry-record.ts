import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import type { Merge } from '../../services/cloud/merge.ts';
import { picked } from '../../services/cloud/picked.ts';
import type { FamilyMember } from '../member/family.ts';
import type { Person } from '../member/person-record.ts';
import { type Amount, isSameAmount, moneyText } from '../money/money.ts';
import {
  mergesForAllCopies,
  type PlaceCopyPaths,
  type PlaceOwnerKeys,
  placeOwnerPath,
} from '../place/place-copies.ts';
import { groupsOf } from './players.ts';
import { type Tournament, tournamentsPath } from './tournament-record.ts';
import type { ListedTournament } from './tournaments.ts';

/** The fields that an entry copies from the tournament. */
const tournamentFields = [
  'TournamentName',
  'TournamentType',
  'ActivityKey',
  'ActivityName',
  'AgeGroup',
  'StartDate',
  'EndDate',
  'StartTime',
  'UmpireKey',
  'UmpireName',
  'PrimaryEmail',
] as const satisfies readonly (keyof Tournament)[];

/** The fields that it copies from the player. */
const personFields = [
  'FirstName',
  'LastName',
  'DOB',
  'EmailID',
  'PhoneNumber',
  'EmergencyContactName',
  'EmergencyNumber',
  'PromoEmailAllowed',
  'ParentClubKey',
  'ClubKey',
  'IsActive',
  'IsChild',
  'IsEnable',
] as const satisfies readonly (keyof Person)[];

/** Club members have their own price. */
export function feeFor(tournament: Tournament, { IsEnable }: Pick<Person, 'IsEnable'>): Amount {
  const { FullAmountForMember, FullAmountForNonMember } = tournament;
  const fee = IsEnable === true ? FullAmountForMember : FullAmountForNonMember;
  return moneyText(fee) ?? fee;
}

/** If members pay nothing, nobody does, whatever the price for non-members is. */
export function isFree({ FullAmountForMember }: Pick<Tournament, 'FullAmountForMember'>): boolean {
  return isSameAmount(FullAmountForMember, 0);
}

/** An entry that is free or paid later, so it's saved without a payment. */
export function entryToPayLater(
  tournament: ListedTournament,
  player: FamilyMember,
  today: CalendarDay,
) {
  const fee = feeFor(tournament, player.record);
  return {
    ...newEntry(tournament, player, today),
    AmountDue: fee,
    AmountPaid: 0,
    AmountPayStatus: isFree(tournament) || isSameAmount(fee, 0) ? 'Paid' : 'Due',
    // Despite its name, this field contains the whole location.
    LocationKey: tournament.Location,
  } as const;
}

/** An entry for its payment, which saves it. It can be new, or entered earlier but still unpaid. */
export function entryToPayNow(
  tournament: ListedTournament,
  player: FamilyMember,
  today: CalendarDay,
) {
  const fee = feeFor(tournament, player.record);
  return {
    ...newEntry(tournament, player, today),
    TotalAmount: fee,
    AmountDue: 0,
    AmountPaid: fee,
    AmountPayStatus: 'Due',
    PaymentOption: '',
    TransactionDate: yearDayMonth(today),
    TransactionNo: '',
  } as const;
}

export type EntryToPay = ReturnType<typeof entryToPayNow>;

function newEntry(tournament: ListedTournament, { key, record }: FamilyMember, today: CalendarDay) {
  return {
    TournamentKey: tournament.$key,
    ...picked(tournament, tournamentFields),
    ...picked(record, personFields),
    ...(record.MiddleName && picked(record, ['MiddleName'])),
    ...(record.IsChild === true && picked(record, ['ParentKey'])),
    NotificationEmailAllowed: true,
    ActiveGroupKey: groupsOf(tournament, key).at(-1),
    TotalFeesAmount: feeFor(tournament, record),
    CashPayTo: '',
    EnrolDate: yearDayMonth(today),
  };
}

/** "2025-05-03" for 5 March. Entries store their own dates in this format. */
function yearDayMonth(day: CalendarDay): string {
  return dateText(day, 'YYYY-DD-MM') ?? '';
}

/** Each entry is stored in two copies: in its group of the tournament, and with the player. */
export function entryPaths(
  tournamentKey: string,
  groupKey: string,
  player: PlaceOwnerKeys,
): PlaceCopyPaths {
  const tournament = `${tournamentsPath(player.ParentClubKey)}/${tournamentKey}`;
  return {
    session: `${tournament}/Group/${groupKey}/Member/${player.memberKey}`,
    member: `${placeOwnerPath(player)}/Tournament/${tournamentKey}`,
  };
}

/** Writes both copies of an entry. The player's copy also names its group. */
export function entryMerges(
  entry: { readonly TournamentKey: string; readonly ActiveGroupKey?: string },
  player: PlaceOwnerKeys,
): Merge[] {
  const { TournamentKey, ActiveGroupKey: GroupKey } = entry;
  // With an empty key, a copy would be written next to the groups.
  if (!TournamentKey || !GroupKey) throw new Error('An entry needs a tournament and a group');
  const paths = entryPaths(TournamentKey, GroupKey, player);
  return [
    ...mergesForAllCopies(paths, entry),
    { path: `${paths.member}/Group/${GroupKey}`, fields: { GroupKey, IsEnabled: true } },
  ];
}
