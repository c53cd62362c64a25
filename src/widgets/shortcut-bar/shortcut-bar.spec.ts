/*
 * Checks which pages the shortcuts open, and whether each is pushed or becomes the root. A fake
 * navigation records the calls as text while the test clicks all buttons in turn.
 */
import { TestBed } from '@angular/core/testing';
import { Navigation } from '../../services/navigation/navigation.ts';
import type { PageName } from '../../services/navigation/pages.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { ShortcutBar } from './shortcut-bar.ts';

// With tabs, the bar renders no buttons, so nothing is recorded. "CoachList" has three entries
// instead of four because the shortcut to the current page does nothing.
it.each<{ page: PageName; hasTabs: boolean; opened: string[] }>([
  { page: 'Attendance', hasTabs: true, opened: [] },
  {
    page: 'Attendance',
    hasTabs: false,
    opened: ['push dashboard', 'push SessionList', 'push CoachList', 'setRoot DashboardMenu'],
  },
  {
    page: 'CoachList',
    hasTabs: false,
    opened: ['push dashboard', 'push SessionList', 'setRoot DashboardMenu'],
  },
  {
    page: 'SessionQuery',
    hasTabs: false,
    opened: ['setRoot dashboard', 'push SessionList', 'setRoot CoachList', 'setRoot DashboardMenu'],
  },
])('offers $opened on $page (with tabs: $hasTabs)', async ({ page, hasTabs, opened }) => {
  const calls: string[] = [];
  const navigation = {
    push: (name: string) => calls.push(`push ${name}`),
    setRoot: (name: string) => calls.push(`setRoot ${name}`),
  };
  TestBed.configureTestingModule({ providers: [{ provide: Navigation, useValue: navigation }] });
  // Has to come before the component is created, which reads this setting only once, while it is
  // constructed.
  TestBed.inject(SharedServices).setScrollableTabView(hasTabs);
  const footer = TestBed.createComponent(ShortcutBar);
  footer.componentRef.setInput('page', page);
  await footer.whenStable();
  // The fake never changes the page, so every click is judged from the same `page` input, and the
  // calls follow the order of the buttons.
  footer.nativeElement.querySelectorAll('button').forEach((button: HTMLElement) => button.click());
  expect(calls).toEqual(opened);
});
