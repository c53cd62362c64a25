/*
 * Generates a large amount of regular data by counting: venues, sessions, families, enrolments,
 * camps, notifications and a long chat. Almost everything derives from a running number, through
 * which keys, weekdays, times and payment plans are chosen, so the same date gives the same
 * structure. Sessions come first, because the enrolments are made from them. One family gets a
 * login and most of the variety, while the others mainly add volume.
 */
import {
  type SessionParticipant,
  sessionParticipants,
} from '../../src/club/enrolment/joining/session-participant.ts';
import { campParticipants } from '../../src/club/holiday-camp/booking/camp-participant.ts';
import { newCampPlace } from '../../src/club/holiday-camp/booking/new-camp-place.ts';
import type { FamilyMember } from '../../src/club/member/family.ts';
import {
  inboxPath,
  type MemberNotification,
} from '../../src/club/notification/member-notification.ts';
import { writtenAt } from '../../src/club/notification/notification-time.ts';
import { sessionPath } from '../../src/club/session/session-record.ts';
import { withoutNullish } from '../../src/services/cloud/without-nullish.ts';
import { categories, tennis } from './activities.ts';
import { campOf, campRecord, campSessionKey } from './camps.ts';
import { chat, longChat } from './chats.ts';
import { coaches } from './coaches.ts';
import { daysFrom } from './days.ts';
import { type DemoFamily, familyMembers, loginRecord, personRecords } from './family-records.ts';
import { demoKeys } from './keys.ts';
import { combineRecords, type DemoRecords, listOf, numberedKey } from './records.ts';
import { demoSession, type DemoSession } from './sessions/demo-session.ts';
import { byInstallments, byMonth, byTerm, type Term } from './sessions/payment-plans.ts';
import { installmentPlace, monthlyPlace, subscription, termPlace } from './sessions/places.ts';
import { termsAround } from './sessions/sessions.ts';

const { parentClub, riverside } = demoKeys;

/**
 * Robin has number 1 and the children 2 to 6, at ages 6, 8, 10, 12 and 14. The other families
 * start at 101, so their keys don't collide with these.
 */
export const largeClubFamily = {
  who: 'A family of six with 200 enrolments and 500 notifications',
  email: 'crowd@club.example',
  kind: 'Club',
  place: riverside,
  adult: { ...relative('Robin', 1, 44), phone: '07700900110' },
  children: ['Ada', 'Bruno', 'Cleo', 'Dina', 'Emil'].map((name, index) =>
    relative(name, index + 2, 6 + 2 * index),
  ),
} satisfies DemoFamily;

/** A thousand parents with one child each. They can't sign in. */
const families: readonly DemoFamily[] = numbers(1000).map((number) => ({
  who: 'A family in the large club',
  email: `crowd${number}@club.example`,
  kind: 'Club',
  place: riverside,
  adult: { ...relative('Sasha', 2 * number + 99, 40), phone: '07700900111' },
  children: [relative('Kim', 2 * number + 100, 10)],
}));

/**
 * Data for performance tests: 1,000 sessions at 20 venues, 2,000 members, 40 holiday camps with 200
 * places each, and a chat of 2,000 messages.
 */
export function largeClub(today: Date): DemoRecords {
  // Past sessions are numbered from 1001 because the current ones use 1 to 1000, and both share
  // one key prefix.
  const { thisTerm, lastTerm } = termsAround(today);
  const offered = numbers(1000).map((number) => sessionOf(number, thisTerm));
  const pastSessions = numbers(100).map((number) => sessionOf(1000 + number, lastTerm));
  const family = sessionParticipants(familyMembers(largeClubFamily, today));
  // The family's 200 enrolments are 100 past sessions and the first 100 current ones. The
  // remainder passes them round the six members in turn: index 0 and index 6 go to the same
  // person.
  const places = [...pastSessions, ...offered.slice(0, 100)].map((session, index) =>
    placeIn(session, family[index % family.length]!, index, today),
  );
  // Each family's child joins the session with the same index, so there must be at least as many
  // sessions as families. The parent is skipped in the destructuring and gets no place.
  const otherMembers = families.flatMap((one, index) => {
    const [, child] = sessionParticipants(familyMembers(one, today));
    return [personRecords(one, today), placeIn(offered[index]!, child!, index, today)];
  });
  // Only the family of six gets a login record here, which is what lets it sign in.
  return combineRecords([
    { [`User/Member/${parentClub}/${numberedKey('CrowdLogin', 1)}`]: loginRecord(largeClubFamily) },
    personRecords(largeClubFamily, today),
    ...numbers(20).map(venue),
    ...[...offered, ...pastSessions].map(({ key, record }) => ({
      [sessionPath({ ...record, sessionKey: key })]: record,
    })),
    ...places,
    ...otherMembers,
    ...numbers(40).map((number) => bookedCamp(number, today)),
    inbox(today),
    chat({
      number: 9,
      session: offered[0]!,
      unread: { [largeClubFamily.adult.key]: 3 },
      messages: longChat(2000, today),
    }),
  ]);
}

/** The last 100 notifications are unread. */
function inbox(today: Date): DemoRecords {
  const memberKey = largeClubFamily.adult.key;
  // Number 1 is dated 500 days ago and number 500 yesterday, so the list runs from oldest to
  // newest and the unread ones are the latest. Every third message has a second line, which gives
  // the inbox both short and long texts.
  const notices = numbers(500).map((number) => ({
    ...writtenAt(daysFrom(today, number - 501)),
    Message: `There are ${number} places left.${number % 3 ? '' : '\nSessions start on Monday. If yours is full, ask at the desk to join the waiting list.'}`,
    Purpose: '',
    SendTo: memberKey,
    SendBy: 'Admin',
    Status: number > 400 ? 'Unread' : 'Read',
  })) satisfies MemberNotification[];
  const path = inboxPath({ parentClubKey: parentClub, clubKey: riverside, memberKey });
  return { [path]: listOf('Notice', notices) };
}

/**
 * The number alone makes the key unique, so no two relatives may share one.
 */
function relative(firstName: string, number: number, age: number) {
  const key = numberedKey('Crowd', number);
  return { key, firstName, lastName: 'Field', gender: 'female', age } as const;
}

/**
 * Counts from 1, not 0: numbers(3) gives 1, 2, 3.
 */
function numbers(count: number): number[] {
  return Array.from({ length: count }, (_, index) => index + 1);
}

/**
 * A venue comes with a tennis activity that lists Ben as coach, because the generated sessions
 * there are all his tennis sessions. Latitudes rise from 51.41 to 51.60, so no two venues lie on
 * the same spot.
 */
function venue(number: number): DemoRecords {
  const key = venueKey(number);
  const { ben } = coaches;
  return {
    [`Club/Type2/${parentClub}/${key}`]: {
      ClubName: `Sports Ground ${number}`,
      ClubShortName: `SG${number}`,
      City: 'Reading',
      CountryName: 'United Kingdom',
      MapLatitude: 51.4 + number / 100,
      MapLongitude: -0.9,
      IsEnable: true,
    },
    [`Activity/${parentClub}/${key}/${tennis.key}`]: {
      ActivityName: tennis.name,
      ActivityImageURL: tennis.picture,
      IsActive: true,
      Coach: {
        [ben.key]: {
          CoachKey: ben.key,
          FirstName: ben.firstName,
          LastName: ben.lastName,
          IsActive: true,
        },
      },
    },
  };
}

/** Sorts after the demo club's own venues, so that pages open with the same venue as usual. */
function venueKey(number: number): string {
  return numberedKey('VenueOfCrowd', number);
}

const weekdays = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'];

/** One session a week, paid by term, by month or in installments in turn. */
function sessionOf(number: number, term: Term): DemoSession {
  // All three plans are built, but the session uses just one: numbers divisible by 3 pay by term,
  // a remainder of 1 means monthly and 2 means installments.
  const plans = [
    byTerm(term, ['84.00', '98.00']),
    byMonth(5, [['24.00', '30.00']]),
    byInstallments(term, 3, ['30.00', '35.00']),
  ];
  // Session 1 is at venue 2 on Tuesday at 10:00, and session 20 at venue 1 on Saturday at 09:00.
  // The remainder plus 1 keeps venue numbers within 1 to 20, and the hours run from 9 to 18.
  return demoSession({
    key: numberedKey('CrowdSes', number),
    name: `Tennis Group ${number}`,
    venue: venueKey((number % 20) + 1),
    coach: coaches.ben,
    category: categories.juniorTennis,
    level: 'Red',
    days: weekdays[number % weekdays.length]!,
    time: `${String(9 + (number % 10)).padStart(2, '0')}:00`,
    minutes: 60,
    dates: term,
    places: 12,
    comments: 'Bring a water bottle and court shoes.',
    payment: plans[number % plans.length]!,
  });
}

/** Every second place in a term session is paid. */
function placeIn(
  session: DemoSession,
  person: SessionParticipant,
  index: number,
  today: Date,
): DemoRecords {
  // The index sets the payment number, so index 7 gives 1007.
  const payment = {
    number: 1000 + index,
    by: 'Online',
    on: daysFrom(today, -5),
  } as const;
  // The session's own payment option decides the kind of place, so the two always match. 101 is
  // monthly and 104 is by installments, with one payment made.
  switch (session.record.PaymentOption) {
    case 101:
      return monthlyPlace(session, person, session.record.Days, subscription.running, []);
    case 104:
      return installmentPlace(session, person, [payment]);
    default:
      // Term sessions come at every third index, so odd and even alternate: session 3 has index 2
      // and is unpaid, session 6 has index 5 and is paid.
      return termPlace(session, person, index % 2 ? payment : undefined);
  }
}

/** All 200 children book the same two days. */
function bookedCamp(number: number, today: Date): DemoRecords {
  // With 250 places and 200 bookings, each camp still has 50 free. startsIn differs from camp to
  // camp, so they don't all begin together.
  const offer = {
    key: numberedKey('CrowdCamp', number),
    name: `Holiday Camp ${number}`,
    venue: riverside,
    activity: tennis,
    coach: coaches.ben,
    startsIn: number,
    days: 5,
    places: 250,
    prices: { full: 150, day: 38, session: 22 },
    description: 'Tennis, badminton and games for ages 6 to 14.',
  };
  const member = { kind: 'member', parentClubKey: parentClub, clubKey: riverside } as const;
  // The second family member is the first child, whose record serves as a template for all 200
  // participants. The cast holds because this family has children.
  const [, { record }] = familyMembers(largeClubFamily, today) as [FamilyMember, FamilyMember];
  const choice = { camp: campOf(offer, today), sessionKeys: [1, 2, 3, 4].map(campSessionKey) };
  // Only the key differs from child to child, and the same 200 keys return in every camp. The
  // parent's key comes from the template, so all bookings belong to one parent.
  const places = numbers(200).map((index) => {
    const key = numberedKey('CrowdKid', index);
    const [person] = campParticipants([{ key, record }], {
      ...member,
      memberKey: record.ParentKey!,
    });
    return [key, newCampPlace({ ...choice, person: person! }, today.getTime()).session] as const;
  });
  return {
    [`HolidayCamp/${parentClub}/${offer.key}`]: {
      ...campRecord(offer, today),
      Member: withoutNullish(Object.fromEntries(places)),
    },
  };
}
