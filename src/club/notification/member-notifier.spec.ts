import { TestBed } from '@angular/core/testing';
import { DATABASE } from '../../services/cloud/database.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { toasts } from '../../testing/screen.ts';
import { MemberNotifier } from './member-notifier.ts';

it.each([
  { when: 'the member has allowed notices', permission: 'granted', notices: 1, inApp: [] },
  { when: 'nobody was asked', permission: 'default', notices: 0, inApp: ['Enrolled'] },
  { when: 'the member has declined them', permission: 'denied', notices: 0, inApp: ['Enrolled'] },
  { when: 'the browser has none', permission: undefined, notices: 0, inApp: ['Enrolled'] },
  { when: "a phone's browser throws", permission: 'granted', throws: true, inApp: ['Enrolled'] },
])(
  'shows $notices notices, and in the app $inApp, when $when',
  async ({ permission, notices = 1, throws = false, inApp }) => {
    const shown = vi.fn(function () {
      if (throws) throw new TypeError('Illegal constructor');
    });
    if (permission) vi.stubGlobal('Notification', Object.assign(shown, { permission }));
    TestBed.configureTestingModule({
      providers: [{ provide: DATABASE, useValue: new MemoryDatabase() }],
    });
    await TestBed.inject(MemberNotifier).show(102, 'Enrolled');
    expect(shown).toHaveBeenCalledTimes(notices);
    expect(toasts()).toEqual(inApp);
  },
);
