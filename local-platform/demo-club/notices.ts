/*
 * Builds the notification setup for the parent club and a filled inbox for one member at one
 * venue. The setup comes from a table of types and texts, each of them switched on. The inbox
 * joins read and unread notices, made by two small builders that differ in how they write the time
 * and which fields they set.
 */
import {
  inboxPath,
  type MemberNotification,
} from '../../src/club/notification/member-notification.ts';
import { writtenAt, writtenAtInWords } from '../../src/club/notification/notification-time.ts';
import { daysFrom } from './days.ts';
import { demoKeys } from './keys.ts';
import { type DemoRecords, listOf } from './records.ts';

const { parentClub, riverside, sam } = demoKeys;

/** The notifications that the club sends, and those that the main demo parent has received. */
export function notices(today: Date): DemoRecords {
  return {
    [`NotificationCenterSetup/ParentClub/${parentClub}`]: listOf(
      'Notice',
      Object.entries(allowed).map(([Type, NotificationText]) => ({
        Type,
        NotificationText,
        IsAllowNotification: true,
      })),
    ),
    [inboxPath({ parentClubKey: parentClub, clubKey: riverside, memberKey: sam })]: listOf(
      'Notice',
      received(today),
    ),
  };
}

/**
 * Each key is stored as the Type and each value as its text. The table is declared below the
 * function that reads it, which works because notices() reads it only when called, after the
 * module has loaded.
 */
const allowed = {
  UserRegistration: 'Welcome to the club.',
  SessionEnrollment: 'You have enrolled in a session.',
  SchoolSessionEnrollment: 'You have booked a school session.',
  SessionPayment: 'Your place in the session is booked.',
  SchoolSessionPayment: 'Your place in the school session is booked.',
  HolidayCampPayment: 'Your place in the holiday camp is booked.',
  NotifyToAdminForSessionPayment: 'A member has booked a session.',
  NotifyToAdminForSchoolSessionCamp: 'A member has booked a school session.',
  NotifyToAdminForHolidayCamp: 'A member has booked a holiday camp.',
  NotifyToAdminAmendmentOfSessionAmount: 'A member has changed the amount to pay.',
  NotifyToCoachForSessionPayment: 'A member has booked one of your sessions.',
  NotifyToCoachForSchoolSessionPayment: 'A member has booked one of your school sessions.',
  NotifyToCoachForHolidayCampPayment: 'A member has booked one of your holiday camps.',
  NotifyToCoachAfterAmendmentOfSessionAmount: 'A member has changed the amount to pay.',
};

/** The app stores the time as a number, and the club's other programs write it in words. */
function received(today: Date) {
  // Takes days as a positive count and negates it: 3 means three days before today.
  const fromApp = (daysAgo: number, Purpose: string, Message: string) => ({
    ...writtenAt(daysFrom(today, -daysAgo)),
    Message,
    Purpose,
    SendTo: sam,
    SendBy: 'Member App',
    sendByRole: 'Member App',
  });
  // These notices have an empty Purpose, and a SessionName that is empty unless the notice
  // concerns one session.
  const fromClub = (daysAgo: number, Message: string, SessionName = '') => ({
    ...writtenAtInWords(daysFrom(today, -daysAgo)),
    Message,
    Purpose: '',
    SendTo: sam,
    SendBy: 'Admin',
    SessionName,
  });
  // Oldest first, from 400 days ago to 20. The unread ones carry on with 3 days and 1 day, so the
  // joined list stays in order of time.
  const read = [
    fromApp(400, 'UserRegistration', 'Welcome to QRN: Riverside.'),
    fromApp(64, 'SessionEnrollment', 'Mia has a place in Junior Tennis, Red.'),
    fromApp(63, 'SessionPayment', 'Thank you, we’ve received your payment.'),
    fromClub(
      20,
      'The hall heating is off until Monday, so please bring a warm top.',
      'Junior Tennis, Red',
    ),
  ];
  const unread = [
    fromApp(3, 'SessionEnrollment', 'Leo has a place in Mini Football on Saturdays at 10:00.'),
    fromClub(
      1,
      'The car park at Riverside is being resurfaced this week.\nPlease park at the school next door. All sessions are running as usual.',
    ),
  ];
  // Status is added here, so the builders needn't know it. `as const` keeps the literal type that
  // the check against MemberNotification needs.
  return [
    ...read.map((notice) => ({ ...notice, Status: 'Read' as const })),
    ...unread.map((notice) => ({ ...notice, Status: 'Unread' as const })),
  ] satisfies MemberNotification[];
}
