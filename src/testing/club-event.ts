import { addDays, today } from '../services/calendar/calendar-day.ts';
import type { EventRecord } from '../club/event/event-record.ts';

/** The record of an event with tickets for adults and children. */
export const quizNight = {
  ParentClubKey: 'pc',
  EventName: 'Quiz',
  IsPublish: true,
  EventStartDate: addDays(today(), 9),
  EventEndDate: addDays(today(), 9),
  StartTime: '19:30',
  EndTime: '22:30',
  Location: 'Clubhouse',
  LocationKey: 'clubhouse',
  VenueKey: 'riverside',
  PaymentActivityKey: 'tennis',
  PaymentKey: 'card',
  Paid: true,
  TicketType: {
    entry: {
      TicketType: 'Entry',
      Categories: {
        adult: { Category: 'Adult', Cost: '40.00', Capacity: 2 },
        child: { Category: 'Child', Cost: '20.00', Capacity: 2 },
      },
    },
  },
} satisfies EventRecord;
