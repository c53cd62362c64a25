/*
 * Turns two lists of names into adult members, men and women alternating, and wraps each in a
 * family of one to make its records. Keys, phone numbers and ages follow from a player's number,
 * so they stay the same on every run.
 */
import { type Adult, type DemoFamily, personRecords } from './family-records.ts';
import { demoKeys } from './keys.ts';
import { combineRecords, type DemoRecords, numberedKey } from './records.ts';

const women =
  'Nia Evans,Ada Finch,Jo Park,Mara Quist,Rosa Lind,Tilda Hay,Esme Cole,Anouk Vale,Wren Abbot,' +
  'Della Moor,Freya Holt,Sunita Rao,Carys Penn,Imogen Dale,Yara Haddad,Petra Novak,Bea Lark,' +
  'Oona Reilly,Keiko Mori,Hazel Thorne,Zofia Wilk,Ngozi Eze';
/**
 * Paired with the women by position, so both lists need the same length, now 22 each.
 */
const men =
  'Ivo Brandt,Omar Reid,Theo Marsden,Kofi Mensah,Luca Ferri,Hugo Blain,Arjun Sethi,Callum Frost,' +
  'Niels Aker,Rhys Morgan-Lloyd,Tariq Aslam,Jude Farrow,Pavel Cerny,Otis Grant,Mateo Cruz,Finn Dolan,' +
  'Bram Visser,Elias Borg,Kenji Sato,Rafe Colby,Dylan Pryce,Stefan Ilic';

/** Members on the club's ladder. They can't sign in. */
export const players: readonly Adult[] = men
  .split(',')
  .flatMap((man, index) => [
    player(man, 'male', 2 * index + 1),
    player(women.split(',')[index]!, 'female', 2 * index + 2),
  ]);

function player(name: string, gender: Adult['gender'], number: number): Adult {
  // Names must be exactly two words; a third would be dropped.
  const [firstName, lastName] = name.split(' ') as [string, string];
  const phone = `07700900${200 + number}`;
  // Ages run from 18 to 67: number 8 gives 18 + 56 % 50 = 24.
  return {
    key: numberedKey('Player', number),
    firstName,
    lastName,
    gender,
    phone,
    age: 18 + ((number * 7) % 50),
  };
}

export function playerRecords(today: Date): DemoRecords {
  return combineRecords(players.map((adult) => personRecords(playerFamily(adult), today)));
}

function playerFamily(adult: Adult): DemoFamily {
  return {
    who: 'A player',
    email: `${adult.firstName}.${adult.lastName}@club.example`.toLowerCase(),
    kind: 'Club',
    place: demoKeys.riverside,
    adult,
  };
}
