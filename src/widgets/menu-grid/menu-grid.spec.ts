import { TestBed } from '@angular/core/testing';
import { AppEvents } from '../../services/app-events.ts';
import { DATABASE } from '../../services/cloud/database.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { type MenuEntry, SharedServices } from '../../services/settings/shared-services.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { textOf } from '../../testing/screen.ts';
import { MenuGrid } from './menu-grid.ts';

function setMenu(...entries: [page: string, level: number | string][]): void {
  const shared = TestBed.inject(SharedServices);
  shared.setMenu(null);
  for (const [Component, Level] of entries) {
    shared.setMenu({ Title: `The ${Component}`, Component, Level, Icon: 'apps' } as MenuEntry);
  }
  TestBed.inject(AppEvents).publish('menu:updated');
}

it('shows the menu entries of its level, and updates them', async () => {
  const opened: string[] = [];
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: new MemoryDatabase() },
      { provide: Navigation, useValue: { pushNamed: (page: string) => opened.push(page) } },
    ],
  });
  setMenu(['SessionList', 1], ['FamilyMember', 2], ['NotificationDetails', '1'], ['Fees', 3]);
  const grid = TestBed.createComponent(MenuGrid);
  const tiles = async () => {
    await grid.whenStable();
    return [...(grid.nativeElement as HTMLElement).querySelectorAll('button')];
  };
  const texts = async () => (await tiles()).map(textOf);

  grid.componentRef.setInput('level', 1);
  expect(await texts()).toEqual(['The SessionList', 'The NotificationDetails']);
  grid.componentRef.setInput('unread', 2);
  expect(await texts()).toEqual(['The SessionList', '2 The NotificationDetails']);

  setMenu(['CoachList', 1], ['NotificationDetails', 2]);
  expect(await texts()).toEqual(['The CoachList']);
  (await tiles())[0]?.click();
  expect(opened).toEqual(['CoachList']);

  setMenu(['CoachList', 2]);
  expect(await texts()).toEqual([]);
  expect(textOf(grid.nativeElement as HTMLElement)).toContain('Nothing here yet');
});
