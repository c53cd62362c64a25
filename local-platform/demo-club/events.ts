/*
 * Creates four events that put the app in different states: a paid quiz that can be booked, a free
 * open day, a sold-out disco and doubles whose booking has closed. All dates are offsets from
 * today, so these states hold whenever the data is built. The quiz is made first, since the demo
 * parent's booking is derived from it with the helpers that the app and the event service provide.
 * The result also holds the clubhouse's location, the caption above the events and the
 * notification about the booking.
 */
import { type EventLocation, locationsPath } from '../../src/club/event/event-location.ts';
import { type EventRecord, eventsPath } from '../../src/club/event/event-record.ts';
import { categoryPath, chosenTickets } from '../../src/club/event/event-tickets.ts';
import { ticketTypes } from '../../src/club/event/ticket-types.ts';
import type { MemberNotification } from '../../src/club/notification/member-notification.ts';
import type { EventCaption } from '../../src/services/web/nest/nest-events.ts';
import { bookingCopies } from '../services/events/booking-copies.ts';
import { captionPath } from '../services/nest/events.ts';
import { tennis } from './activities.ts';
import { daysFrom, isoDate, unpaddedDate } from './days.ts';
import { demoKeys } from './keys.ts';
import { type DemoRecords, listOf, numberedKey } from './records.ts';

const { parentClub, riverside, sam } = demoKeys;
/**
 * Used both as the event's key and in the booking, so the two stay linked.
 */
const quizKey = '-DemoEvent1QuizNight';
const clubhouse = '-DemoPlace1Clubhouse';

/** The club's events. The main demo parent has tickets for the quiz. */
export function events(today: Date): DemoRecords {
  // Turns an offset into a date: with today at 2027-01-31, day(33) is 2027-03-05.
  const day = (days: number) => isoDate(daysFrom(today, days));
  // Kept in a variable because the stored event and the booking must describe the same quiz.
  const quiz = quizNight(day);
  const type = ticketTypes(quiz.TicketType)[0]!;
  // The event is narrowed to its first ticket type, and the count of 2 is given for that type's
  // first category. The amount paid is typed in rather than calculated: two adults at 12.00 make
  // 24.00. Change it together with the ticket's cost.
  const booking = bookingCopies({
    key: '-DemoEventBooking1Sa',
    eventKey: quizKey,
    event: quiz,
    tickets: chosenTickets(
      { ...quiz, TicketType: [type] },
      { [categoryPath(type, type.Categories[0]!)]: 2 },
    ),
    memberKey: sam,
    memberClubKey: riverside,
    amountPaid: '24.00',
    transactionNo: 'QRN-T-1042',
    isCouponApplied: false,
    on: day(-4),
  });
  // The booking's records come ready with their paths, so they are spread in as they are. The
  // notification is dated four days ago, the same day as the booking.
  return {
    [eventsPath(parentClub)]: {
      [quizKey]: quiz,
      '-DemoEvent2OpenDay00': openDay(day),
      '-DemoEvent3Disco0000': disco(day),
      '-DemoEvent4Doubles00': doubles(day),
    } satisfies Record<string, EventRecord>,
    [`${locationsPath(parentClub)}/${clubhouse}`]: {
      City: 'Reading',
      Address1: '1 Riverside Walk',
      PostCode: 'RV1 2AB',
    } satisfies EventLocation,
    // The platform's map service finds this position by name. The app then saves it.
    'LocalPlatform/Position/Clubhouse': { lat: 51.4612, lng: -0.9675 },
    [captionPath(parentClub)]: listOf('Caption', [
      { CaptionHeader: "What's On", CaptionSubHeader: 'Quiz nights, open days and parties' },
    ] satisfies EventCaption[]),
    ...booking,
    [`Notification/Member/${parentClub}/${riverside}/${sam}/Event/Notification`]: listOf('Notice', [
      {
        ComposeOn: unpaddedDate(daysFrom(today, -4)),
        CreatedTime: daysFrom(today, -4).getTime(),
        Message: 'Your tickets for the Quiz and Curry Night are booked.',
        Purpose: 'EventBooking',
        SendBy: 'Member App',
        SendTo: sam,
        Status: 'Read',
        sendByRole: 'Member App',
      } satisfies MemberNotification,
    ]),
  };
}

/**
 * The event builders get this function instead of today's date, so they can express dates just as
 * offsets.
 */
type Day = (days: number) => string;

/**
 * Shared by all four events. The builders spread such blocks first, so that their own fields can
 * replace them.
 */
const byTheClub = {
  ParentClubKey: parentClub,
  IsPublish: true,
  UserName: 'Grace Osei',
  VenueName: 'Riverside',
  VenueKey: riverside,
};
/**
 * Includes the map position, so these events don't depend on a search by name.
 */
const atRiverside = {
  Location: 'Riverside',
  LocationKey: riverside,
  MapLatitude: 51.4612,
  MapLongitude: -0.9675,
};
/**
 * For events that cost money. The open day leaves this out and sets Paid to false itself.
 */
const byCard = {
  Paid: true,
  PaymentActivityKey: tennis.key,
  PaymentKey: numberedKey('PaymentSetup', 1),
};

/** Has two ticket types, a discount, and a coupon that can be used on top of it. */
function quizNight(day: Day): EventRecord {
  // The deadlines are staggered: the discount ends on day 21, the coupon on day 28, booking on day
  // 30, and the quiz is on day 33. Keep that order if you move the event, so that the offers end
  // before booking does. Unlike the others, this event takes place at the clubhouse and has no map
  // coordinates of its own. Its location name must match the position stored in events, and its
  // key must match the location record there.
  return {
    ...byTheClub,
    ...byCard,
    EventName: 'Quiz and Curry Night',
    TitleImageUrl: '/assets/demo-club/quiz-night.svg',
    IsTitleEvent: true,
    Location: 'Clubhouse',
    LocationKey: clubhouse,
    EventStartDate: day(33),
    EventEndDate: day(33),
    StartTime: '19:30',
    EndTime: '22:30',
    BookingUntil: day(30),
    EventSummary: 'Six rounds, <b>a curry</b> and a cup for the winners.',
    EventDesc:
      'Teams of up to six. Come with friends, or join a team at the bar.\nThere’s a vegetable curry and a chicken curry, both mild enough for children. Doors open at seven, and the quiz starts at half past.',
    TicketLabel: 'TICKETS',
    Capacity: 60,
    CapacityLeft: 41,
    TicketType: listOf('TicketType', [
      {
        TicketType: 'Dinner and quiz',
        Categories: listOf('TicketPrice', [
          { Category: 'Adult', Cost: '12.00', Capacity: 6 },
          { Category: 'Child', Cost: '6.00', Capacity: 6 },
        ]),
      },
      {
        TicketType: 'Quiz only',
        Categories: listOf('TicketEntry', [
          { Category: 'All ages', Cost: '4.00', Fee: '0.50', Capacity: 6 },
        ]),
      },
    ]),
    DiscountAvail: true,
    DiscountName: 'Early booking',
    DiscountValidUntil: day(21),
    DiscountPercentage: 10,
    DiscountAmt: '5.00',
    IsCouponCodeAvail: true,
    CouponName: 'Volunteers',
    CouponCode: 'THANKYOU',
    CouponValidUntil: day(28),
    CouponTimesAllowed: 1,
    CouponCodeVal: '3.00',
    CouponCodePercen: 0,
    AllowCouponDiscount: true,
    BookingInstruction: 'Tell us about any food allergies in the comments.',
    Policy: listOf('Policy', [
      {
        PolicyTitle: 'House rules',
        Description: 'Please read these before the quiz.',
        '-DemoDocument1Rules0': {
          DownloadUrl: '/assets/demo-club/quiz-rules.pdf',
          MimeType: 'application/pdf',
          FileType: 'pdf',
        },
      },
    ]),
    Sponsor: listOf('Sponsor', [
      { SponsorName: 'Clubhouse Café', SponsorImageUrl: '/assets/demo-club/clubhouse-cafe.svg' },
    ]),
    IsWebsiteAvail: true,
    Website: '/assets/demo-club/bring-a-friend.html',
  };
}

function openDay(day: Day): EventRecord {
  // Its ticket categories have no Cost, which fits an event that isn't paid. CapacityLeft equals
  // Capacity, so no places are taken yet, and booking stays open until the day itself.
  return {
    ...byTheClub,
    ...atRiverside,
    EventName: 'Summer Open Day',
    TitleImageUrl: '/assets/demo-club/open-day.svg',
    EventStartDate: day(80),
    EventEndDate: day(80),
    StartTime: '11:00',
    EndTime: '16:00',
    BookingUntil: day(80),
    EventSummary: 'Try every sport, and bring a friend.',
    EventDesc: 'Free for everyone.',
    TicketLabel: 'PLACES',
    Paid: false,
    Capacity: 200,
    CapacityLeft: 200,
    TicketType: listOf('OpenDay', [
      {
        TicketType: 'Visitors',
        Categories: listOf('Visitor', [
          { Category: 'Adult', Capacity: 5 },
          { Category: 'Child', Capacity: 8 },
        ]),
      },
    ]),
  };
}

/** Sold out. */
function disco(day: Day): EventRecord {
  // Booking would still be open until day 11, so it's the capacity of 0 that makes this event sold
  // out, not the deadline.
  return {
    ...byTheClub,
    ...byCard,
    ...atRiverside,
    EventName: 'Juniors’ Disco',
    TitleImageUrl: '/assets/demo-club/disco.svg',
    EventStartDate: day(12),
    EventEndDate: day(12),
    StartTime: '17:00',
    EndTime: '19:30',
    BookingUntil: day(11),
    EventSummary: 'An evening of music for under-twelves.',
    EventDesc: 'Sold out. There’s coffee for parents next door.',
    Capacity: 0,
    CapacityLeft: 0,
    TicketType: listOf('Disco', [
      {
        TicketType: 'Entry',
        Categories: listOf('DiscoEntry', [{ Category: 'Child', Cost: '3.50', Capacity: 4 }]),
      },
    ]),
  };
}

/** Lasts two days, and booking has closed. */
function doubles(day: Day): EventRecord {
  // Booking ended yesterday although the event is still three days away. No capacity is given, so
  // the deadline alone closes it. Location comes after the spread and replaces 'Riverside', while
  // the venue's key and coordinates remain.
  return {
    ...byTheClub,
    ...byCard,
    ...atRiverside,
    EventName: 'Doubles under Lights',
    TitleImageUrl: '/assets/demo-club/floodlit-court.svg',
    Location: 'Courts 1 to 6',
    EventStartDate: day(3),
    EventEndDate: day(4),
    StartTime: '18:00',
    EndTime: '21:00',
    BookingUntil: day(-1),
    EventSummary: 'Two evenings of doubles, with a new partner every round.',
    TicketType: listOf('Doubles', [
      {
        TicketType: 'Players',
        Categories: listOf('Player', [{ Category: 'Adult', Cost: '8.00', Capacity: 2 }]),
      },
    ]),
  };
}
