import { tennis } from './activities.ts';
import { coaches } from './coaches.ts';
import { daysFrom, dayText } from './days.ts';
import { families } from './families.ts';
import { demoKeys } from './keys.ts';
import { participant } from './participant.ts';
import type { DemoRecords } from './records.ts';
import { clubVenues } from './venues.ts';

const { parentClub, riverside } = demoKeys;
const tournament = '-DemoTournament1Juni';
const group = '-DemoTournamentGrp1A';

/** A tournament that two of the children play in: one has paid, one has not. */
export function tournaments(today: Date): DemoRecords {
  const day = daysFrom(today, 24);
  const { ClubName, City, PostCode, MapLatitude, MapLongitude } = clubVenues[riverside];
  const { ben } = coaches;
  const copied = {
    TournamentName: 'Junior Open',
    TournamentType: 'Singles',
    ActivityKey: tennis.key,
    ActivityName: tennis.name,
    AgeGroup: 'Under 16',
    StartDate: dayText(day),
    EndDate: dayText(daysFrom(day, 1)),
    StartTime: '09:00',
    UmpireKey: ben.key,
    UmpireName: `${ben.firstName} ${ben.lastName}`,
    PrimaryEmail: 'tennis@qrn.example',
  };
  const { hartley } = families;
  const players = [
    { person: hartley.children[0], AmountPayStatus: 'Paid', AmountDue: '0.00', AmountPaid: fee },
    { person: hartley.children[2], AmountPayStatus: 'Due', AmountDue: fee, AmountPaid: '0.00' },
  ];
  return {
    [`Tournament/${parentClub}/${tournament}`]: {
      ...copied,
      ParentClubKey: parentClub,
      ClubKey: riverside,
      ClubName,
      EndTime: '17:00',
      LastEnrolmentDate: dayText(daysFrom(day, -5)),
      LastWithdrawalDate: dayText(daysFrom(day, -3)),
      Grade: 'Open',
      MatchType: 'Singles',
      FullAmountForMember: fee,
      FullAmountForNonMember: '15.00',
      PayLater: true,
      Capacity: 32,
      PrimaryPhone: '0118 496 0200',
      LocationName: ClubName,
      Location: {
        LocationKey: riverside,
        LocationName: ClubName,
        LocationType: 'Club',
        City,
        PostCode,
        MapLatitude,
        MapLongitude,
      },
      IsActive: true,
      TournmentStatus: 1,
      Group: { [group]: { GroupName: 'Main draw' } },
    },
    ...Object.fromEntries(
      players.flatMap(({ person, ...dues }) => {
        const { copy, path } = participant(hartley, person, today);
        const entry = {
          ...copy,
          ...copied,
          ...dues,
          TotalFeesAmount: fee,
          TournamentKey: tournament,
          ActiveGroupKey: group,
          CashPayTo: '',
        };
        return [
          [`Tournament/${parentClub}/${tournament}/Group/${group}/Member/${person.key}`, entry],
          [
            `${path}/Tournament/${tournament}`,
            { ...entry, Group: { [group]: { GroupKey: group, IsEnabled: true } } },
          ],
        ];
      }),
    ),
  };
}

const fee = '12.00';
