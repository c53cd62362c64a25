import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import type { Merge } from '../../services/cloud/merge.ts';
import type { FamilyMember } from '../member/family.ts';
import type { Person, PersonKeys } from '../member/person-record.ts';
import { type Amount, moneyText } from '../money/money.ts';
import {
  mergesForAllCopies,
  type PlaceCopyPaths,
  type PlaceOwnerKeys,
  placeOwnerPath,
} from '../place/place-copies.ts';
import { groupsOf } from './players.ts';
import { type Tournament, tournamentsPath } from './tournament-record.ts';
import type { ListedTournament } from './tournaments.ts';

/** What an entry repeats of the tournament. */
const ofTournament = [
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

/** What it repeats of the player. */
const ofPerson = [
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

/** Whether nobody pays, whatever the price for others says. */
export function isFree({ FullAmountForMember }: Pick<Tournament, 'FullAmountForMember'>): boolean {
  return moneyText(FullAmountForMember) === '0.00';
}

/** Somebody's entry that is written at once, to be paid later or free. */
export function entryToPayLater(
  tournament: ListedTournament,
  player: FamilyMember,
  today: CalendarDay,
) {
  return {
    ...newEntry(tournament, player, today),
    AmountDue: feeFor(tournament, player.record),
    AmountPaid: 0,
    AmountPayStatus: isFree(tournament) ? 'Paid' : 'Due',
    // The whole place, whatever its name says.
    LocationKey: tournament.Location,
  } as const;
}

/** Somebody's entry as its payment takes it, which writes it, be it a new one or due since long. */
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
    ...picked(tournament, ofTournament),
    ...picked(record, ofPerson),
    ...(record.MiddleName && { MiddleName: record.MiddleName }),
    ...(record.IsChild === true && { ParentKey: record.ParentKey }),
    NotificationEmailAllowed: true,
    ActiveGroupKey: groupsOf(tournament, key).at(-1),
    TotalFeesAmount: feeFor(tournament, record),
    CashPayTo: '',
    EnrolDate: yearDayMonth(today),
  };
}

function picked<From extends object, Name extends keyof From>(from: From, names: readonly Name[]) {
  return Object.fromEntries(names.map((name) => [name, from[name]])) as Pick<From, Name>;
}

/** "2025-05-03" for the fifth of March, as entries hold their own dates. */
function yearDayMonth(day: CalendarDay): string {
  return dateText(day, 'YYYY-DD-MM') ?? '';
}

/** Whoever plays, their records lie beside those of the signed-in member. */
export function playerKeys(member: PersonKeys, memberKey: string): PlaceOwnerKeys {
  return {
    ParentClubKey: member.parentClubKey,
    memberKey,
    memberClubKey: member.clubKey,
    memberKind: member.kind,
  };
}

/** Where an entry lies: in its group of the tournament, and with the player. */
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

/** Writes both copies of an entry, and with the player's the group that it belongs to. */
export function entryMerges(
  entry: { readonly TournamentKey: string; readonly ActiveGroupKey?: string },
  player: PlaceOwnerKeys,
): Merge[] {
  const { TournamentKey, ActiveGroupKey: GroupKey } = entry;
  // Without its key a copy would land beside the groups.
  if (!TournamentKey || !GroupKey) throw new Error('An entry belongs to a group of a tournament');
  const paths = entryPaths(TournamentKey, GroupKey, player);
  return [
    ...mergesForAllCopies(paths, entry),
    { path: `${paths.member}/Group/${GroupKey}`, fields: { GroupKey, IsEnabled: true } },
  ];
}
