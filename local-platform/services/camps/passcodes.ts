import { createHash } from 'node:crypto';
import type { RecordTree } from '../../database/record-tree.ts';
import { fieldsOf, textOf, type Fields } from '../fields.ts';

/** Each paid session has a passcode, which the club asks for at the door. */
export function campPasscodes(database: RecordTree, input: Fields): readonly Fields[] {
  const [club, camp, person] = ['ParentClubKey', 'holidayCampFirebaseKey', 'forFirebaseKey'].map(
    (field) => textOf(input[field]),
  );
  const place = database.read(`HolidayCamp/${club}/${camp}/Member/${person}`);
  const booked = fieldsOf(fieldsOf(place)['Session']);
  return Object.values(fieldsOf(input['sessionFirebaseKeys'])).map((sent) => {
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

/** The same four digits each time for the same text. */
function digits(text: string): string {
  const number = createHash('sha256').update(text).digest().readUInt32BE();
  return String(number % 10_000).padStart(4, '0');
}
