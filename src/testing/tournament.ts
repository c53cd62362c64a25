import { addDays, today } from '../services/calendar/calendar-day.ts';
import type { PayingFamily } from './paying-family.ts';

const day = (days: number) => addDays(today(), days);

/** One that the family can enter until tomorrow. New entries go into its second group. */
export const juniorOpen = {
  TournamentName: 'Junior Open',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  ClubName: 'Riverside',
  ActivityKey: 'tennis',
  ActivityName: 'Tennis',
  ActivityCategoryKey: 'juniors',
  StartDate: day(9),
  EndDate: day(10),
  StartTime: '09:00',
  LastEnrolmentDate: day(1),
  LastWithdrawalDate: day(1),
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

/** Both copies of somebody's entry. */
export function entryCopies(group: string, player: string): [tournament: string, member: string] {
  return [
    `${juniorOpenPath}/Group/${group}/Member/${player}`,
    `Member/pc/riverside/${player}/Tournament/open`,
  ];
}

/** The tournament, and Sam's family: Mia is a club member, Leo isn't. */
export function holdTournament({ database }: PayingFamily): void {
  const { records } = database;
  records.write(juniorOpenPath, juniorOpen);
  const child = { LastName: 'Hartley', IsActive: true, IsChild: true, ParentKey: 'sam' };
  const children = {
    leo: { ...child, FirstName: 'Leo', IsEnable: false },
    mia: { ...child, FirstName: 'Mia', IsEnable: true, ParentClubKey: 'pc', ClubKey: 'elsewhere' },
  };
  records.merge('Member/pc/riverside/sam', {
    ...{ IsActive: true, IsEnable: true, IsChild: false, PhoneNumber: '07700900101' },
    FamilyMember: children,
  });
  for (const [key, record] of Object.entries(children)) {
    records.write(`Member/pc/riverside/${key}`, record);
  }
}

/** Mia's entry as the pages hand it on to its payment. */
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
