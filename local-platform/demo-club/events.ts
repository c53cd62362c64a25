import type { MemberNotification } from '../../src/club/notice/member-notification.ts';
import { daysFrom, dayText, shortDay } from './days.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

const { parentClub, riverside, sam } = demoKeys;
const quizNight = '-DemoEvent1QuizNight';
const booking = '-DemoEventBooking1Sa';

/** The club's evenings; the main parent has tickets for the first. */
export function events(today: Date): DemoRecords {
  const evening = dayText(daysFrom(today, 33));
  const openDay = dayText(daysFrom(today, 80));
  const title = {
    EventName: 'Quiz and Curry Night',
    TitleImageUrl: '/assets/demo-club/quiz-night.svg',
    ParentClubKey: parentClub,
  };
  const place = {
    Location: 'Riverside',
    LocationKey: riverside,
    VenueKey: riverside,
    VenueName: 'Riverside',
    MapLatitude: 51.4612,
    MapLongitude: -0.9675,
    IsPublish: true,
    ParentClubKey: parentClub,
  };
  const paid = { TransactionNo: 'QRN-T-1042', AmountPaid: '24.00' };
  return {
    [`Events/Admin/${parentClub}`]: {
      [quizNight]: {
        ...place,
        ...title,
        IsTitleEvent: true,
        EventStartDate: evening,
        EventEndDate: evening,
        StartTime: '19:30',
        EndTime: '22:30',
        BookingUntil: dayText(daysFrom(today, 30)),
        EventSummary: 'Six rounds, one curry and a cup for the winners.',
        EventDesc: 'Teams of up to six. Come with friends, or find a team at the bar.',
        TicketLabel: 'Ticket',
        Paid: true,
        Capacity: 60,
        CapacityLeft: 41,
        TicketType: listOf('TicketType', [
          {
            TicketType: 'Dinner and quiz',
            Categories: listOf('TicketPrice', [
              { Category: 'Adult', Cost: '12.00', Capacity: 50 },
              { Category: 'Child', Cost: '6.00', Capacity: 10 },
            ]),
          },
        ]),
      },
      '-DemoEvent2OpenDay00': {
        ...place,
        EventName: 'Summer Open Day',
        TitleImageUrl: '/assets/demo-club/bring-a-friend.svg',
        IsTitleEvent: false,
        EventStartDate: openDay,
        EventEndDate: openDay,
        StartTime: '11:00',
        EndTime: '16:00',
        BookingUntil: openDay,
        EventSummary: 'Try every sport, and bring a friend.',
        EventDesc: 'Free for everybody.',
        TicketLabel: 'Place',
        Paid: false,
        Capacity: 200,
        CapacityLeft: 200,
      },
    },
    [`Events/Admin/${parentClub}/${quizNight}/Member/${sam}/${booking}`]: {
      ...paid,
      Discount: '0.00',
      IsCouponApplied: false,
      TransactionDate: dayText(daysFrom(today, -4)),
      TicketType: listOf('Ticket', [
        {
          TicketType: 'Dinner and quiz',
          ...listOf('TicketLine', [{ Category: 'Adult', TicketCount: 2, TicketCost: '12.00' }]),
        },
      ]),
    },
    [`Notification/Member/${parentClub}/${riverside}/${sam}/Event/Notification`]: listOf('Notice', [
      {
        ComposeOn: shortDay(daysFrom(today, -4)),
        CreatedTime: daysFrom(today, -4).getTime(),
        Message: 'Your tickets for the Quiz and Curry Night are booked.',
        Purpose: 'EventBooking',
        SendBy: 'Member App',
        SendTo: sam,
        Status: 'Read',
        sendByRole: 'Member App',
      } satisfies MemberNotification,
    ]),
    [`Member/${parentClub}/${riverside}/${sam}/Events/${quizNight}/${booking}`]: {
      ...title,
      ...paid,
      EventKey: quizNight,
      MemberKey: sam,
      StartDate: evening,
      EndDate: evening,
      StartTime: '7:30 PM',
      EndTime: '10:30 PM',
      LocationName: 'Riverside',
    },
  };
}
