import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filter, map, type Observable, startWith, tap } from 'rxjs';
import { AppEvents } from '../../services/app-events.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { ReadCache } from '../../services/cloud/read-cache.ts';
import { CommonService } from '../../services/common-service.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { isLayoutRow, menuEntry, tabConfigPath, type TabConfigRow } from './tab-config.ts';

/** The club's menu, as its administrators have set it up: the tabs and the menu grids. */
@Injectable({ providedIn: 'root' })
export class ClubMenu {
  private readonly firebase = inject(FirebaseService);
  private readonly readCache = inject(ReadCache);
  private readonly common = inject(CommonService);
  private readonly shared = inject(SharedServices);
  private readonly events = inject(AppEvents);

  /** The current menu list, in order. */
  readonly entries = toSignal(
    this.events.on('menu:updated').pipe(
      startWith(undefined),
      map(() => this.shared.getMenuList()),
    ),
    { requireSync: true },
  );

  /**
   * Keeps the menu list up to date. It starts with the list from the last start of the app. Emits
   * after each update. Ignores a menu without rows.
   */
  keepCurrent(parentClubKey: string): Observable<void> {
    return this.firebase
      .getAllWithQuery<TabConfigRow>(tabConfigPath(parentClubKey), {
        orderByChild: 'IsVisible',
        equalTo: true,
      })
      .pipe(
        filter((rows) => rows.length > 0),
        this.readCache.cachedFirst('ClubMenu'),
        tap((rows) => this.updateMenu(rows)),
        map(() => undefined),
      );
  }

  private updateMenu(rows: readonly TabConfigRow[]): void {
    // The layout row has no effect: the app always shows tabs.
    if (rows.some(isLayoutRow)) this.shared.setScrollableTabView(true);
    const entries = rows.filter((row) => !isLayoutRow(row)).map(menuEntry);
    this.shared.setMenu(null);
    for (const entry of this.common.sortingObjects(entries, 'TabSequenceNo')) {
      this.shared.setMenu(entry);
    }
    this.events.publish('menu:updated');
  }
}
