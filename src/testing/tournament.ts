import type { Json } from '../../local-platform/database/record-tree.ts';
import { addDays, today } from '../services/calendar/calendar-day.ts';
import type { PayingFamily } from './paying-family.ts';

const inDays = (days: number) => addDays(today(), days);

/** Members can enter this tournament until tomorrow. New entries go into the second group. */
export const juniorOpen = {
  TournamentName: 'Junior Open',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  ClubName: 'Riverside',
  ActivityKey: 'tennis',
  ActivityName: 'Tennis',
  ActivityCategoryKey: 'juniors',
  StartDate: inDays(9),
  EndDate: inDays(10),
  StartTime: '09:00',
  LastEnrolmentDate: inDays(1),
  LastWithdrawalDate: inDays(1),
  FullAmountForMember: '12.00',
  FullAmountForNonMember: '15.00',
  PayLater: true,
  PrimaryEmail: 'tennis@qrn.example',
  PrimaryPhone: 1184960200,
  Location: { LocationKey: 'hall', LocationName: 'Riverside Hall', City: 'Reading' },
  Group: { first: { GroupName: 'Main draw' }, last: { GroupName: 'Second draw' } },
  IsActive: true,
};

export const juniorOpenPath = 'Tournament/pc/open';

/** The paths of both copies of a player's entry. */
export function entryCopies(
  group: string,
  player: string,
  venue = 'riverside',
): [tournament: string, member: string] {
  return [
    `${juniorOpenPath}/Group/${group}/Member/${player}`,
    `Member/pc/${venue}/${player}/Tournament/open`,
  ];
}

/**
 * Moves Mia to her own venue, as the club can, after she has entered the tournament. Returns the
 * paths of both copies of her entry.
 */
export function moveMia({ database: { records } }: PayingFamily, entry: Json): string[] {
  const [beside, own] = ['riverside', 'elsewhere'].map((venue) => `Member/pc/${venue}/mia`);
  records.write(own!, records.read(beside!));
  records.write(beside!, null);
  const copies = entryCopies('last', 'mia', 'elsewhere');
  for (const copy of copies) records.write(copy, entry);
  return copies;
}

/** Adds the tournament and Sam's children to the records. Mia is a club member, Leo isn't. */
export function addTournament({ database }: PayingFamily): void {
  const { records } = database;
  records.write(juniorOpenPath, juniorOpen);
  const child = { LastName: 'Hartley', IsActive: true, IsChild: true, ParentKey: 'sam' };
  const children = {
    leo: { ...child, FirstName: 'Leo', IsEnable: false },
    mia: { ...child, FirstName: 'Mia', IsEnable: true, ParentClubKey: 'pc', ClubKey: 'elsewhere' },
  };
  records.merge('Member/pc/riverside/sam', {
    IsActive: true,
    IsEnable: true,
    IsChild: false,
    PhoneNumber: '07700900101',
    FamilyMember: children,
  });
  for (const [key, record] of Object.entries(children)) {
    records.write(`Member/pc/riverside/${key}`, record);
  }
}

/** Mia's entry, as the pages pass it to its payment. */
export const miasEntry = {
  TournamentKey: 'open',
  ActiveGroupKey: 'last',
  TournamentName: 'Junior Open',
  ActivityKey: 'tennis',
  ParentClubKey: 'pc',
  ClubKey: 'elsewhere',
  FirstName: 'Mia',
  LastName: 'Hartley',
  IsActive: true,
  IsEnable: true,
  TotalAmount: '12.00',
  AmountDue: 0,
  AmountPaid: '12.00',
  AmountPayStatus: 'Due',
  CashPayTo: '',
  TransactionNo: '',
};
