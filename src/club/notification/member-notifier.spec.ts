/*
 * Calls `show` once for each state of the browser's notification permission and checks where the
 * text ends up: in a browser notification, or in a toast within the app. A stub takes the place of
 * the global `Notification`, and an in-memory database stands behind the services.
 */
import { TestBed } from '@angular/core/testing';
import { DATABASE } from '../../services/cloud/database.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { toasts } from '../../testing/screen.ts';
import { MemberNotifier } from './member-notifier.ts';

it.each([
  {
    when: 'the member has allowed notifications',
    permission: 'granted',
    notifications: 1,
    inApp: [],
  },
  {
    when: "the member hasn't been asked",
    permission: 'default',
    notifications: 0,
    inApp: ['Enrolled'],
  },
  {
    when: 'the member has declined them',
    permission: 'denied',
    notifications: 0,
    inApp: ['Enrolled'],
  },
  {
    when: 'the browser has no notifications',
    permission: undefined,
    notifications: 0,
    inApp: ['Enrolled'],
  },
  {
    when: "a phone's browser throws an error",
    permission: 'granted',
    throws: true,
    inApp: ['Enrolled'],
  },
])(
  'shows $notifications notifications, and $inApp in the app, when $when',
  async ({ permission, notifications = 1, throws = false, inApp }) => {
    // A regular function, because an arrow function can't be called with `new`. The mock counts a
    // call even if it throws, so the case with the error keeps the default of 1 notification and
    // still expects the toast.
    const shown = vi.fn(function () {
      if (throws) throw new TypeError('Illegal constructor');
    });
    if (permission) vi.stubGlobal('Notification', Object.assign(shown, { permission }));
    TestBed.configureTestingModule({
      providers: [{ provide: DATABASE, useValue: new MemoryDatabase() }],
    });
    await TestBed.inject(MemberNotifier).show(102, 'Enrolled');
    expect(shown).toHaveBeenCalledTimes(notifications);
    expect(toasts()).toEqual(inApp);
  },
);
