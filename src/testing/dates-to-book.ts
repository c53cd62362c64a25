import { addDays, today } from '../services/calendar/calendar-day.ts';
import type { PayingFamily } from './paying-family.ts';
import { findAll, texts } from './screen.ts';

/** A date of a weekly session, or a session of a camp. */
export const dateToBook = (SessionName: string, inDays: number, changes: object = {}) => ({
  SessionName,
  SessionDate: addDays(today(), inDays),
  Day: 'Sat',
  StartTime: '09:00',
  EndTime: '10:00',
  AmountForMember: '20.00',
  AmountForNonMember: '23.00',
  IsActive: true,
  ...changes,
});

/** Adds the people to book for: Sam, Mia and Leo. Only Leo isn't a club member. */
export function addPeople({ database }: PayingFamily): void {
  const person = { LastName: 'Hartley', ParentClubKey: 'pc', ClubKey: 'riverside', IsActive: true };
  const child = { ...person, ParentKey: 'sam', IsChild: true };
  database.records.merge('Member/pc/riverside/sam', {
    ...person,
    IsEnable: true,
    FamilyMember: {
      mia: { ...child, FirstName: 'Mia', IsEnable: true },
      leo: { ...child, FirstName: 'Leo' },
    },
  });
}

/** The texts of the dates on the screen, with their prices. */
export const dateRows = () => texts('label.row');

export const tickedDates = () => findAll('label.row :checked');

export const totalOfDates = () => texts('.footer b')[0];
