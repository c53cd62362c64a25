import type { MemberNotification } from '../../src/club/notice/member-notification.ts';
import { daysFrom, shortDay } from './days.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

const { parentClub, riverside, sam } = demoKeys;

/** Which notices the club sends, and what the main parent has got so far. */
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
    [`Notification/Member/${parentClub}/${riverside}/${sam}/Session/Notification`]: listOf(
      'Notice',
      received.map(([daysAgo, Purpose, Status, Message]) => {
        const day = daysFrom(today, -daysAgo);
        return {
          ComposeOn: shortDay(day),
          CreatedTime: day.getTime(),
          Message,
          Purpose,
          Status,
          SendBy: 'Member App',
          SendTo: sam,
          sendByRole: 'Member App',
        } satisfies MemberNotification;
      }),
    ),
  };
}

const allowed = {
  UserRegistration: 'Welcome to the club.',
  SessionEnrollment: 'You have enrolled in a session.',
  SchoolSessionEnrollment: 'You have booked a school session.',
  SessionPayment: 'Thank you for your session payment.',
  SchoolSessionPayment: 'Thank you for your school session payment.',
  HolidayCampPayment: 'Thank you for your holiday camp payment.',
  NotifyToAdminForSessionPayment: 'A member has paid for a session.',
  NotifyToAdminForSchoolSessionCamp: 'A member has paid for a school session.',
  NotifyToAdminForHolidayCamp: 'A member has paid for a holiday camp.',
  NotifyToAdminAmendmentOfSessionAmount: 'A member has changed the amount to pay.',
  NotifyToCoachForSessionPayment: 'A member has paid for one of your sessions.',
  NotifyToCoachForSchoolSessionPayment: 'A member has paid for one of your school sessions.',
  NotifyToCoachForHolidayCampPayment: 'A member has paid for one of your holiday camps.',
  NotifyToCoachAfterAmendmentOfSessionAmount: 'A member has changed the amount to pay.',
};

const received: readonly [
  daysAgo: number,
  purpose: string,
  status: 'Read' | 'Unread',
  message: string,
][] = [
  [400, 'UserRegistration', 'Read', 'Welcome to QRN :Riverside.'],
  [64, 'SessionEnrollment', 'Read', 'Mia has a place in Junior Tennis, Red.'],
  [63, 'SessionPayment', 'Read', 'Thank you, your payment for Junior Tennis, Red has arrived.'],
  [3, 'SessionEnrollment', 'Unread', 'Leo has a place in Mini Football on Saturdays at 10:00.'],
  [
    1,
    '',
    'Unread',
    'The courts at Riverside are being resurfaced this week.\nAll sessions take place at Park Lane, at their usual times.',
  ],
];
