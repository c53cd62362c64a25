import { createHash } from 'node:crypto';
import type { RecordTree } from '../../database/record-tree.ts';
import { fieldsOf, textOf, type Fields } from '../fields.ts';

/** What somebody says at each session to be let in. A session gets its passcode when it is paid. */
export function campPasscodes(database: RecordTree, asked: Fields): readonly Fields[] {
  const [club, camp, person] = ['ParentClubKey', 'holidayCampFirebaseKey', 'forFirebaseKey'].map(
    (field) => textOf(asked[field]),
  );
  const place = database.read(`HolidayCamp/${club}/${camp}/Member/${person}`);
  const booked = fieldsOf(fieldsOf(place)['Session']);
  return Object.values(fieldsOf(asked['sessionFirebaseKeys'])).map((sent) => {
    const sessionKey = textOf(sent);
    const isPaid = fieldsOf(booked[sessionKey])['AmountPayStatus'] === 'Paid';
    return {
      firebaseKey: person,
      sessionKey,
      passcode: isPaid ? digits(`${person}${sessionKey}`) : '',
      message: isPaid ? '' : 'Not paid yet',
    };
  });
}

/** Four that are the same at each question. */
function digits(text: string): string {
  const number = createHash('sha256').update(text).digest().readUInt32BE();
  return String(number % 10_000).padStart(4, '0');
}
